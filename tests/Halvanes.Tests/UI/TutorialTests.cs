using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Lessons and speeches, as a newcomer meets them.</summary>
public sealed class TutorialTests
{
    private const string PAGES = """<Object><GameLoader/> <Object at="0,0,-10"><Camera/></Object> <UIHud/></Object>""";

    private static readonly Key[] KEYS = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Space];

    private HeadlessGame m_game = null!;

    private static TutorialManager Director => TutorialManager.Instance;
    private static UITutorialPage Page => UITutorialPage.instance!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    /// <summary>The narrator speaks first. The lesson waits, then only its button works, and any player gets out of it.</summary>
    [TestCase(1)]
    [TestCase(2)]
    [TestCase(3)]
    public void WhateverIsPressedALessonEnds(int seed)
    {
        OpenTutorial();
        m_game.StepUntil(() => Director.IsShowing());
        Assert.That((Director.IsShowingButtonTUT(), Level.I!.m_hud.IsEnabled()), Is.EqualTo((false, false)), "somebody speaks");
        BeginFirstLesson();
        Dice dice = new(seed);
        EventButton? last = null;
        for (int presses = 0; presses < 400; presses++)
        {
            Key key = KEYS[dice.Int(0, KEYS.Length)];
            m_game.Hold(key);
            m_game.Step(dice.Int(0, 20));
            m_game.Release(key);
            m_game.Step(dice.Int(1, 10));
            if (Director.m_currButton is not { } button || button == last) continue;
            last = button;
            m_game.StepUntil(() => Level.I!.m_hud.IsEnabled());
        }
        m_game.Press(Key.Right);    // whichever is still asked for
        m_game.Press(Key.Up);
        m_game.Press(Key.Space);
        m_game.StepUntil(() => !Director.IsShowingButtonTUT());
        Assert.That(Level.I!.m_hud.MoveLeftButton.m_button!.Interactable, Is.True, "all buttons work again");
    }

    /// <summary>The page lies over the very button that it points at.</summary>
    [Test]
    public void AFingerReachesTheButtonThroughThePage()
    {
        OpenTutorial();
        BeginFirstLesson();
        Assert.That(Director.m_currButton, Is.SameAs(Level.I!.m_hud.MoveRightButton));
        Assert.That(Level.I.m_hud.JumpButton.m_button!.Interactable, Is.False);
        m_game.Click("MoveRightButton");
        Assert.That(Director.IsShowingButtonTUT(), Is.False);
        Assert.That(Level.I.m_hud.JumpButton.m_button.Interactable, Is.True);
    }

    /// <summary>Keys that come and go between two steps are seen, and whoever holds a way's key already runs.</summary>
    [Test]
    public void TheShortestTapCounts()
    {
        OpenTutorial();
        BeginFirstLesson();
        m_game.Press(Key.Right);
        Assert.That(Director.IsShowingButtonTUT(), Is.False);
    }

    /// <summary>However far he has run since somebody spoke.</summary>
    [Test]
    public void ALessonStaysUntilItsButtonIsPressed()
    {
        OpenTutorial();
        BeginFirstLesson();
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Director.m_currButton == Level.I!.m_hud.JumpButton);
        m_game.Step(120);
        Assert.That(m_game.Sees("Jump. A short press"), Is.True);
        m_game.Press(Key.Up);
        m_game.StepUntil(() => !Director.IsShowing());
    }

    /// <summary>It stops nobody any more, but the first press comes before anybody has read why.</summary>
    [Test]
    public void AHintOutlivesItsLesson()
    {
        OpenTutorial();
        BeginFirstLesson();
        m_game.Press(Key.Right);
        m_game.StepUntil(() => !Director.IsShowing());
        m_game.Step(60);
        Assert.That(m_game.Sees("Hold right. The day went that way."), Is.True);
        m_game.StepUntil(() => !Page.IsVisible(), limit: 3f);
    }

    [Test]
    public void APressDoesNotCutAHintShort()
    {
        OpenTutorial();
        BeginFirstLesson();
        m_game.StepUntil(() => Page.m_textSpeech.Shown > 5);
        Assert.That(Page.m_textSpeech.Shown, Is.LessThan(Page.m_textSpeech.Text.Length));
        m_game.Press(Key.Right);
        m_game.Step(5);
        Assert.That(Page.m_textSpeech.Shown, Is.GreaterThanOrEqualTo(Page.m_textSpeech.Text.Length));
    }

    /// <summary>However fast he runs while the narrator comes up.</summary>
    [Test]
    public void ANewcomerListensInPeace()
    {
        m_game = HeadlessGame.OpenLevel("""
            <Level stageIndex="-1" mapIndex="-1" levelIndex="-1">
              <Segment gate="true"><Say name="TUT_DASH"/> <Fight n="18" who="ShortcutVirus@23"/> <Run n="26"/></Segment>
              <Segment><Run n="6"/> <Out/></Segment>
            </Level>
            """);
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Player.I?.Object.Position.X > 12f);
        m_game.Release(Key.Right);
        m_game.StepUntil(() => m_game.Sees("Get badly hurt"));
        m_game.Step(300);
        Assert.That(Level.I!.m_activeList, Is.Empty);
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Level.I.m_activeList.Count > 0, limit: 3f);
    }

    /// <summary>Whoever only watches is beaten in the lesson about blows. Back again, he still has to be told the one key that works.</summary>
    [Test]
    public void ALessonOutlivesADefeat()
    {
        OpenTutorial();
        BeginFirstLesson();
        Player hero = Level.I!.m_player;
        hero.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, false);
        Assert.That(hero.IsDeath(), Is.True);
        m_game.StepUntil(() => !hero.IsDeath());
        m_game.Step(300);
        Assert.That((Director.IsShowingButtonTUT(), Page.IsEnabled(), m_game.Sees("BTN_RIGHT")), Is.EqualTo((true, true, true)));
        m_game.Press(Key.Right);
        m_game.StepUntil(() => !Director.IsShowing());
        Assert.That(Level.I.m_hud.JumpButton.m_button!.Interactable, Is.True);
    }

    [Test]
    public void WithoutAWeaponNobodyLearnsToShoot()
    {
        OpenTutorial();
        BeginFirstLesson();
        m_game.Press(Key.Right);
        m_game.StepUntil(() => !Director.IsShowing());
        Director.ShowTutBtnPress(new TutPressButton { m_listDataTutBehaviours = [new DataTutBehaviour { m_btnBehaviour = ButtonBehaviour.Shoot, m_speech = "BTN_SHOOT" }] });
        Assert.That((Director.IsShowingButtonTUT(), Director.IsShowing()), Is.EqualTo((false, false)));
    }

    /// <summary>Short blows neither break the dummies nor turn the page. Once they lie there the next press does.</summary>
    [Test]
    public void TheHeadbuttLessonWaitsForTheHeadbutt()
    {
        m_game = HeadlessGame.OpenLevel("""
            <Level stageIndex="-1" mapIndex="-1" levelIndex="-1">
              <Segment gate="true"><Say name="TUT_POWER"/> <Run n="24"/> <SteelDummy at="-4.5,0"/> <SteelDummy at="-4.2,0"/></Segment>
              <Segment><Run n="6"/> <Out/></Segment>
            </Level>
            """);
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Director.IsShowing());
        m_game.Release(Key.Right);
        m_game.StepUntil(() => m_game.Sees("Hold the hit button"));
        Player hero = Level.I!.m_player;
        hero.Object.Position = hero.Object.Position with { X = Level.I.m_activeList[0].Object.Position.X - 1f };
        for (int i = 0; i < 12; i++)
        {
            m_game.Press(Key.Space);
            m_game.Step(15);
        }
        Assert.That((Level.I.m_activeList.Count, hero.IsHealthFull(), m_game.Sees("Hold the hit button")), Is.EqualTo((2, true, true)));
        m_game.Step(60);
        m_game.Hold(Key.Space);
        m_game.Step(130);
        m_game.Release(Key.Space);
        m_game.StepUntil(() => Level.I.m_activeList.TrueForAll(static dummy => dummy.IsDeath()), limit: 1f);
        m_game.Step(30);
        m_game.Step(90);
        m_game.Press(Key.Up);
        m_game.StepUntil(() => !hero.IsOnGround(), limit: 1f);
        m_game.Press(Key.Space);
        m_game.StepUntil(hero.IsOnGround);
        m_game.Step(180);
        Assert.That(m_game.Sees("Hold the hit button"), Is.True, "in the air that key dives");
        m_game.Press(Key.Space);
        m_game.StepUntil(() => !m_game.Sees("Hold the hit button"), limit: 3f);
    }

    /// <summary>Else it feels as if the game hung.</summary>
    [Test]
    public void AWrongPressIsAnswered()
    {
        OpenTutorial();
        BeginFirstLesson();
        Vector2 place = Page.m_speechBoxButton.Get<Area>()!.At;
        m_game.Press(Key.Up);
        m_game.Step(6);
        Assert.That(Page.m_speechBoxButton.Get<Area>()!.At.Y, Is.GreaterThan(place.Y + 5f));
        m_game.Step(30);
        Assert.That(Page.m_speechBoxButton.Get<Area>()!.At, Is.EqualTo(place));

        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Shows("ResumeButton"), limit: 2f);
        m_game.Press(Key.Up);
        m_game.Step(6);
        Assert.That(Page.m_speechBoxButton.Get<Area>()!.At, Is.EqualTo(place), "that was for the pause");
    }

    /// <summary>Two letters a step, a press for the next line, and the last press closes.</summary>
    [Test]
    public void ASpeechTypesWaitsAndGoesOn()
    {
        m_game = HeadlessGame.OpenObjects(PAGES);
        Speak("SAT:Seven", "Hello");
        m_game.Step(2);
        Assert.That((Page.m_textSpeech2.Text, Page.m_textSpeech2.Shown), Is.EqualTo(("Seven", 6)), "the tag is not shown");
        m_game.Step(300);
        Assert.That(m_game.Sees("Seven"), Is.True, "it waits for the reader");
        m_game.Press(Key.Space);
        m_game.Step(10);
        Assert.That((m_game.Sees("Hello"), Page.m_avatar.IsActive), Is.EqualTo((true, false)));
        m_game.Touch(new System.Numerics.Vector2(500f, 400f));
        m_game.StepUntil(() => !Director.IsShowing(), limit: 0.1f);
        Assert.That(Director.m_isFinish, Is.True);
    }

    /// <summary>What the box asks for does that, and nothing else.</summary>
    [Test]
    public void WhoTurnsThePageDoesNotStrike()
    {
        m_game = HeadlessGame.OpenRoom("");
        m_game.StepUntil(() => m_game.Shows("AttackButton"));
        Speak("Behind this door the presses come down.", "Good luck.");
        m_game.Step(10);
        m_game.Press(Key.Space);
        m_game.Step(3);
        Assert.That(Level.I!.m_player.m_skelHanlder.IsGroundAttacking(), Is.True, "nobody can have read it yet: that was a blow");
        m_game.StepUntil(() => Page.m_nextKey.IsOn, limit: 1f);
        m_game.Step(10);
        Assert.That(m_game.Sees("Behind this door"), Is.True);
        m_game.Press(Key.Space);
        m_game.Step(3);
        Assert.That(Level.I.m_player.m_skelHanlder.IsGroundAttacking(), Is.False);
        m_game.Step(80);
        Assert.That(m_game.Sees("Good luck."), Is.True);
        m_game.Press(Key.Space);
        m_game.Step(20);
        m_game.Press(Key.Space);
        m_game.Step(3);
        Assert.That(Level.I.m_player.m_skelHanlder.IsGroundAttacking(), Is.True);
    }

    [TestCase("""<CoinCrate at="11.2,0"/>""")]
    [TestCase("""<Turret at="15,3"/>""")]
    [TestCase("""<ShortcutVirus at="16,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""")]
    public void WhoHasSomethingToStrikeStrikesWhileSomebodySpeaks(string what)
    {
        m_game = HeadlessGame.OpenRoom(what);
        m_game.StepUntil(() => m_game.Shows("AttackButton"));
        Speak("Behind this door the presses come down.", "Good luck.");
        m_game.Step(60);
        m_game.Press(Key.Space);
        m_game.Step(3);
        Assert.That(Level.I!.m_player.m_skelHanlder.IsGroundAttacking(), Is.True);
        Assert.That(m_game.Sees("Behind this door"), Is.True);
        m_game.StepUntil(() => m_game.Sees("Good luck."), limit: 5f);
    }

    /// <summary>The health bar is there while he fights, and then he hears what he hadn't read.</summary>
    [Test]
    public void ASpeechWaitsForTheEndOfAFight()
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="18,0"/><ShortcutVirus at="35,0"/>""", level: "stageIndex=\"0\" mapIndex=\"0\" levelIndex=\"1\"");
        m_game.StepUntil(() => m_game.Shows("PlayerHealthBar"));
        Speak("Behind this door the presses come down.", "Good luck.");
        m_game.StepUntil(() => m_game.Sees("Behind this door"), limit: 1f);
        Enemy foe = Level.I!.m_activeList[0];
        foe.Object.Position = foe.Object.Position with { X = Level.I.m_player.Object.Position.X + 2f };
        m_game.StepUntil(() => m_game.Shows("PlayerHealthBar") && !m_game.Sees("Behind this door"), limit: 3f);
        foe.TakeTrapDamage(false);
        m_game.StepUntil(() => m_game.Sees("Behind this door"), limit: 6f);
    }

    /// <summary>By the end of the fight he may have run on, or be dead.</summary>
    [Test]
    public void WhatAFightBreaksOffIsNews()
    {
        m_game = HeadlessGame.OpenLevel("1-2");
        List<string> told = UserStorageHandler.Instance.GetPlayerData().m_tutsShown;
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => told.Contains("SAY_1_2"));
        m_game.Release(Key.Right);
        m_game.Step(10);
        Level.I!.m_player.TakeDamage(5, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        m_game.Step(2);
        Assert.That(told, Has.No.Member("SAY_1_2"));
        m_game.StepUntil(() => told.Contains("SAY_1_2"), limit: 6f);
    }

    /// <summary>He takes two seconds to come up, unless somebody is in a hurry.</summary>
    [Test]
    public void NobodyHasToWaitForTheNarrator()
    {
        m_game = HeadlessGame.OpenObjects(PAGES);
        Speak("STORY:Good evening.");
        m_game.Step(30);
        Assert.That(m_game.Sees("Good evening."), Is.False);
        m_game.Press(Key.Space);
        m_game.Step(30);
        Assert.That(m_game.Sees("Good evening."), Is.True);
        m_game.Step(120);
        Assert.That(m_game.Sees("Good evening."), Is.True, "his entrance doesn't say it again");
        m_game.Press(Key.Space);
        m_game.Step(10);
        Assert.That(Director.IsShowing(), Is.True, "he takes his leave");
        m_game.Press(Key.Space);
        m_game.Step(2);
        Assert.That(Director.IsShowing(), Is.False);
    }

    [TestCase("MON:Halt.", "Halt.", "boss-ethereum/avatar-ethereum")]
    [TestCase("DAN:SAT:Both", "DAN:Both", "ui/avatar-ash")]    // the first one of the list is taken
    [TestCase("VUZ:Do you take boots?", "Do you take boots?", "ui/avatar-vuz")]
    [TestCase("Nobody.", "Nobody.", null)]
    [TestCase("KING:Well.", "Well.", null)]
    public void WhoSpeaksIsSeenNotRead(string line, string read, string? portrait)
    {
        m_game = HeadlessGame.OpenObjects(PAGES);
        Speak(line);
        m_game.Step(20);
        Assert.That(Page.m_textSpeech2.Text, Is.EqualTo(read));
        Assert.That(Page.m_imgAvatarSpeech.Object.IsActive ? Page.m_imgAvatarSpeech.Instead?.Name : null, Is.EqualTo(portrait));
    }

    [Test]
    public void FacesLookAsDrawn()
    {
        m_game = HeadlessGame.OpenObjects(PAGES);
        Speak("MON:Halt. I am the Warden. Standing here is free. Running, jumping and leaving are not.");
        m_game.Step(120);
        string? boss = m_game.Picture().DifferenceTo("speech");
        Speak("STORY:Hello? Good, the pipe still works. I am ASH. I look after the heating.");
        m_game.Step(240);
        string? narrator = m_game.Picture().DifferenceTo("speech-narrator");

        UIHud hud = m_game.World.Find("Objects")!.GetBelow<UIHud>()!;
        hud.Enable(true);
        Page.ShowLesson(hud.JumpButton, new DataTutBehaviour { m_btnBehaviour = ButtonBehaviour.Jump, m_speech = "BTN_JUMP" });
        m_game.Step(120);
        Assert.That(new[] { boss, narrator, m_game.Picture().DifferenceTo("lesson") }, Is.All.Null);
    }

    /// <summary>Also if the next line comes before it has popped up.</summary>
    [Test]
    public void AFaceKeepsItsSize()
    {
        m_game = HeadlessGame.OpenObjects(PAGES);
        Speak("VUZ:One", "VUZ:Two");
        m_game.Step(3);
        m_game.Press(Key.Space);
        m_game.StepUntil(() => m_game.Sees("Two"));
        Assert.That(Page.m_avatar.LocalScale.X, Is.EqualTo(1f).Within(0.01f));
    }

    [Test]
    public void TheHeroHasAFace()
    {
        m_game = HeadlessGame.OpenObjects(PAGES);
        Speak("VUZ:Do you take boots?");
        m_game.Step(120);
        Assert.That(m_game.Picture().DifferenceTo("speech-hero"), Is.Null);
    }

    /// <summary>Whoever speaks stands there alone; a press brings the next one, and the last press ends it.</summary>
    [Test]
    public void ATalkGoesFromOneToTheOther()
    {
        m_game = HeadlessGame.OpenLevel("1-1");
        m_game.StepUntil(() => Level.I!.m_player.Object.IsActive);
        string[] tags = ["MON:", "VUZ:", "TUE:", "WED:", "THU:", "FRI:", "SAT:", "KING:"];
        Director.ShowConversation(new TutorialSpeech { m_listSpeeches = [.. Array.ConvertAll(tags, tag => tag + "Take the money. All of it.")] });
        List<string?> wrong = [];
        foreach (string tag in tags)
        {
            m_game.Step(60);
            Assert.That(m_game.Sees("Take the money. All of it."), Is.True);
            if (tag is "MON:" or "VUZ:") wrong.Add(m_game.Picture().DifferenceTo(tag == "VUZ:" ? "talk-hero" : "talk-warden"));
            m_game.Press(Key.Space);
        }
        m_game.StepUntil(() => !Director.IsShowing(), limit: 1f);
        Assert.That((Director.m_isFinish, Director.m_isShow), Is.EqualTo((true, false)));
        Assert.That(wrong, Is.All.Null);
    }

    private void OpenTutorial() => m_game = HeadlessGame.OpenLevel("0-0");

    private void BeginFirstLesson()
    {
        m_game.StepUntil(() => Director.IsShowing());
        m_game.Press(Key.Escape);
        if (!Director.IsShowingButtonTUT()) m_game.Step(30);
        while (!Director.IsShowingButtonTUT()) m_game.Press(Key.Space);
        m_game.StepUntil(() => Level.I!.m_hud.IsEnabled());
        m_game.Step(30);
    }

    private static void Speak(params string[] lines) => Director.StartRoutine(Director.TutorialSpeech([.. lines], 0f));
}
