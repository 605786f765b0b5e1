using System.Globalization;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>A boss, the hero, and nobody else.</summary>
public static class Arena
{
    /// <summary>The hero stands before the meeting.</summary>
    /// <param name="boss">His template: "EthereumMid".</param>
    /// <param name="level">Where he lives, for his words, his music and his reward: "1-4".</param>
    public static HeadlessGame Open(string boss, string level, Action<UserStorageHandler>? save = null, int seed = 1)
    {
        HeadlessGame game = new(seed: seed);
        save?.Invoke(UserStorageHandler.Instance);
        LoadDataForLevel.Prepare(game.World.Content.Template(BossChoice.Arena(boss, level[0] - '1', level[2] - '1')) ?? throw new ArgumentException($"There is no boss \"{boss}\", or he has faults.", nameof(boss)));
        game.World.Scenes.Load(nameof(SceneEnum.IngameScene));
        game.Step();
        game.StepUntil(static () => Player.I is { } hero && hero.Object.IsActive && hero.IsRealOnGround());
        return game;
    }

    /// <summary>The fight has just begun.</summary>
    public static HeadlessGame Fight(string boss, string level, Action<UserStorageHandler>? save = null, int seed = 1)
    {
        HeadlessGame game = Open(boss, level, save, seed);
        Meet(game);
        return game;
    }

    /// <summary>Runs to the boss and hears him out.</summary>
    public static void Meet(HeadlessGame game)
    {
        game.Hold(Key.Right);
        game.StepUntil(static () => Level.I!.IsMeetBoss());
        game.Release(Key.Right);
        Read(game, static () => !Level.I!.IsMeetBoss());
    }

    /// <summary>Presses through what is said.</summary>
    public static void Read(HeadlessGame game, Func<bool> end, float limit = 60f)
    {
        int steps = 0;
        game.StepUntil(() =>
        {
            if (++steps % 20 == 0 && TutorialManager.Instance.IsShowing()) game.Hold(Key.Space);
            else game.Release(Key.Space);
            return end();
        }, limit);
        game.Release(Key.Space);
    }

    /// <summary>One attack against a hero who stands that far to the left, and gives one answer.</summary>
    /// <param name="begin">Makes the boss attack.</param>
    /// <param name="answer">"": none. "jump@30 in@60+20": keys from that step of the attack on, for so many. "over disk 7": jumps whenever that bone comes so near, "over shots 3": or a shot; from under what falls he runs.</param>
    /// <returns>The health that it cost him.</returns>
    public static float Try(HeadlessGame game, Action begin, float distance, string answer, int steps)
    {
        const float PLACE = 13f, HEALTH = 1000f;
        const int HIGH = 14, RUN = 70;  // steps that a key is held for a full jump, and for a way out
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        boss.m_isStartIntro = false;    // he waits until all stand in their places
        if (hero.m_skelHanlder.IsDamageHoldState()) hero.UnFollowTarget(default);
        Level.I!.m_shootHandler.DropShotsAtHero();
        for (int i = 0; i < 90 || !hero.IsRealOnGround() || hero.IsInvisibleTimer(); i++) game.Step();
        float x = Level.I.m_LevelPlatform.m_rootPlatforms[^1].Left + PLACE;
        hero.m_skelHanlder.m_health.Init(0f, HEALTH, HEALTH);
        hero.Object.Position = hero.Object.Position with { X = x };
        boss.Object.Position = boss.Object.Position with { X = x + distance };
        game.Step(2);
        boss.m_isStartIntro = boss.m_isFootAtk = true;
        begin();

        string[] words = answer.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string bone = words is ["over", ..] ? words[1] : "";
        float near = bone.Length > 0 ? float.Parse(words[2], CultureInfo.InvariantCulture) : 0f;
        (string Move, int At, int For)[] moves = bone.Length > 0 ? [] : Array.ConvertAll(words, static part =>
        {
            string[] parts = part.Split('@', '+');
            return (parts[0], int.Parse(parts[1], CultureInfo.InvariantCulture), parts.Length > 2 ? int.Parse(parts[2], CultureInfo.InvariantCulture) : parts[0] == "jump" ? HIGH : RUN);
        });
        float last = float.MaxValue;
        int jumped = -HIGH;
        for (int i = 0; i < steps; i++)
        {
            if (bone.Length > 0)
            {
                float away = bone == "shots" ? NearestShot(hero) : MathF.Abs(boss.m_skelHanlder.m_skel.GetSkel().FindBone(bone)!.Position.X - hero.Object.Position.X);
                if (away < near && away < last - 0.04f && hero.IsRealOnGround()) jumped = i;
                if (i < jumped + HIGH) game.Hold(Key.Up);
                else game.Release(Key.Up);
                if (IsBelowShot(hero)) game.Hold(Key.Left);
                else game.Release(Key.Left);
                last = away;
            }
            foreach ((string move, int at, int length) in moves)
            {
                Key key = move switch { "jump" => Key.Up, "in" => Key.Right, _ => Key.Left };
                if (i == at) game.Hold(key);
                else if (i == at + length) game.Release(key);
            }
            game.Step();
        }
        foreach (Key key in (ReadOnlySpan<Key>)[Key.Up, Key.Left, Key.Right]) game.Release(key);
        return HEALTH - hero.m_skelHanlder.m_health.m_fCurrValue;
    }

    /// <summary>Units to the side of the hero.</summary>
    public static float NearestShot(Player hero)
    {
        float nearest = float.MaxValue;
        foreach (Bullet shot in Level.I!.m_shootHandler.m_activedList)
        {
            float way = hero.Object.Position.X - shot.Object.Position.X;
            if (!shot.GetGunDesc().m_player && way * shot.GetVel().X > 0f && !Misses(shot, hero)) nearest = MathF.Min(nearest, MathF.Abs(way));
        }
        return nearest;
    }

    /// <summary>It flies straight, over him or below him.</summary>
    private static bool Misses(Bullet shot, Player hero)
    {
        const float LOW = -0.4f, HIGH = 2.2f;    // units from his feet
        Vector3 way = hero.Object.Position - shot.Object.Position, speed = shot.GetVel();
        return shot.GetGunDesc().m_gravity == 0f && speed.Y / speed.X * way.X - way.Y is < LOW or > HIGH;
    }

    /// <summary>Something falls on him.</summary>
    public static bool IsBelowShot(Player hero)
    {
        const float ROOM = 1.4f;    // units to the side
        foreach (Bullet shot in Level.I!.m_shootHandler.m_activedList)
            if (!shot.GetGunDesc().m_player && shot.GetVel().Y < -MathF.Abs(shot.GetVel().X) && MathF.Abs(shot.Object.Position.X - hero.Object.Position.X) < ROOM && shot.Object.Position.Y > hero.Object.Position.Y) return true;
        return false;
    }

    public static BossEntity Boss(this HeadlessGame game) => game.Find<BossEntity>() ?? throw new InvalidOperationException("Here is no boss.");
}
