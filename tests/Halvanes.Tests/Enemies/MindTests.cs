using System.Numerics;

namespace Halvanes.Tests;

/// <summary>What enemies notice, want and remember.</summary>
public class MindTests
{
    private HeadlessGame m_game = null!;

    private Player Hero => m_game.Find<Player>()!;
    private Enemy Foe => m_game.Find<Enemy>()!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    /// <summary>He sees it coming: a quarter of a second of warning before the bite, and a pause after it.</summary>
    [TestCase("ShortcutVirus")]
    [TestCase("BigShortcutVirus")]
    [TestCase("Spyware")]
    [TestCase("ShySpyware")]
    [TestCase("ClingySpyware")]
    [TestCase("BigSpyware")]
    [TestCase("Bug")]
    [TestCase("Trojan")]
    [TestCase("Warhorse")]
    [TestCase("TrojanGunner")]
    [TestCase("HammerWorm")]
    [TestCase("SpaceHacker")]
    [TestCase("ShieldTrojan")]
    [TestCase("FilingCabinet")]
    [TestCase("MacroVirus")]
    [TestCase("CableDrum")]
    [TestCase("TrojanRam")]
    [TestCase("CrownedWorm")]
    public void ItWarnsBeforeItStrikes(string kind)
    {
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="14,0"/>""");
        m_game.StepUntil(() => Foe.m_skelHanlder.IsInAttackState(), limit: 20f);
        float warning = m_game.StepUntil(IsBitten);
        float pause = m_game.StepUntil(IsBitten, limit: 20f);
        Assert.That(warning, Is.GreaterThanOrEqualTo(0.25f));
        Assert.That(pause, Is.GreaterThanOrEqualTo(0.9f));
    }

    /// <summary>A low step is no shelter: neither on it nor behind it, nor between it and a pit.</summary>
    [TestCase(3.4f)]
    [TestCase(4.5f)]
    [TestCase(13.5f)]
    [TestCase(14.6f)]
    public void ALowStepIsNoShelter(float x)
    {
        m_game = HeadlessGame.OpenLevel("""<Level stageIndex="0" mapIndex="0" levelIndex="0"><Segment gate="true"><Floor n="1"/><Pit n="3"/><Duel who="ShortcutVirus ShortcutVirus"/><Pit n="3"/><Run n="8"/><Out/></Segment></Level>""");
        Player hero = Level.I!.m_player;
        m_game.StepUntil(() => hero.Object.IsActive && hero.IsRealOnGround());
        hero.Object.Position = new Vector3(x, 1f, 0f);
        m_game.Step(30);
        float health = hero.m_skelHanlder.m_health.m_fCurrValue;
        m_game.StepUntil(() => hero.m_skelHanlder.m_health.m_fCurrValue < health, 15f);
        hero.Object.Position = new Vector3(22f, 1f, 0f);
        m_game.StepUntil(() => Foe.Object.Position.Y < 0.1f, 30f);    // nobody stays up there
    }

    /// <summary>On top of him it would hide him, and his fist would pass below it.</summary>
    [Test]
    public void FliesBiteFromBesideHim([Values("Bug", "Bug Bug")] string flies)
    {
        m_game = HeadlessGame.OpenRoom(string.Concat(Array.ConvertAll(flies.Split(' '), kind => $"""<{kind} at="14,3"/>""")));
        List<Enemy> all = [];
        m_game.World.FindAll(all);
        int bites = 0, above = 0;
        for (int step = 0; step < 60 * 30; step++)
        {
            m_game.Step();
            Hero.m_skelHanlder.m_health.Reset(1f);
            foreach (Enemy fly in all)
            {
                if (!fly.m_skelHanlder.IsInAttackState()) continue;
                bites++;
                if (MathF.Abs(fly.Object.Position.X - Hero.Object.Position.X) < 0.7f) above++;
            }
        }
        Assert.That(bites, Is.GreaterThan(100));
        Assert.That(above, Is.LessThan(bites / 10));
    }

    /// <summary>Else it rises with each of his jumps, and he never gets at it.</summary>
    [TestCase("Bug")]
    [TestCase("SpaceHacker")]
    public void AFlyerDoesNotRiseWithHisJumps(string kind)
    {
        const float HIGHEST = 6.5f;    // units over the floor: five over his middle, and a little
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="14,3"/>""");
        for (int step = 0; step < 60 * 15; step++)
        {
            if (step % 40 == 0) m_game.Hold(Key.Up);
            else m_game.Release(Key.Up);
            m_game.Step();
            Hero.m_skelHanlder.m_health.Reset(1f);
            Assert.That(Foe.Object.Position.Y, Is.LessThan(HIGHEST));
        }
    }

    /// <summary>However many stand in one place: he can answer between two blows. And each gets his turn.</summary>
    [TestCase("ShortcutVirus ShortcutVirus ShortcutVirus")]
    [TestCase("Spyware Bug ShortcutVirus")]
    [TestCase("Trojan Trojan SpaceHacker Spyware")]
    public void TheyStrikeOneAfterTheOther(string crowd)
    {
        m_game = HeadlessGame.OpenRoom(string.Concat(Array.ConvertAll(crowd.Split(' '), kind => $"""<{kind} at="15,0"/>""")));
        List<Enemy> foes = [];
        m_game.World.FindAll(foes);
        List<int> bites = [];
        for (int step = 0; step < 60 * 40; step++)
        {
            m_game.Step();
            if (IsBitten()) bites.Add(step);
        }
        for (int i = 2; i < bites.Count; i++) Assert.That(bites[i] - bites[i - 2], Is.GreaterThanOrEqualTo(75), $"steps for three bites, from {bites[i - 2]}");
        Assert.That(bites, Has.Count.GreaterThan(15));
        Assert.That(foes.FindAll(foe => !foe.m_skelHanlder.m_goodAttack), Is.Empty, "who never got his turn");
    }

    /// <summary>Nobody gets by them for nothing: he jumps, dashes or fights.</summary>
    [TestCase("ShortcutVirus")]
    [TestCase("Spyware")]
    [TestCase("BigShortcutVirus")]
    public void TheyBiteWhoeverRunsStraightThroughThem(string kind)
    {
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="18,0"/><{kind} at="22,0"/><{kind} at="26,0"/>""", hero: "8,0");
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Hero.Object.Position.X > 32f);
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.LessThan(100f));
    }

    [TestCase("ShortcutVirus", "ShortcutVirus", "ShortcutVirus")]
    [TestCase("ShortcutVirus", "Spyware", "Bug")]
    public void ThreeSoonBeatWhoeverOnlyStandsThere(string first, string second, string third)
    {
        m_game = HeadlessGame.OpenRoom($"""<{first} at="14,0"/><{second} at="16,0"/><{third} at="18,0"/>""");
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f);
        Assert.That(m_game.StepUntil(Hero.IsDeath, limit: 15f), Is.InRange(4f, 8f));
    }

    /// <summary>Its segment is switched off in the very moment in which it has seen him.</summary>
    [Test]
    public void AnInterruptedOneNoticesAgain()
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="16,0"/>""");
        Enemy foe = Foe;
        for (int i = 0; i < 20; i++)
        {
            m_game.Step(20);
            if (Hero.GetEnemyTraceCount() > 0) break;
            Level.I!.OnEmemyHide(foe);
            foe.Object.SetActive(false);
            m_game.Step();
            Level.I!.OnEmemySpawn(foe);
        }
        m_game.StepUntil(() => Hero.GetEnemyTraceCount() > 0);
    }

    /// <summary>A boot that stands on the ground stays where it is, while its owner walks and while it runs.</summary>
    [TestCase("ShortcutVirus")]
    [TestCase("BigShortcutVirus")]
    [TestCase("Spyware")]
    [TestCase("ClingySpyware")]
    [TestCase("Trojan")]
    [TestCase("Warhorse")]
    [TestCase("ShieldTrojan")]
    [TestCase("TrojanRam")]
    [TestCase("MacroVirus")]
    [TestCase("CableDrum")]
    public void ItsFeetDoNotSlide(string kind)
    {
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="17,0"/>""");
        Puppet puppet = Foe.m_skelHanlder.m_skel.GetSkel();
        Bone[] boots = [puppet.FindBone("bootF")!, puppet.FindBone("bootB")!];
        Vector3[] before = new Vector3[2];
        List<float> walked = [], ran = [];
        for (int i = 0; i < 60 * 25; i++)
        {
            m_game.Step();
            Hero.m_skelHanlder.m_health.Reset(1f);
            for (int side = 0; side < 2; side++)
            {
                Vector3 place = boots[side].Position, way = Vector3.Abs(place - before[side]);
                before[side] = place;
                if (place.Y > 0.3f * Foe.Object.Scale.Y || way.Y > 0.0005f) continue;    // in the air
                if (Foe.m_skelHanlder.IsState(EnemySkel.State.Walk)) walked.Add(way.X);
                if (Foe.m_skelHanlder.IsState(EnemySkel.State.Run)) ran.Add(way.X);
            }
        }
        walked.Sort();
        ran.Sort();
        Assert.Multiple(() =>
        {
            Assert.That(walked[walked.Count / 2], Is.LessThan(0.003f), "units in a step while it walks");
            Assert.That(ran[ran.Count / 2], Is.LessThan(0.003f), "units in a step while it runs");
        });
    }

    /// <summary>A gate waits for it: it may not stay where its leap has ended.</summary>
    [Test]
    public void ADogComesDownFromABranch()
    {
        m_game = HeadlessGame.OpenRoom("""<Branch at="14,3" size="12,0.5" offset="6,-0.25"/><Watchdog at="19,3.1"/>""");
        m_game.StepUntil(() => Foe.IsRealOnGround() && Foe.Object.Position.Y < 0.1f, limit: 8f);
    }

    /// <summary>No shelf is safe from those who jump. The others stay below.</summary>
    [TestCase("ClingySpyware", true)]
    [TestCase("BigSpyware", true)]
    [TestCase("ShortcutVirus", false)]
    public void ItJumpsAfterHimOnToAShelf(string kind, bool follows)
    {
        m_game = HeadlessGame.OpenRoom($"""<Branch at="20,3" size="6,0.5" offset="0,-0.25"/><{kind} at="15,0"/>""");
        m_game.StepUntil(() => Hero.GetEnemyTraceCount() > 0, limit: 20f);
        Hero.Object.Position = new Vector3(20f, 3.1f, 0f);
        float highest = 0f;
        for (int i = 0; i < 60 * 12; i++)
        {
            Hero.m_skelHanlder.m_health.Reset(1f);
            m_game.Step();
            if (Foe.IsRealOnGround()) highest = MathF.Max(highest, Foe.Object.Position.Y);
        }
        Assert.That(highest, Is.EqualTo(follows ? 3f : 0f).Within(0.1f));
    }

    [Test]
    public void AWaveComesWhenHalfOfTheLastIsLeft()
    {
        m_game = HeadlessGame.OpenRoom("""
            <Marker at="12,0" point="FightWave">
              <FightWaveHandler/>
              <Object><EnemyWave percentage="0.5" timeInitByStep="0.5"/><ShortcutVirus at="10,0"/><ShortcutVirus at="12,0"/></Object>
              <Object><EnemyWave/><Bug at="10,3"/></Object>
            </Marker>
            """);
        m_game.Step(60);
        Assert.That(Foes(), Is.Zero, "they wait for him");

        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Hero.Object.Position.X > 12f);
        m_game.Release(Key.Right);
        m_game.Step(5);
        Assert.That(Foes(), Is.EqualTo(1));
        Puppet first = Foe.m_skelHanlder.m_skel.GetSkel();
        Assert.That(first.Colour.A, Is.LessThan(byte.MaxValue), "a flash comes before him");
        m_game.Step(30);
        Assert.That((Foes(), first.Colour.A), Is.EqualTo((2, byte.MaxValue)));

        m_game.Step(60);
        Assert.That(m_game.Find<Bug>(), Is.Null);
        Foe.SetDead();
        m_game.StepUntil(() => m_game.Find<Bug>() is not null, limit: 0.5f);
        Assert.That(Level.I!.IsFinshed(), Is.False);
    }

    /// <summary>Farther away than any of them can see.</summary>
    [Test]
    public void AFightLeavesNobodyInPeace()
    {
        m_game = HeadlessGame.OpenRoom("""
            <Marker at="10.5,0" point="FightWave">
              <FightWaveHandler/>
              <Object><EnemyWave/><ShortcutVirus at="12,0"/></Object>
            </Marker>
            """);
        m_game.Hold(Key.Right);
        m_game.Step(8);
        m_game.Release(Key.Right);
        m_game.StepUntil(() => MathF.Abs(Foe.Object.Position.X - Hero.Object.Position.X) < 2.2f, limit: 12f);
    }

    private bool IsBitten()
    {
        bool bitten = Hero.m_skelHanlder.m_health.m_fCurrValue < 100f;
        Hero.m_skelHanlder.m_health.Reset(1f);
        return bitten;
    }

    private int Foes()
    {
        List<Enemy> found = [];
        m_game.World.FindAll(found);
        return found.Count;
    }
}
