namespace Halvanes.Tests;

/// <summary>The way to a map's diamond: up a branch, into the room over the road, past its guardian.</summary>
/// <param name="level">The third one of a map: "1-3".</param>
internal sealed class Vault(HeadlessGame game, Bot bot, string level)
{
    private const int TRIES = 8;
    private const int LOOT = 240;     // steps in which he takes what the guardian has left
    private const float NEAR = 12f;   // units to the side of somebody who has to be beaten first

    private readonly System.Numerics.Vector2 m_door = LevelFile.Read(level).Things.Find(static thing => thing.Kind == "SecretDoor")!.At;

    /// <summary>He stands below it, and nobody disturbs him.</summary>
    public bool IsNear => Player.I is { } hero && hero.Object.Position.X > m_door.X - 3.5f && hero.IsRealOnGround() && !IsDisturbed;

    private static bool IsGone => Player.I?.IsDeath() != false;
    private static bool IsDisturbed => Level.I!.m_activeList.Exists(static foe => foe.Object.IsActive && !foe.IsDontNeedToKill() && MathF.Abs(foe.Object.Position.X - Player.I!.Object.Position.X) < NEAR);
    private bool IsInside => Player.I!.Object.Position.X > m_door.X - 1f && Player.I.Object.Position.Y > m_door.Y - 0.5f;

    /// <summary>Until the guardian is down, or the hero.</summary>
    public void Visit(Patience patience)
    {
        for (int tries = 0; !IsGone && !IsInside; tries++)
        {
            if (tries == TRIES) Assert.Fail($"{level}: nobody gets into the room over the road.");
            Walk(m_door.X - 2.7f);
            game.Press(Key.Up);
            game.Step(60);
            Walk(m_door.X - 3.4f);
            game.Press(Key.Up);
            game.Step(14);
            Walk(m_door.X - 0.5f);
        }
        bot.FightsAll = true;
        patience.Play(bot.Step, static () => IsGone || Level.I!.m_LevelPlatform.m_secretAreaPlatform!.AreAllSecretEnemiesDeath());
        bot.FightsAll = false;
        for (int steps = 0; steps < LOOT || TutorialManager.Instance.IsShowing(); steps++) bot.Step();
        if (!IsGone) Walk(m_door.X - 2f);
    }

    private void Walk(float x)
    {
        const int PATIENCE = 240;    // steps
        bot.Release();
        bool right = Player.I!.Object.Position.X < x;
        game.Hold(right ? Key.Right : Key.Left);
        for (int steps = 0; steps < PATIENCE && !IsGone && Player.I!.Object.Position.X < x == right; steps++) game.Step();
        bot.Release();
        game.Step(20);
    }
}
