using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The hero stands on the training ground and knows every move at its highest level.</summary>
public abstract class TrainingGround
{
    protected HeadlessGame Game { get; private set; } = null!;
    protected Player Hero { get; private set; } = null!;
    protected PlayerSkel Skel => Hero.m_skelHanlder;
    protected float X => Hero.Object.Position.X;
    protected float Y => Hero.Object.Position.Y;

    [SetUp]
    public void SetUp()
    {
        Game = HeadlessGame.Open("TrainingScene");
        Game.StepUntil(() => Game.Find<Player>() is not null);    // the gate brings him in
        Hero = Game.Find<Player>()!;
        Game.StepUntil(Stands);
        Hero.m_fullSkill = true;
    }

    [TearDown]
    public void TearDown() => Game.Dispose();

    protected bool Stands() => Hero.IsRealOnGround() && Skel.IsState(PlayerSkel.State.Idle);

    protected void PutAt(float x)
    {
        Hero.Object.Position = new Vector3(x, 0f, 0f);
        Game.Step();
    }

    /// <summary>Steps until he stands again, and returns the highest place and the farthest from where he began.</summary>
    protected (float Height, float Way) Watch()
    {
        float start = X, height = 0f, way = 0f;
        Game.Step();
        Game.StepUntil(() =>
        {
            height = MathF.Max(height, Y);
            way = MathF.Max(way, MathF.Abs(X - start));
            return Hero.IsRealOnGround() && Skel.GetState() is PlayerSkel.State.Idle or PlayerSkel.State.Run or PlayerSkel.State.PreGround;
        });
        return (height, way);
    }
}
