using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The smallest level that has all: three segments, each with an enemy, a check point, a way out.</summary>
public class RunTests
{
    private const string SMALLEST = """
        <Object>
          <LevelPlatform stageIndex="0" mapIndex="0" levelIndex="0" rootPlatforms="A B C"/>
          <Object name="A">
            <RootPlatform normalTiled="Ground"/>
            <Ground limitLeft="0" limitRight="30" size="30,4" offset="15,-2"/>
            <Marker at="0.5,0" point="Begin"/> <Marker at="6,0" point="PlayerPosition"/> <Marker at="29,0" point="End"/>
            <ShortcutVirus at="18,0"/>
          </Object>
          <Object name="B">
            <RootPlatform normalTiled="Ground"/>
            <Ground at="30,0" limitLeft="30" limitRight="60" size="30,4" offset="15,-2"/>
            <Post at="34,0"/> <Marker at="36,0" point="PlayerPosition"/> <Marker at="59,0" point="End"/>
            <ShortcutVirus at="50,0"/>
          </Object>
          <Object name="C">
            <RootPlatform normalTiled="Ground"/>
            <Ground at="60,0" limitLeft="60" limitRight="90" size="30,4" offset="15,-2"/>
            <Marker at="80,0" point="Outro"/> <Marker at="89,0" point="End"/>
            <Marker at="64,0" point="ShowFeature"><ShowFeatureHandler rewardType="ActiveFullSkill"/></Marker>
            <ShortcutVirus at="72,0"/>
          </Object>
        </Object>
        """;

    private HeadlessGame m_game = null!;
    private Level m_level = null!;

    private Player Hero => m_level.m_player;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void PlaysFromTheGateToTheWin()
    {
        Open();
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        Assert.That(Hero.Object.Position.X, Is.EqualTo(6f).Within(0.1f), "the gate lets him out where he starts");
        WalkAndFight(() => m_level.IsFinshed());
        m_game.StepUntil(() => !Hero.Object.IsActive);
        Assert.Multiple(() =>
        {
            Assert.That(m_level.m_stats.m_amountEnemiesKill, Is.EqualTo(3));
            Assert.That(Hero.IsDeath(), Is.False);
            Assert.That(UserStorageHandler.Instance.GetLevelOrCreateNew(new LevelInfo(0, 0, 0)).m_finishedCount, Is.EqualTo(1));
        });
    }

    /// <summary>An enemy that was carried to where nobody gets must not close the way for ever.</summary>
    [TestCase(-40f)]
    [TestCase(400f)]
    public void WhoeverIsLostComesBack(float x)
    {
        Open();
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        m_level.m_activeList[0].Object.Position = new Vector3(x, 0f, 0f);
        WalkAndFight(() => m_level.m_stats.m_amountEnemiesKill > 0);
        WalkAndFight(() => Hero.Object.Position.X > 32f);
    }

