namespace Halvanes.Tests;

/// <summary>The hero shows his moves on a stage.</summary>
public class ComboPreviewTests
{
    private HeadlessGame m_game = null!;
    private UIComboPreviewVUZ m_stage = null!;

    [SetUp]
    public void SetUp()
    {
        m_game = HeadlessGame.Open("HomeScene", store => store.GetPlayerData().m_choiceCharacter = false);
        m_game.Step(3);
        UIHandler.I!.GotoMenu(typeof(UIComboPreviewPage));
        m_stage = UIComboPreviewVUZ.I!;
    }

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase(ComboEnum.COMBO_H_HE_F, 0, 3), TestCase(ComboEnum.COMBO_H_HE_F, 1, 3)]
    [TestCase(ComboEnum.COMBO_HE_F, 1, 3), TestCase(ComboEnum.COMBO_F, 2, 3)]
    [TestCase(ComboEnum.COMBO_RANGE_01, 0, 3), TestCase(ComboEnum.COMBO_RANGE_02, 0, 3), TestCase(ComboEnum.COMBO_RANGE_03, 0, 3)]
    [TestCase(ComboEnum.COMBO_HIGH_KICK, 1, 2), TestCase(ComboEnum.COMBO_AIR, 1, 2)]
    [TestCase(ComboEnum.COMBO_HE_SKILL, 0, 1), TestCase(ComboEnum.COMBO_PUSH_SKILL, 0, 2), TestCase(ComboEnum.COMBO_JUMP_SKILL, 0, 2)]
    public void PlaysTheMoveHitsAndBeginsAgain(ComboEnum combo, int level, int presses)
    {
        m_stage.SetComboLevelCurrent(level);
        m_stage.SetCurrCombo(combo, false);
        m_game.StepUntil(() => m_stage.m_started);
        HashSet<ComboEnum> struck = [];
        int lit = 0;
        ButtonPreviewActive? last = null;
        m_game.StepUntil(() =>
        {
            if (m_stage.m_enemy.IsInvisible()) struck.Add(m_stage.m_player.m_skelHanlder.GetCurrCombo());
            if (ButtonPreviewActive.m_currActive is { } light && light != last) lit++;
            last = ButtonPreviewActive.m_currActive;
            return !m_stage.m_started;
        });
        Assert.Multiple(() =>
        {
            Assert.That(struck, Does.Contain(combo));
            Assert.That(lit, Is.EqualTo(presses), "each press lights the next button");
        });
    }

    /// <summary>While a level is read every move is seen to strike, and none keeps anybody waiting.</summary>
    [Test]
    public void EachMoveIsShortAndStrikes([Range(0, 10)] int combo)
    {
        m_game.Dispose();
        m_game = HeadlessGame.Open(nameof(SceneEnum.LoadLevelMap01Scene), store =>
        {
            for (int i = 0; i <= 10; i++) if (!store.IsComboUnlock(i)) store.IncreaseComboLevel(i);
            store.World.Prefs.Set("SHOW_COMBO", combo);
            LoadDataForLevel.m_levelSelected = new LevelInfo(0, 0, 1);
        });
        bool strikes = false;
        float seconds = m_game.StepUntil(() =>
        {
            strikes |= UIComboPreviewVUZ.I?.m_enemy.IsInvisible() == true;
            return m_game.Find<Level>().Exists();
        });
        Assert.That(strikes);
        Assert.That(seconds, Is.LessThan(2.5f));
    }

    [Test]
    public void APlayersKeysDontReachTheStage()
    {
        m_stage.SetCurrCombo(ComboEnum.COMBO_H_HE_F, false);
        m_game.Step(10);
        float place = m_stage.m_player.Object.Position.X;
        m_game.Hold(Key.Right);
        m_game.Step(20);
        Assert.That(m_stage.m_player.Object.Position.X, Is.EqualTo(place));
    }

    [Test]
    public void LeavesNothingBehind()
    {
        m_stage.SetCurrCombo(ComboEnum.COMBO_HE_SKILL, false);
        m_game.StepUntil(() => m_stage.m_player.GetInput()!.AttackButton!.IsDown());
        m_game.Step(20);
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => !m_stage.Object.IsActive);
        m_stage.SetCurrCombo(ComboEnum.COMBO_AIR, false);    // somebody chooses a move while it is off
        Assert.That(m_stage.m_isPreview, Is.False, "else every move would be free in the next level");

        m_game.World.Scenes.Load("TrainingScene");
        m_game.StepUntil(() => Player.I is not null);
        Assert.Multiple(() =>
        {
            Assert.That(UIComboPreviewVUZ.I, Is.SameAs(m_stage));
            Assert.That(Player.I, Is.Not.SameAs(m_stage.m_player));
            Assert.That(m_stage.m_player.GetInput()!.AttackButton!.IsDown(), Is.False);
        });

        m_stage.Object.SetActive(true);
        m_stage.SetCurrCombo(ComboEnum.COMBO_RANGE_01, true);
        m_game.StepUntil(m_stage.IsFinished, 5f);
        m_game.Step(120);
        Assert.That(m_stage.m_finished, Is.True, "once is once");
    }

    /// <summary>A new clip or sound costs a little; a step in between must not.</summary>
    [Test]
    public void MakesNoGarbageBetweenTwoClips()
    {
        m_stage.SetCurrCombo(ComboEnum.COMBO_H_HE_F, false);
        m_game.Step(600);
        int costly = 0;
        for (int i = 0; i < 300; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            m_game.Step();
            if (GC.GetAllocatedBytesForCurrentThread() > before) costly++;
        }
        Assert.That(costly, Is.LessThan(30));
    }
}
