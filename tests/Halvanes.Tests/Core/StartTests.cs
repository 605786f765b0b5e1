namespace Halvanes.Tests;

/// <summary>What a player sees from the start on.</summary>
public sealed class StartTests
{
    [Test]
    public void TheFirstStartTellsTheStory()
    {
        using HeadlessGame game = new();
        game.World.Scenes.Load("LoadingScene");
        game.Step(40);
        Assert.That(game.Picture().DifferenceTo("loading"), Is.Null);

        float bar = game.StepUntil(() => game.World.Scenes.Active == "IntroScene");
        Assert.That(40f / 60f + bar, Is.EqualTo(1.15f).Within(0.05f), "the bar shows for so long, however fast the machine is");
        Assert.That(UserStorageHandler.Instance.GetPlayerData().m_tutFinished, Is.False);
        game.Step(200);
        Assert.That(game.Picture().DifferenceTo("story"), Is.Null);
        Assert.That(game.StepUntil(() => !game.Find<IntroManager>()!.m_skipButton.IsOn, limit: 30f), Is.EqualTo((1186 - 200) / 60f).Within(0.1f));
        Assert.That(game.HeardTwice, Is.Empty);
    }

    [Test]
    public void TheSecondStartGoesHome()
    {
        using HeadlessGame first = new();
        UserStorageHandler.Initialize();
        using HeadlessGame second = new(dataFolder: first.DataFolder) { ExpectsProblems = true };
        second.World.Scenes.Load("LoadingScene");
        second.StepUntil(() => second.World.Scenes.Active == "HomeScene");
        Assert.That(UserStorageHandler.Instance.GetPlayerData().m_tutFinished, Is.True);
    }

    [Test]
    public void ASkippedStoryRushesBy()
    {
        using HeadlessGame game = new();
        game.World.Scenes.Load("IntroScene");
        game.Step(10);
        IntroManager intro = game.Find<IntroManager>()!;
        game.Press(Key.Space);
        Assert.That((IntroManager.m_skipped, intro.m_skipButton.IsOn), Is.EqualTo((true, false)));
        Assert.That(game.StepUntil(() => !intro.m_skel.IsAnimationRunning), Is.EqualTo((1186 - 10) / 15f / 60f).Within(0.05f));
    }

    /// <summary>From the story to the first lesson without a mouse. Whoever still hammers on the key that skipped the story chooses nobody.</summary>
    [TestCase(Key.Space)]
    [TestCase(Key.Enter)]
    public void KeysChooseTheHero(Key skip)
    {
        using HeadlessGame game = new();
        game.World.Scenes.Load("IntroScene");
        game.Step(10);
        game.StepUntil(() =>
        {
            game.Press(skip);
            return UIHandler.I!.IsMenuEnabled(typeof(UISelectCharacterPage));
        });
        game.Press(skip);
        Assert.That(UIHandler.I!.IsMenuEnabled(typeof(UISelectCharacterPage)), Is.True);
        game.Step(60);
        game.Press(Key.Escape);
        game.Step(60);
        game.Press(Key.Right);
        game.Press(skip);
        game.Step();
        Assert.That(game.Find<IntroManager>()!.m_skel.Object.IsOn, Is.False, "the story's last picture would flash up again");
        game.StepUntil(() => game.World.Scenes.Active == "IngameScene");
        Assert.That(UserStorageHandler.Instance.GetPlayerData().m_currCharacter, Is.EqualTo(1));
    }

    /// <summary>Any scene may hold a loader, so that it can be opened alone.</summary>
    [Test]
    public void WhatLivesAsLongAsTheGameIsMadeOnce()
    {
        using HeadlessGame game = new();
        game.World.Scenes.Load("IntroScene");
        game.Step(2);
        GameCfg numbers = GameCfg.I!;
        SoundManager sounds = SoundManager.Instance;
        game.World.Scenes.Load("IntroScene");
        game.Step(2);
        List<GameCfg> all = [];
        game.World.FindAll(all);
        Assert.That(all, Is.EqualTo([numbers]));
        Assert.That(SoundManager.Instance, Is.SameAs(sounds));
    }
}
