namespace Halvanes.Tests;

/// <summary>Who is new in a level and must be explained.</summary>
public sealed class CoachMarkTests
{
    [Test]
    public void TheBlackHatIsIntroducedOnceWhileTheLevelWaits()
    {
        using HeadlessGame game = HeadlessGame.OpenRoom("<BlackHat at=\"16,4\"/>", level: "stageIndex=\"0\" mapIndex=\"6\" levelIndex=\"0\"");
        game.StepUntil(() => game.Sees("TUT_HAT_POINTER"), 20f);
        Level level = game.Find<Level>()!;
        Assert.That(level.m_paused);
        game.Press(Key.Escape);
        Assert.That(UIHandler.I!.IsMenuEnabled(typeof(UIPausePage)), Is.False, "that is no pause");
        game.Step(120);
        game.Press(Key.Escape);
        game.StepUntil(() => !game.Sees("TUT_HAT_POINTER"));
        Assert.That((level.m_paused, UIHandler.I.IsMenuEnabled(typeof(UIPausePage))), Is.EqualTo((false, false)));
        game.Step(300);
        Assert.That(game.Sees("TUT_HAT_POINTER"), Is.False);
    }

    /// <summary>A speech stands where he would come in.</summary>
    [Test]
    public void TheBlackHatLetsOthersFinish()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("""
            <Level stageIndex="0" mapIndex="6" levelIndex="0"><Segment><Run n="4"/><Say name="SAY_7_1"/><Run n="6"/><Meet who="BlackHat"/><Run n="20"/><Out/></Segment></Level>
            """);
        game.Hold(Key.Right);
        game.StepUntil(() => TutorialManager.Instance.IsShowing(), 10f);
        game.StepUntil(() => Player.I!.Object.Position.X > 14f, 5f);
        game.Release(Key.Right);
        game.Step(120);
        Assert.That(game.Find<BlackHatHackerEnemy>() is { Object.IsActive: true }, Is.False);
        for (int presses = 0; TutorialManager.Instance.IsShowing() && presses < 12; presses++)
        {
            game.Press(Key.Space);
            game.Step(20);
        }
        game.StepUntil(() => game.Sees("TUT_HAT_POINTER"), 10f);
    }

    /// <summary>Levels wait for it, so it must not go on for ever where nobody sees it.</summary>
    [Test]
    public void WhoeverClosesAllPagesEndsItAsWell()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(60);
        UITutorialHandler.Instance.ShowDialog("", UITutorialHandler.SHOW.CENTER, null);
        game.Step(10);
        UIHandler.I!.HideAllMenus();
        game.Step(60);
        Assert.That(TutorialManager.Instance.IsShowing(), Is.False);
    }
}
