namespace Halvanes.Tests;

/// <summary>The way to a map's diamond: up a branch, into the room over the road, past its guardian.</summary>
/// <param name="level">The third one of a map: "1-3".</param>
internal sealed class Vault(HeadlessGame game, Bot bot, string level)
{
    private const int LONGEST = 10000;    // steps; then he has enough of it
    private const int LOOT = 240;         // steps in which he takes what the guardian has left
    private const float NEAR = 12f;       // units to the side of somebody who has to be beaten first

    private readonly System.Numerics.Vector2 m_door = LevelFile.Read(level).Things.Find(static thing => thing.Kind == "SecretDoor")!.At;
    private readonly List<BrokenPlatform> m_walls = [];

    /// <summary>He stands below it.</summary>
    public bool IsNear => Player.I is { } hero && hero.Object.Position.X > m_door.X - 3.5f && hero.IsRealOnGround();

    private static bool IsDown => Player.I?.IsDeath() != false;
    private static bool IsOver => Level.I?.m_LevelPlatform.m_secretAreaPlatform?.AreAllSecretEnemiesDeath() != false;
    private static bool IsDisturbed => Level.I!.m_activeList.Exists(static foe => foe.Object.IsActive && !foe.IsDontNeedToKill() && MathF.Abs(foe.Object.Position.X - Player.I!.Object.Position.X) < NEAR);
    private bool IsInside => Player.I!.Object.Position.X > m_door.X - 1.4f && Player.I.Object.Position.Y > m_door.Y - 0.5f;

    private bool IsWalled
    {
        get
        {
            m_walls.Clear();
            game.World.FindAll(m_walls);
            return m_walls.Exists(wall => wall.Object.Position.Y > m_door.Y - 0.5f && MathF.Abs(wall.Object.Position.X - m_door.X) < NEAR);
        }
    }

    /// <summary>Until the guardian is down, or the hero for good. Who is thrown out comes back.</summary>
    public void Visit()
    {
        for (int steps = 0; steps < LONGEST && !IsOver; steps++)
        {
            bot.FightsAll = !IsDown && IsInside;
            if (!IsDown && IsInside && IsWalled) steps += Shoot();
            else if (IsDown || IsInside || IsDisturbed) bot.Step();
            else steps += Enter();
        }
        bot.FightsAll = false;
        for (int steps = 0; steps < LOOT || TutorialManager.Instance.IsShowing(); steps++) bot.Step();
        if (!IsDown) Walk(m_door.X - 2f);
    }

    /// <returns>The steps that it took.</returns>
    private int Enter()
    {
        const int UP = 60, OVER = 14;    // steps of a jump on to the branch, and until he is over the room's floor
        int steps = Walk(m_door.X - 2.7f);
        game.Press(Key.Up);
        game.Step(UP);
        steps += Walk(m_door.X - 3.4f);
        game.Press(Key.Up);
        game.Step(OVER);
        return steps + UP + OVER + Walk(m_door.X - 0.5f);
    }

    /// <summary>A soft wall shuts the room: the gun lies before it.</summary>
    /// <returns>The steps that it took.</returns>
    private int Shoot()
    {
        const int BLOWS = 3, BLOW = 30, FALL = 60, FIRE = 40;    // steps, but for the first
        int steps = Walk(m_door.X);
        for (int i = 0; i < BLOWS; i++)
        {
            game.Press(Key.Space);
            game.Step(BLOW);
        }
        game.Step(FALL);
        steps += Walk(m_door.X + 1f);
        game.Hold(Key.Down);
        game.Step(FIRE);
        game.Release(Key.Down);
        return steps + BLOWS * BLOW + FALL + FIRE;
    }

    private int Walk(float x)
    {
        const int PATIENCE = 240, REST = 20;    // steps
        bot.Release();
        bool right = Player.I!.Object.Position.X < x;
        int steps = 0;
        game.Hold(right ? Key.Right : Key.Left);
        for (; steps < PATIENCE && !IsDown && Player.I!.Object.Position.X < x == right; steps++) game.Step();
        bot.Release();
        game.Step(REST);
        return steps + REST;
    }
}
