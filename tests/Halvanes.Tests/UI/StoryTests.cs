namespace Halvanes.Tests;

/// <summary>Stories in pictures over a level.</summary>
public sealed class StoryTests
{
    [TestCase("TUT_STORY_FIRST_BALL", 3)]
    [TestCase("TUT_STORY_LOSEBOSSLV4", 2)]
    [TestCase("TUT_STAGE_1_6_8_LOSS_ASH", 1)]
    public void AStoryIsToldAndEnds(string name, int texts)
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("1-1");
        game.StepUntil(() => Level.I!.m_player.Object.IsActive);
        TutorialManager director = TutorialManager.Instance;
        director.ShowImageStory(TutorialManager.GetTUTScene(name));
        Assert.That((director.IsShowing(), Level.I!.m_paused), Is.EqualTo((true, true)));
        TUTScene story = game.Find<TUTScene>()!;
        game.Press(Key.Escape);
        Assert.That(UITUTImagePage.I!.IsEnabled(), Is.True, "its pictures still come in: a press does nothing yet");

        game.StepUntil(() => story.IsMoveFinished());
        for (int i = 0; i < texts; i++)
        {
            game.Step(20);
            game.Press(Key.Space);    // the text is there at once
            Assert.That(game.Sees($"{name}_{i}"), Is.True);
        }
        game.StepUntil(() => story.IsShown(), limit: 0.2f);
        game.Click("DarkPanel");
        game.StepUntil(() => !director.IsShowing(), limit: 1f);
        game.StepUntil(() => story.IsDestroyed, limit: 1f);
        Assert.That((director.m_isFinish, Level.I!.m_paused), Is.EqualTo((true, false)));
    }

    /// <summary>After a lost fight something is told about the winner; after a won one he speaks face to face, if he stays.</summary>
    [TestCase("EthereumMid", "1-4", "TUT_STORY_LOSEBOSSLV4"), TestCase("Ethereum", "1-8", "TUT_STAGE_1_1_8_LOSE")]
    [TestCase("XRMid", "2-4", "TUT_STAGE_1_2_4_LOSE"), TestCase("XR", "2-8", "TUT_STAGE_1_2_8_LOSE")]
    [TestCase("DogeMid", "3-4", "TUT_STAGE_1_3_4_LOSS_MEET_DOGE_BEGIN"), TestCase("Doge", "3-8", "TUT_STAGE_1_3_8_LOSS_MEET_DOGE")]
    [TestCase("StellarMid", "4-4", "TUT_STAGE_1_4_4_LOSS_MEET_STEL"), TestCase("Stellar", "4-8", "TUT_STAGE_1_4_8_LOSS_MEET_STEL")]
    [TestCase("CatcoinMid", "5-4", "TUT_STAGE_1_5_4_LOSS_CATCOIN"), TestCase("Catcoin", "5-8", "TUT_STAGE_1_5_8_LOSS_CATCOIN")]
    [TestCase("ASHMid", "6-4", "TUT_STAGE_1_6_4_LOSS_ASH"), TestCase("ASH", "6-8", "TUT_STAGE_1_6_8_LOSS_ASH")]
    public void EachFightHasAnEnd(string boss, string level, string story)
    {
        using (HeadlessGame lost = Arena.Fight(boss, level))
        {
            Player.I!.TakeDamage(1000, System.Numerics.Vector3.UnitX, PlayerSkel.DamageType.Normal, false, false);
            lost.StepUntil(static () => Level.I!.m_reviveUI!.IsEnabled(), 20f);
            lost.Step(30);
            lost.Press(Key.Escape);
            lost.StepUntil(() => lost.Sees($"{story}_0"), 20f);
        }
        if (boss.EndsWith("Mid", StringComparison.Ordinal)) return;
        using HeadlessGame won = Arena.Fight(boss, level);
        won.Boss().TakeDamage(won.Boss().m_bossHealth + 50);
        won.StepUntil(() => UIHandler.I!.IsMenuEnabled(typeof(UIConversation)), 30f);
    }

    /// <summary>Each has a height of his own, from the first picture that shows him.</summary>
    [Test]
    public void NobodySpeaksFromAnothersPlace()
    {
        using HeadlessGame game = Arena.Fight("XR", "2-8");
        game.Boss().TakeDamage(game.Boss().m_bossHealth);
        UIConversation page = UIHandler.I!.GetMenu<UIConversation>()!;
        game.StepUntil(page.IsEnabled, 30f);
        Dictionary<PuppetData, float> heights = [];
        Arena.Read(game, () =>
        {
            (PuppetData who, float height) = (page.m_speaker.Data!, page.m_speaker.Object.LocalPosition.Y);
            if (!heights.TryAdd(who, height)) Assert.That(height, Is.EqualTo(heights[who]));
            return !page.IsEnabled();
        });
        Assert.That(heights, Has.Count.EqualTo(3));
    }

    /// <summary>Whatever else is open, a story that ends lets the level go on.</summary>
    [Test]
    public void AStoryOverASpeechLeavesNothingStopped()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("0-0");
        game.StepUntil(() => UITutorialPage.instance!.IsEnabled());
        TutorialManager.Instance.ShowImageStory(TutorialManager.GetTUTScene("TUT_STAGE_1_2_4_LOSE"));
        for (int i = 0; i < 100 && UITUTImagePage.I!.IsEnabled(); i++)
        {
            game.Press(Key.Space);
            game.Step(5);
        }
        Assert.That(Level.I!.m_paused, Is.False);
        game.Press(Key.Space);    // the narrator takes his leave
        game.StepUntil(() => Level.I!.m_hud.IsEnabled(), limit: 3f);
    }

    /// <summary>All six pictures of the end speak, then a button leads home; who has seen enough leaves before, also in the dark between two pictures.</summary>
    [TestCase(false, 0)]
    [TestCase(true, 0)]
    [TestCase(true, 2200)]
    public void TheEndLeadsHome(bool skips, int steps)
    {
        using HeadlessGame game = HeadlessGame.Open(nameof(SceneEnum.EndScene));
        game.Step(steps);
        for (int i = 0; i < 6 && !skips; i++) game.StepUntil(() => game.Sees($"END_{i}"), limit: 12f);
        if (!skips) game.StepUntil(() => game.Sees("MENU_HOME"), limit: 12f);
        game.Press(skips ? Key.Escape : Key.Enter);
        game.StepUntil(() => game.World.Scenes.Active == nameof(SceneEnum.HomeScene), limit: 5f);
    }

    /// <summary>Whoever still hammers on his keys misses nothing.</summary>
    [Test]
    public void TheEndTellsItself()
    {
        using HeadlessGame game = HeadlessGame.Open(nameof(SceneEnum.EndScene));
        for (int i = 0; i < 6; i++)
        {
            game.StepUntil(() => game.Sees($"END_{i}"));
            game.Press(Key.Space);
            game.Press(Key.Enter);
            game.Step(60);
            Assert.That(game.Sees($"END_{i}"), $"line {i}");
        }
        game.StepUntil(() => game.Sees("MENU_HOME"));
        Assert.That(game.World.Scenes.Active, Is.EqualTo(nameof(SceneEnum.EndScene)));
    }

    /// <summary>Every story has its words.</summary>
    [Test]
    public void AllStoriesHaveTheirTexts()
    {
        using HeadlessGame game = new();
        int found = 0;
        foreach (Template template in game.World.Content.Templates())
        {
            SceneObject made = template.Create(active: false);
            List<TUTDialog> texts = [];
            if (made.Get<TUTScene>() is not null) made.GetAllBelow(texts);
            foreach (TUTDialog text in texts) Assert.That(theLocalizer.GetText(text.m_dialogString), Is.Not.Empty, text.m_dialogString);
            found += texts.Count > 0 ? 1 : 0;
        }
        Assert.That(found, Is.EqualTo(13));
    }

    [Test]
    public void TheFirstDiamondLooksAsDrawn()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object><GameLoader/></Object>");
        TutorialManager.Instance.ShowImageStory(TutorialManager.GetTUTScene("TUT_STORY_FIRST_BALL"));
        TUTScene story = game.Find<TUTScene>()!;
        game.StepUntil(story.IsShown);
        game.Step(2);
        Assert.That(game.Picture().DifferenceTo("first-diamond"), Is.Null);
    }

    /// <summary>Who has missed those of the first maps has seen another one.</summary>
    [Test]
    public void TheStoryShowsTheDiamondThatHeHasFound()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object><GameLoader/></Object>");
        UserStorageHandler.Instance.SetDiamondOwned(4);
        TutorialManager.Instance.ShowImageStory(TutorialManager.GetTUTScene("TUT_STORY_FIRST_BALL"));
        TUTScene story = game.Find<TUTScene>()!;
        game.StepUntil(story.IsShown);
        Assert.That(story.Object.GetBelow<DiamondTint>()!.Object.Get<Picture>()!.Colour, Is.EqualTo(new Colour(63, 143, 216)));
    }

    [Test]
    public void ThereNeedNotBeOne()
    {
        using HeadlessGame game = new();
        Assert.That(TutorialManager.GetTUTScene("TUT_STAGE_9"), Is.Null);
        TutorialManager.Instance.ShowImageStory(null);
        Assert.That(TutorialManager.Instance.m_isShow, Is.False);
    }
}
