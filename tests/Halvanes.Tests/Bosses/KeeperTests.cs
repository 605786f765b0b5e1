using System.Linq;
using System.Numerics;
using System.Reflection;

namespace Halvanes.Tests;

/// <summary>What holds for all seven keepers.</summary>
public class KeeperTests
{
    /// <summary>Of their states: no attacks.</summary>
    private static readonly string[] OTHERS = ["INTRO", "PREINTRO", "IDLE", "FINAL_IDLE", "DEATH", "RUN", "OUTRO", "CHASE"];

    /// <summary>In each of his attacks: a pause stops him, and he may fall. Then nothing of him hurts, the hero is free, and the level goes on.</summary>
    [TestCaseSource(typeof(Keepers), nameof(Keepers.LAST))]
    public void AnyMomentMayBeTheLast(string name, string level)
    {
        MethodInfo? begin = null;
        object[] attacks = [""];
        for (int i = 0; i < attacks.Length; i++)
        {
            using HeadlessGame game = Arena.Fight(name, level);
            BossEntity boss = game.Boss();
            if (begin is null)
            {
                begin = boss.GetType().GetMethod("Attack")!;
                attacks = [.. Enum.GetValues(begin.GetParameters()[0].ParameterType).Cast<object>().Where(attack => !OTHERS.Contains(attack.ToString()!.ToUpperInvariant()))];
            }
            Player hero = Player.I!;
            hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 2f };
            begin.Invoke(boss, [attacks[i]]);
            game.Step(60);

            game.Press(Key.Escape);
            game.StepUntil(() => Level.I!.m_paused);
            game.Step();
            (Vector3 place, float time) = (boss.Object.Position, boss.m_skelHanlder.m_skel.GetSkel().Current!.Time);
            game.Step(30);
            Assert.That((boss.Object.Position, boss.m_skelHanlder.m_skel.GetSkel().Current!.Time), Is.EqualTo((place, time)), $"{attacks[i]}: he stands still in a pause");
            Level.I!.Resume();
            game.Step(2);

            hero.m_skelHanlder.m_health.Init(0f, 100f, 100f);
            boss.TakeDamage(boss.m_bossHealth);
            Arena.Read(game, () => boss.m_isFinishDeathAnim);
            Assert.That(hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(100f), $"{attacks[i]}: nothing of him hurts after his death");
            Assert.That(hero.m_skelHanlder.IsInHoldState() || hero.m_skelHanlder.IsState(PlayerSkel.State.FollowingTarget), Is.False, $"{attacks[i]}: the hero is free");
        }
    }

    /// <summary>His drawing is larger than a fist: also from within it one strikes him, unless one turns one's back to him.</summary>
    [TestCaseSource(typeof(Keepers), nameof(Keepers.LAST))]
    public void WhoStandsInHimStrikesHim(string name, string level)
    {
        using HeadlessGame game = Arena.Fight(name, level);
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        game.StepUntil(() => !boss.IsAttacking());
        boss.m_isStartIntro = false;    // he stands still
        foreach ((float x, Entity.FaceDir face) in (ReadOnlySpan<(float, Entity.FaceDir)>)
            [(-1f, Entity.FaceDir.Right), (0f, Entity.FaceDir.Left), (0f, Entity.FaceDir.Right), (1f, Entity.FaceDir.Left)])
        {
            hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X + x };
            game.Step(60);
            hero.ChangeDir(face);
            game.Press(Key.Space);
            bool hits = false;
            for (int i = 0; i < 30; i++)
            {
                game.Step();
                hits |= hero.AttackBoss(boss);
            }
            Assert.That(hits, Is.True, $"{x} from his middle, to the {face}");
        }
    }

    /// <summary>He bears no row of blows that a stamp has just answered.</summary>
    [TestCase("Ethereum", "1-8", Boss.OrderState.FOOT_ATTACK)]
    [TestCase("XR", "2-8", XRBoss.OrderState.FOOT_ATK)]
    public void AfterAStampHeMayStampAgain(string name, string level, object stamp)
    {
        using HeadlessGame game = Arena.Fight(name, level);
        BossEntity boss = game.Boss();
        boss.SetFootAtk(true);
        boss.GetType().GetMethod("Attack")!.Invoke(boss, [stamp]);
        game.StepUntil(() => !boss.IsFootAtk(), 2f);
    }

    /// <summary>The Warden lets his arms hang before him.</summary>
    [Test]
    public void ABlowAgainstTheWardensHandHurtsHim()
    {
        using HeadlessGame game = Arena.Fight("Ethereum", "1-8");
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        game.StepUntil(() => !boss.IsAttacking());
        boss.m_isStartIntro = false;    // he stands still
        hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 3.4f };
        game.Step(60);
        hero.ChangeDir(Entity.FaceDir.Right);
        game.Press(Key.Space);
        game.StepUntil(() => hero.AttackBoss(boss), 0.4f);
    }

    /// <summary>A jump ends his reeling, and may lead him back into the arm that has hit him.</summary>
    [Test]
    public void WhoJumpsOutOfABlowIsNotHitAgainAtOnce()
    {
        using HeadlessGame game = Arena.Fight("Ethereum", "1-8");
        BossEntity boss = game.Boss();
        boss.m_isStartIntro = false;    // he stands still
        Player hero = Player.I!;
        Assert.That(boss.Hurt(5), Is.True);
        game.Step(10);
        game.Press(Key.Up);
        game.StepUntil(() => !hero.IsInvisible(), limit: 0.5f);
        Assert.That(boss.Hurt(5), Is.False);
        game.Step(60);
        Assert.That(boss.Hurt(5), Is.True);
    }

    /// <summary>Somebody is still far away on the road: the arrow doesn't lead away from the keeper.</summary>
    [Test]
    public void NoArrowPointsAwayFromHim()
    {
        using HeadlessGame game = Arena.Fight("XR", "2-8");
        game.Boss().m_isStartIntro = false;    // he stands still
        Level level = Level.I!;
        Enemy left = level.AddEnemy(game.World.Content.Template("ShortcutVirus")!, level.m_player.Object.Position + new Vector3(60f, 0f, 0f), Vector2.Zero, 0, level.m_player.Object);
        for (int i = 0; i < 720; i++)
        {
            game.Step();
            Assert.That(level.m_indicator!.HaveTarget(), Is.False);
        }
        Assert.That(level.m_activeList, Does.Contain(left));
    }

    /// <summary>A fist on his hand, his tyre or her back. Units from him.</summary>
    [TestCase("Ethereum", "1-8", 3.2f)]
    [TestCase("XR", "2-8", 3.5f)]
    [TestCase("Catcoin", "5-8", 3.1f)]
    public void ABlowOnHisDrawingCounts(string name, string level, float distance)
    {
        using HeadlessGame game = Arena.Fight(name, level);
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        game.StepUntil(() => !boss.IsAttacking());
        boss.m_isStartIntro = false;    // he stands still
        hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - distance };
        hero.ChangeDir(Entity.FaceDir.Right);
        game.Press(Key.Space);
        game.StepUntil(() => hero.AttackBoss(boss), 0.5f);
    }

    /// <summary>Also where he has fallen, however far away the hero is; then the way home.</summary>
    [TestCaseSource(typeof(Keepers), nameof(Keepers.LAST))]
    public void ThePictureHoldsHisEnd(string name, string level)
    {
        using HeadlessGame game = Arena.Fight(name, level);
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        float left = Level.I!.m_LevelPlatform.m_rootPlatforms[^1].Left;
        if (name != "Nullcoin") boss.Object.Position = boss.Object.Position with { X = left + 25f };
        hero.Object.Position = hero.Object.Position with { X = left + 8f };
        game.Step(60);
        boss.TakeDamage(boss.m_bossHealth);
        int steps = 0;
        Arena.Read(game, () =>
        {
            if (++steps > 30) AssertSeen(boss.Object.Position.X, 1.8f, "he");
            return boss.m_isFinishDeathAnim;
        });
        if (name == "Nullcoin") return;
        game.Step(60);
        float gate = Level.I.m_LevelPlatform.m_outroMarker!.Object.Position.X;
        AssertSeen(gate, 1.8f, "the gate");
        Assert.That(MathF.Abs(gate - boss.Object.Position.X), Is.GreaterThan(4.5f), "it does not open before his face");

        static void AssertSeen(float x, float half, string who) =>
            Assert.That(x, Is.InRange(CameraFollow.I!.m_leftMarker.GetPos().X + half, CameraFollow.I.m_rightMarker.GetPos().X - half), who);
    }

    /// <summary>Wherever he fell: the hero stands beside him and looks at him, no large speaker hides them, and the way home takes nobody who only stands there.</summary>
    [Test]
    public void HeHearsTheBeatenOut([ValueSource(typeof(Keepers), nameof(Keepers.ALL))] string[] keeper, [Values(4f, 14f, 24f)] float place)
    {
        if (keeper[0] is "Nullcoin" or "ASHMid") return;    // one stays in his middle, one says nothing
        using HeadlessGame game = Arena.Fight(keeper[0], keeper[1]);
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        game.StepUntil(() => hero.IsRealOnGround());
        float x = Level.I!.m_LevelPlatform.m_rootPlatforms[^1].Left + place;
        boss.Object.Position = boss.Object.Position with { X = x };
        hero.Object.Position = hero.Object.Position with { X = x + (place < 10f ? -1f : 1f) };
        game.Press(Key.Up);
        game.Hold(Key.Right);
        boss.TakeDamage(boss.m_bossHealth);
        game.StepUntil(() => TutorialManager.Instance.m_isShow, limit: 10f);
        game.StepUntil(() => MathF.Abs(hero.Object.Position.X - x) > 3.5f && hero.m_skelHanlder.GetState() == PlayerSkel.State.Idle, limit: 6f);
        Assert.That(hero.GetDirection(), Is.EqualTo(MathF.Sign(x - hero.Object.Position.X)), "he looks at him");
        game.Release(Key.Right);
        if (UIHandler.I!.GetMenu<UIConversation>() is { } talk && talk.IsEnabled())
        {
            game.Step(60);    // the picture makes room
            foreach (SceneObject seen in (SceneObject[])[hero.Object, boss.Object])
                Assert.That(talk.m_side * (CameraFollow.I!.Object.Get<Camera>()!.ToScreen(seen.Position).X - 568f), Is.LessThan(100f), "not where the speaker stands");
        }
        Arena.Read(game, () => boss.m_isFinishDeathAnim);
        game.Step(240);
        Assert.That(Level.I.IsFinshed(), Is.False, "he is still there");
        Assert.That(hero.CanAction(), Is.True);
    }

    /// <summary>Nor the marks on it, where somebody will land.</summary>
    [TestCaseSource(typeof(Keepers), nameof(Keepers.ALL))]
    public void HisHealthHidesNoFloor(string name, string level)
    {
        if (name == "Nullcoin") return;    // he has it above
        using HeadlessGame game = Arena.Fight(name, level);
        Player hero = Player.I!;
        hero.m_skelHanlder.m_health.Init(0f, 10000f, 10000f);
        game.Step(90);
        BossHealthUI bar = Level.I!.m_bossHealthUI!;
        float top = bar.m_mark!.Object.Position.Y + bar.m_mark.Object.Get<Area>()!.Box.Max.Y;
        Vector2 feet = CameraFollow.I!.Object.Get<Camera>()!.ToScreen(hero.Object.Position);
        Assert.That(feet.Y, Is.GreaterThan(top));
    }

    /// <summary>From the first second on, and from one end of his arena to the other.</summary>
    [TestCaseSource(typeof(Keepers), nameof(Keepers.LAST))]
    public void ThePictureHoldsBoth(string name, string level)
    {
        using HeadlessGame game = Arena.Fight(name, level);
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        boss.m_isStartIntro = false;    // he stands still
        float left = Level.I!.m_LevelPlatform.m_rootPlatforms[^1].Left;
        foreach ((float him, float other) in (ReadOnlySpan<(float, float)>)[(11f, 20f), (1.5f, 20f), (1.5f, 25f), (25f, 3f)])
        {
            if (boss is StellarBoss && him > other) continue;    // nobody gets behind him
            boss.m_isStartIntro = true;
            hero.m_skelHanlder.m_health.Init(0f, 1000f, 1000f);
            for (int i = 0; i < 90; i++)
            {
                hero.Object.Position = hero.Object.Position with { X = left + him };
                boss.Object.Position = boss.Object.Position with { X = left + other };
                game.Step();
            }
            CameraFollow camera = CameraFollow.I!;
            foreach ((float x, float half) in (ReadOnlySpan<(float, float)>)[(him, 0.5f), (other, 1.8f)]) Assert.That(left + x, Is.InRange(camera.m_leftMarker.GetPos().X + half, camera.m_rightMarker.GetPos().X - half), $"hero at {him}, he at {other}");
        }
    }

    /// <summary>Whoever stands still is hurt, wherever that is. Only close to some of them one rests until one strikes.</summary>
    [TestCaseSource(typeof(Keepers), nameof(Keepers.LAST))]
    public void NoSpotIsSafe(string name, string level)
    {
        using HeadlessGame game = Arena.Fight(name, level);
        Player hero = Player.I!;
        float left = Level.I!.m_LevelPlatform.m_rootPlatforms[^1].Left;
        foreach (float x in (ReadOnlySpan<float>)[2f, 7f, 13f, 16f, 25f])
        {
            hero.m_skelHanlder.m_health.Init(0f, 1000f, 1000f);
            hero.Object.Position = hero.Object.Position with { X = left + x };
            int steps = 0;
            while (steps < 3600 && hero.m_skelHanlder.m_health.m_fCurrValue == 1000f) { steps++; game.Step(); }
            Assert.That(steps, Is.LessThan(3600), $"he has stood at {x} for a minute");
        }
    }

    /// <summary>Guests hurt who does nothing. Whoever turns to them has beaten them all before they cost him a third of his health.</summary>
    [TestCase("Doge", "3-8", DogeBoss.OrderState.MakeEnemy)]
    [TestCase("ASH", "6-8", ASHBoss.OrderState.Summon)]
    [TestCase("Nullcoin", "7-1", FinalBoss.OrderState.Summon)]
    public void HisGuestsCanBeBeaten(string name, string level, object summon)
    {
        Assert.That(Meet(false), Is.GreaterThan(0f), "they hit who does nothing");
        Assert.That(Meet(true), Is.LessThan(33f));

        float Meet(bool fights)
        {
            using HeadlessGame game = Arena.Fight(name, level, store => Purchases.Make(store, level[0] - '1', false));
            BossEntity boss = game.Boss();
            EntityStat health = Player.I!.m_skelHanlder.m_health;
            Player.I.Object.Position = Player.I.Object.Position with { X = boss.Object.Position.X - 5f };
            boss.GetType().GetMethod("Attack")!.Invoke(boss, [summon]);
            game.StepUntil(static () => Level.I!.m_activeList.Exists(static guest => !guest.IsDeath()), 8f);
            boss.m_isStartIntro = false;    // he looks on
            health.Init(0f, 100f, 100f);
            Bot bot = new(game);
            int steps = 0;
            for (; steps < 1200 && Level.I!.m_activeList.Exists(static guest => !guest.IsDeath()) && !Player.I.IsDeath(); steps++)
                if (fights) bot.Step(); else game.Step();
            if (fights) Assert.That(steps, Is.LessThan(1200), "he has beaten them");
            game.Step(60);    // their last shots
            return 100f - health.m_fCurrValue;
        }
    }
}