    /// <summary>From the loading scene into the level that was chosen.</summary>
    [TestCase(0, 0, 1, "1-2")]
    [TestCase(-1, -1, -1, "0-0")]
    public void TheChosenLevelIsLoaded(int stage, int map, int number, string file)
    {
        m_game = HeadlessGame.Open(nameof(SceneEnum.LoadLevelMap01Scene), _ => LoadDataForLevel.m_levelSelected = new LevelInfo(stage, map, number));
        m_game.StepUntil(() => m_game.Find<Level>().Exists(), 20f);
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive);
        Assert.That((m_level.m_LevelPlatform.Object.Name, m_level.m_LevelPlatform.m_info.IsSame(stage, map, number, false)), Is.EqualTo((file, true)));
    }

    /// <summary>Nobody is left in the dark: he comes back to the map.</summary>
    [Test]
    public void AMissingLevelLeadsBack()
    {
        m_game = HeadlessGame.Open(nameof(SceneEnum.LoadLevelMap01Scene), _ => LoadDataForLevel.m_levelSelected = new LevelInfo(0, 0, 77));
        m_game.ExpectsProblems = true;
        m_game.StepUntil(() => m_game.World.Scenes.Active == nameof(SceneEnum.Stage001Scene), 20f);
        Assert.That(m_game.Problems, Has.Some.Contains("1-78"));
    }

    /// <summary>Who falls may stand up again, three times in a run. It goes on where he fell.</summary>
    [Test]
    public void HeFallsAndStandsUpAgain()
    {
        Open();
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        for (int times = 1; times <= 3; times++)
        {
            m_game.StepUntil(() => !Hero.IsImmortal());
            Hero.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
            m_game.StepUntil(() => m_game.Find<UIRevivePage>() is { } page && page.IsEnabled());
            m_level.Revive(false, false);
            m_game.StepUntil(() => !Hero.IsDeath() && !m_level.IsFinshed());
            Assert.That((m_level.GetReviveCount(), m_level.CanRevive()), Is.EqualTo((times, times < 3)));
        }
        WalkAndFight(() => m_level.IsFinshed());
    }

    /// <summary>The last enemy and he fall together.</summary>
    [Test]
    public void TheWayHomeWaitsForHisNextLife()
    {
        m_game = HeadlessGame.OpenLevel("""<Level stageIndex="0" mapIndex="0" levelIndex="1"><Segment gate="true"><Run n="12"/><Meet who="ShortcutVirus"/><Out/></Segment></Level>""");
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        m_level.m_activeList[0].DieByTrap();
        m_game.Step(20);
        Hero.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        m_game.StepUntil(() => m_game.Find<UIRevivePage>() is { } page && page.IsEnabled());
        m_game.Step(20);
        Assert.That(m_game.Sees("GAME_COMPLETE"), Is.False);
        m_level.Revive(false, false);
        m_game.StepUntil(() => m_game.Sees("GAME_COMPLETE"));
    }

    [Test]
    public void WhoeverDiesInThornsComesBackBesideThem()
    {
        m_game = HeadlessGame.OpenLevel("""<Level stageIndex="0" mapIndex="4" levelIndex="0"><Segment gate="true"><Run n="12"/><Pit n="14"/><Run n="6"/><Out/></Segment></Level>""");
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        Hero.m_skelHanlder.m_health.m_fCurrValue = 1f;
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Hero.IsDeath());
        m_game.Release(Key.Right);
        m_game.StepUntil(() => m_game.Find<UIRevivePage>() is { } page && page.IsEnabled());
        m_level.Revive(false, false);
        m_game.StepUntil(() => !Hero.IsDeath() && !m_level.IsFinshed() && Hero.IsRealOnGround());
        Assert.That(Hero.Object.Position.Y, Is.EqualTo(0f).Within(0.1f), "on the floor from which he fell");
    }

    /// <summary>Who lets go of the keys in a pit is thrown back to where he came from: that costs one touch or two, not his life.</summary>
    [Test]
    public void ThornsThrowHimBackToTheFloor([Values(6, 14)] int width)
    {
        m_game = HeadlessGame.OpenLevel($"""<Level stageIndex="0" mapIndex="4" levelIndex="0"><Segment gate="true"><Run n="12"/><Pit n="{width}"/><Run n="6"/><Out/></Segment></Level>""");
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        float health = Hero.m_skelHanlder.m_health.m_fCurrValue;
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < health);
        m_game.Release(Key.Right);
        m_game.Step(180);
        Assert.That((Hero.IsRealOnGround(), Hero.Object.Position.Y), Is.EqualTo((true, 0f)).Within(0.1f), "on the floor from which he fell");
        Assert.That(Hero.Object.Position.X, Is.LessThan(11.5f), "not at its very edge");
        Assert.That(health - Hero.m_skelHanlder.m_health.m_fCurrValue, Is.LessThanOrEqualTo(20f));
    }

    /// <summary>"-13" and "-33" in one place would read "-1333".</summary>
    [Test]
    public void NumbersStayApartAndInThePicture()
    {
        Open();
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        TextPopupHandler texts = TextPopupHandler.I!;
        float right = CameraFollow.I!.m_rightMarker.GetPos().X;
        Vector3 place = Hero.Object.Position with { X = right - 0.5f };
        for (int i = 0; i < 4; i++)
        {
            texts.ShowLoss(m_game.World.Create($"Foe{i}"), place + new Vector3(0.1f * i, 0f, 0f), 13, i % 2 == 0, Colour.White);
            m_game.Step(2);
        }
        texts.ShowText(place + 3f * Vector3.UnitY, "Nobody reads half a sentence", Colour.White);
        m_game.Step(10);
        List<(float Left, float Right, float Y)> seen = [];
        for (int i = 0; i < texts.Count; i++)
        {
            if (!texts[i].Object.IsOn) continue;
            Vector3 at = texts[i].Object.Position;
            float half = texts[i].Object.GetBelow<Label>()!.Measured.X / 200f;
            seen.Add((at.X - half, at.X + half, at.Y));
        }
        Assert.That(seen, Has.Count.EqualTo(5));
        Assert.That(seen, Has.All.Matches<(float Left, float Right, float Y)>(text => text.Right <= right));
        foreach ((float Left, float Right, float Y) one in seen)
            Assert.That(seen.FindAll(other => other.Left < one.Right && other.Right > one.Left && MathF.Abs(other.Y - one.Y) < 0.5f), Has.Count.EqualTo(1));
    }

    /// <summary>The second sentence comes while somebody still reads the first.</summary>
    [Test]
    public void WordsStayApart()
    {
        Open();
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        TextPopupHandler texts = TextPopupHandler.I!;
        texts.ShowText(Hero.Object.Position, "The guard has the key", Colour.White);
        m_game.Step(60);
        texts.ShowText(Hero.Object.Position, "Nobody reads half a sentence", Colour.White);
        m_game.Step();
        List<float> heights = [];
        for (int i = 0; i < texts.Count; i++) if (texts[i].Object.IsOn) heights.Add(texts[i].Object.Position.Y);
        Assert.That(heights, Has.Count.EqualTo(2));
        Assert.That(MathF.Abs(heights[0] - heights[1]), Is.GreaterThan(0.8f));
    }

    /// <summary>A pause stops traps, platforms, enemies and the hero. Nobody is hurt in it.</summary>
    [Test]
    public void APauseStopsEverything()
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="8,0"/><Lift at="14,3" localWaypoints="0,0 0,5"/>""", hero: "6,0");
        m_level = m_game.Find<Level>()!;
        SceneObject lift = m_game.Find<PlatformController>()!.Object;
        m_game.StepUntil(() => Hero.IsDamaged());    // the fight is on
        Hero.m_skelHanlder.m_health.m_fCurrValue = 1f;
        m_level.Pause();
        m_game.Step();
        (Vector3, Vector3, Vector3) places = (Hero.Object.Position, m_level.m_activeList[0].Object.Position, lift.Position);
        m_game.Hold(Key.Right);
        m_game.Step(300);
        Assert.Multiple(() =>
        {
            Assert.That((Hero.Object.Position, m_level.m_activeList[0].Object.Position, lift.Position), Is.EqualTo(places));
            Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(1f));
        });
        m_game.Release(Key.Right);
        m_level.Resume();
        m_game.StepUntil(() => lift.Position != places.Item3);
    }

    /// <summary>Who comes back after a check point begins there, with what he had counted.</summary>
    [Test]
    public void ACheckPointIsWhereTheNextRunBegins()
    {
        Open();
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        WalkAndFight(() => Hero.Object.Position.X > 37f);
        CheckPoint saved = UserStorageHandler.Instance.GetPlayerData().m_myCheckPoint;
        m_game.Dispose();

        m_game = HeadlessGame.OpenLevel(SMALLEST, store =>
        {
            store.SetLevelCheckPoint(new LevelInfo(0, 0, 0), saved.m_segment);
            store.GetLevelOrCreateNew(new LevelInfo(0, 0, 0)).m_amountEnemiesKill = 1;
        });
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        Assert.That(Hero.Object.Position.X, Is.EqualTo(36f).Within(0.1f));
        WalkAndFight(() => m_level.IsFinshed());
        Assert.That((m_level.m_stats.m_amountEnemiesKill, Hero.m_fullSkill), Is.EqualTo((3, true)), "one before, two now; and what waits further on");
    }

    /// <summary>Whatever happens in a later run, the best one that was won stays.</summary>
    [Test]
    public void TheBestResultStays()
    {
        LevelInfo level = new(0, 0, 0);
        m_game = HeadlessGame.OpenLevel(SMALLEST, store =>
        {
            LevelSaveInfo won = store.GetLevelOrCreateNew(level);
            won.m_amountEnemiesKill = 12;
            won.KeepBest();
        });
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        Assert.That(UserStorageHandler.Instance.GetLevel(level)!.Best.Enemies, Is.EqualTo(12), "he has only begun anew");
        WalkAndFight(() => m_level.IsFinshed());
        Assert.That(UserStorageHandler.Instance.GetLevel(level)!.Best.Enemies, Is.EqualTo(12), "three are fewer");
    }

    /// <summary>Whoever stands before the post was beaten on the way to it. A box there breaks once more, but has been counted.</summary>
    [Test]
    public void WhatLiesBeforeACheckPointIsDone()
    {
        m_game = HeadlessGame.OpenLevel(SMALLEST.Replace("<Post at=\"34,0\"/> <Marker at=\"36,0\"", "<ShortcutVirus at=\"40,0\"/> <HeartCrate name=\"Old\" at=\"42,0\"/> <Post at=\"44,0\"/> <HeartCrate name=\"New\" at=\"54,0\"/> <Marker at=\"45,0\"", StringComparison.Ordinal),
            store =>
            {
                store.GetLevelOrCreateNew(new LevelInfo(0, 0, 0));
                store.SetLevelCheckPoint(new LevelInfo(0, 0, 0), 1);
            });
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        Assert.That(string.Join(" ", m_level.m_activeList.ConvertAll(enemy => $"{enemy.Object.Position.X:0}")), Is.EqualTo("50"));
        foreach (string box in (string[])["Old", "New"]) m_game.World.Find(box)!.Get<Box>()!.DecreaseReliability(3);
        Assert.That(m_level.m_stats.m_amountObjSmash, Is.EqualTo(1));
    }

    /// <summary>The floor carries him a little past its drawn edge: nobody falls who has pressed in time.</summary>
    [TestCase(0.65f, true)]
    [TestCase(0.9f, false)]
    public void AJumpForgives(float past, bool jumps)
    {
        m_game = HeadlessGame.OpenLevel("<Level stageIndex=\"0\" mapIndex=\"0\" levelIndex=\"0\"><Segment><Run n=\"12\"/><Gap n=\"3\"/><Run n=\"6\"/><Out/></Segment></Level>");
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        float edge = m_game.Find<Trap>()!.Object.Position.X;
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Hero.Object.Position.X > edge + past);
        m_game.Press(Key.Up);
        m_game.StepUntil(() => Hero.Object.Position.X > edge + 5f);
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(jumps ? 100f : 90f), "one fall costs once, also when a way's key is held");
    }

    /// <summary>Where one segment's ground ends and the next one's begins nobody stops.</summary>
    [TestCase(32f, Key.Left)]
    [TestCase(28f, Key.Right)]
    public void ADashPassesASeam(float from, Key way)
    {
        m_game = HeadlessGame.OpenLevel(SMALLEST.Replace("<ShortcutVirus at=\"18,0\"/>", "", StringComparison.Ordinal));
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Hero.Object.Position.X > from);
        m_game.Release(Key.Right);
        m_game.Step(60);
        float start = Hero.Object.Position.X;
        for (int tap = 0; tap < 3; tap++) m_game.Press(way);
        m_game.Press(Key.Space);
        m_game.StepUntil(() => !Hero.m_skelHanlder.IsRangeAttacking());
        Assert.That(MathF.Abs(Hero.Object.Position.X - start), Is.GreaterThan(4f));
    }

    /// <summary>All are down, but he has left something behind: what he stood on is still there.</summary>
    [Test]
    public void OnTheWayHomeHeCanGoBack()
    {
        m_game = HeadlessGame.OpenLevel(SMALLEST.Replace("<ShortcutVirus at=\"18,0\"/>", "<Block at=\"2,1\" size=\"2,1\" offset=\"1,-0.5\"/>", StringComparison.Ordinal));
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        WalkAndFight(() => m_level.m_stats.m_amountEnemiesKill == 2);
        m_game.StepUntil(() => m_level.m_gateServer.IsOpened());
        m_game.Hold(Key.Left);
        m_game.StepUntil(() => Hero.Object.Position.X < 5f, 30f);
        m_game.Step(60);
        Assert.That(Hero.Object.Position.X, Is.GreaterThan(4f), "a block stops him");
    }

    private void Open()
    {
        m_game = HeadlessGame.OpenLevel(SMALLEST);
        m_level = m_game.Find<Level>()!;
    }

    /// <summary>To the right, and a blow for whoever stands in the way.</summary>
    private void WalkAndFight(Func<bool> goal)
    {
        int step = 0;
        m_game.StepUntil(() =>
        {
            bool near = m_level.m_activeList.Exists(enemy => enemy.Object.Position.X - Hero.Object.Position.X is > -0.5f and < 1.6f);
            if (near) m_game.Release(Key.Right);
            else m_game.Hold(Key.Right);
            if (near && step++ % 12 == 0) m_game.Hold(Key.Space);
            else m_game.Release(Key.Space);
            return goal();
        }, 60f);
        m_game.Release(Key.Right);
    }
}
