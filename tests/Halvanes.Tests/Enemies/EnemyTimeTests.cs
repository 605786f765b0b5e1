namespace Halvanes.Tests;

/// <summary>Enemies have a clock of their own, below the level's.</summary>
public class EnemyTimeTests
{
    private HeadlessGame m_game = null!;

    private Player Hero => m_game.Find<Player>()!;
    private Enemy Foe => m_game.Find<Enemy>()!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    /// <summary>Whoever pauses at each wind-up is bitten all the same.</summary>
    [Test]
    public void APauseDoesNotCutOffABlow()
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="12,0"/>""");
        m_game.StepUntil(() => Foe.m_skelHanlder.IsInAttackState(), limit: 20f);
        m_game.Step(5);
        Level.I!.m_paused = true;
        m_game.Step(60);
        Assert.That(Foe.m_skelHanlder.IsInAttackState(), Is.True);
        Level.I.m_paused = false;
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 1f);
    }

    /// <summary>Flight, clips and shots, also of those who come later, and after a pause.</summary>
    [Test]
    public void SlowedTimeSlowsAllOfThem()
    {
        m_game = HeadlessGame.OpenRoom("""<Bug at="14,4"/>""");
        Hero.ActiveSkill(PlayerManager.Skill.StopTimer);
        m_game.Step(2);
        Level.I!.m_paused = true;
        m_game.Step(10);
        Level.I.m_paused = false;
        m_game.Step(3);
        double body = Foe.Object.Clock.Now, puppet = Foe.m_skelHanlder.m_skel.GetSkel().Object.Clock.Now, level = Level.I.LevelClock.Now;
        m_game.Step(60);
        Assert.Multiple(() =>
        {
            Assert.That(Level.I.LevelClock.Now - level, Is.EqualTo(1.0).Within(0.01));
            Assert.That(Foe.Object.Clock.Now - body, Is.EqualTo(0.35).Within(0.01));
            Assert.That(Foe.m_skelHanlder.m_skel.GetSkel().Object.Clock.Now - puppet, Is.EqualTo(0.35).Within(0.01));
        });
    }

    /// <summary>It starts at him, wherever he is: no first step the other way.</summary>
    [Test]
    public void AChaseBeginsTowardsHim()
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="16,0"/>""", hero: "10,0");
        m_game.StepUntil(() => Hero.GetEnemyTraceCount() > 0, limit: 30f);
        float x = Foe.Object.Position.X;
        m_game.Step();
        Assert.That(Foe.Object.Position.X, Is.LessThanOrEqualTo(x));
    }

    /// <summary>Slowing time makes nobody sit in his shell longer.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void AShellLastsAsLongInSlowedTime(bool slow)
    {
        m_game = HeadlessGame.OpenRoom("""<MacroVirus at="20,0"/>""");
        VirusMacroEnemy foe = (VirusMacroEnemy)Foe;
        m_game.StepUntil(foe.IsRealOnGround, 3f);
        for (int i = 0; i < 3; i++) foe.TakeDamage(1, System.Numerics.Vector3.UnitX, false, false);
        if (slow) Hero.ActiveSkill(PlayerManager.Skill.StopTimer);
        Assert.That(foe.TakeDamage(1, System.Numerics.Vector3.UnitX, false, false), Is.False, "nothing hurts it in there");
        Assert.That(m_game.StepUntil(() => !foe.IsDefending(), 12f), Is.EqualTo(3.72f).Within(0.3f));
    }

    /// <summary>It comes up beside where he was when it sank: whoever runs on is safe.</summary>
    [Test]
    public void AWormDivesToWhereHeWas()
    {
        m_game = HeadlessGame.OpenRoom("""<PlugWorm at="18,0"/>""");
        m_game.StepUntil(() => { if (Hero.Object.Position.X < 13f) m_game.Hold(Key.Right); else m_game.Release(Key.Right); return Foe.m_skelHanlder.IsState(EnemySkel.State.Outro); }, 10f);
        float place = Hero.Object.Position.X;
        Hero.Object.Position = Hero.Object.Position with { X = place - 5f };
        m_game.StepUntil(() => Foe.m_skelHanlder.IsState(EnemySkel.State.PreAttackSkill_02), 5f);
        Assert.That(Foe.Object.Position.X, Is.EqualTo(place + 1.75f).Within(0.3f));
    }
}
