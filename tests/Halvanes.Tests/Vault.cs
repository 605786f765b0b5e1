namespace Halvanes.Tests;

/// <summary>The way to a map's diamond: up a branch, into the room over the road, past its guardian.</summary>
/// <param name="level">The third one of a map: "1-3".</param>
internal sealed class Vault(HeadlessGame game, Bot bot, string level)
{
    private const int LOOT = 240;    // steps in which he takes what the guardian has left

    private readonly float m_door = LevelFile.Read(level).Things.Find(static thing => thing.Kind == "SecretDoor")!.At.X;

    /// <summary>He stands below it.</summary>
    public bool IsNear => Player.I is { } hero && hero.Object.Position.X > m_door - 3.5f && hero.IsRealOnGround();

    /// <summary>Until the guardian is down, or the hero.</summary>
    public void Visit(Patience patience)
    {
        Walk(m_door - 2.7f);
        game.Press(Key.Up);
        game.Step(60);
        Walk(m_door - 3.4f);
        game.Press(Key.Up);
        game.Step(14);
        Walk(m_door - 0.5f);
        bot.FightsAll = true;
        patience.Play(bot.Step, static () => Player.I?.IsDeath() != false || Level.I!.m_LevelPlatform.m_secretAreaPlatform!.AreAllSecretEnemiesDeath());
        bot.FightsAll = false;
        for (int steps = 0; steps < LOOT || TutorialManager.Instance.IsShowing(); steps++) bot.Step();
        if (Player.I?.IsDeath() == false) Walk(m_door - 2f);
    }

    private void Walk(float x)
    {
        bot.Release();
        bool right = Player.I!.Object.Position.X < x;
        game.Hold(right ? Key.Right : Key.Left);
        game.StepUntil(() => Player.I!.Object.Position.X < x != right);
        bot.Release();
        game.Step(20);
    }
}
