namespace Halvanes.Tests;

public sealed class FadeTests
{
    [Test]
    public void ScenesChangeInTheDark()
    {
        using HeadlessGame game = new();
        FadeOutScreen.ResetMe(0f, -1);
        FadeOutScreen.LoadSceneAsync("IntroScene", 1f);
        FadeOutScreen.LoadSceneAsync("HomeScene", 2f);    // the last one before the dark counts
        Assert.That(game.StepUntil(() => FadeOutScreen.IsFinished(1)), Is.EqualTo(0.5f).Within(0.05f));
        game.Step(3);
        FadeOutScreen.LoadSceneAsync("IntroScene", 2f);
        game.StepUntil(() => game.World.Scenes.Active.Length > 0, limit: 0.2f);
        Assert.That(game.World.Scenes.Active, Is.EqualTo("HomeScene"));
        Assert.That(game.StepUntil(() => FadeOutScreen.IsFinished(-1)), Is.EqualTo(1f).Within(0.05f));
        Assert.That(FadeOutScreen.IsLoadingScene(), Is.False);
    }

    [Test]
    public void ItClearsWhenThereIsNoSuchScene()
    {
        using HeadlessGame game = new() { ExpectsProblems = true };
        game.World.Scenes.Load("HomeScene");
        game.Step();
        FadeOutScreen.LoadSceneAsync("Nowhere", 2f);
        game.StepUntil(() => game.Problems.Count > 0);
        game.StepUntil(() => FadeOutScreen.IsFinished(-1));
        Assert.That((game.World.Scenes.Active, FadeOutScreen.IsLoadingScene()), Is.EqualTo(("HomeScene", false)));
    }
}
