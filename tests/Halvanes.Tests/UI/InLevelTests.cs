using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The pages around a run, as a player meets them.</summary>
public sealed class InLevelTests
{
    /// <summary>In 1-3, with the levels before it won. He sees the page that offers another life.</summary>
    private static HeadlessGame Fall(Action<UserStorageHandler> prepare)
    {
        LevelInfo info = new(0, 0, 2);
        HeadlessGame game = HeadlessGame.OpenLevel("1-3", store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            store.GetLevelOrCreateNew(info);
            prepare(store);
        });
        MapHandler.NEW_UNLOCK = false;
        LoadDataForLevel.m_levelSelected = info;
        game.StepUntil(() => game.Find<UIHud>()?.IsEnabled() == true);
        Player.I!.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        game.StepUntil(() => game.Shows("ReviveItem"));
        return game;
    }

    private static HeadlessGame OpenLevel(Action<UserStorageHandler>? save = null)
    {
        HeadlessGame game = HeadlessGame.OpenLevel("1-1", save);
        game.StepUntil(() => game.Find<UIHud>()?.IsEnabled() == true);
        game.Step(30);
        return game;
    }

    [Test]
    public void OnePressOfEscapeHasOneAnswer()
    {
        using HeadlessGame game = OpenLevel();
        Level level = game.Find<Level>()!;
        game.Press(Key.Escape);
        Assert.That(level.m_paused, Is.True);
        game.Step(60);
        game.Click("QuitButton");
        game.Step(60);
        game.Press(Key.Escape);
        Assert.That(level.m_paused, Is.False, "no to the question is a yes to the game");
        game.Step(60);
        Assert.That(level.m_paused, Is.False, "the press must not open the pause again");
        Assert.That(game.Sees("QUIT_GAME"), Is.False);
        Assert.That(game.Shows("PauseButton"), Is.True);
    }

    [Test]
    public void WhoHoldsAKeyRunsOnWhileSomebodySpeaks()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("1-2");
        game.Hold(Key.Right);
        game.StepUntil(TutorialManager.Instance.IsShowing);
        game.Step(60);
        Assert.That(Player.I!.Vel.X, Is.EqualTo(6f));
    }

    [Test]
    public void NobodyRunsOnWhenTheFingerHasLeft()
    {
        using HeadlessGame game = OpenLevel();
        Player hero = game.Find<Player>()!;
        Vector2 right = PixelOf(game, "MoveRightButton");
        game.Point(right, true, 1);
        game.Step(20);
        Assert.That(hero.m_directionalInput.X, Is.EqualTo(1f));
        Assert.That(game.Shows("KeyCap"), Is.False, "the player uses his fingers");

        game.Press(Key.Escape);
        game.Step(60);
        game.Point(right, false, 1);
        game.Step();
        game.Click("ResumeButton");
        game.Step(60);
        Assert.That(hero.m_directionalInput.X, Is.Zero);
    }

    /// <summary>It went down while the level was loading, where no button was.</summary>
    [Test]
    public void AThumbThatWasThereBeforeTheButtonsRuns()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("1-1");
        Vector2 right = new(180f, 76f);
        game.Point(right, true, 1);
        game.StepUntil(() => game.Find<Player>()?.m_directionalInput.X == 1f);
        game.Point(right, false, 1);
        game.Step(2);
        Assert.That(game.Find<Player>()!.m_directionalInput.X, Is.Zero);
    }

    /// <summary>The lesson names the key and shows no button that nobody needs; who touches the screen gets buttons and a hand.</summary>
    [Test]
    public void ALessonShowsWhatOnePlaysWith()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("0-0");
        game.StepUntil(() =>
        {
            game.Press(Key.Space);
            return TutorialManager.Instance.IsShowingButtonTUT() && game.Sees("BTN_RIGHT");
        }, limit: 60f);
        game.Step(60);
        Assert.That((game.Shows("HintKey"), game.Shows("MoveRightButton"), game.Shows("Hand")), Is.EqualTo((true, false, false)));
        game.Point(new Vector2(700f, 500f), true, 1);
        game.Step(2);
        game.Point(new Vector2(700f, 500f), false, 1);
        game.Step(60);
        Assert.That((game.Shows("MoveRightButton"), game.Shows("Hand")), Is.EqualTo((true, true)));
    }

    /// <summary>They come back for the mouse, and the first touch of a finger already counts.</summary>
    [Test]
    public void ButtonsForThumbsMakeRoomForKeys()
    {
        using HeadlessGame game = OpenLevel();
        Player hero = game.Find<Player>()!;
        Vector2 right = PixelOf(game, "MoveRightButton");
        Assert.That(game.Shows("MoveRightButton"), Is.True, "until he has shown that he knows the keys");
        game.Press(Key.Up);
        game.StepUntil(() => !game.Shows("TouchButtons"), limit: 1f);
        Assert.That(game.Shows("PauseButton"), Is.True);
        game.Point(new Vector2(500f, 400f), false);
        game.StepUntil(() => game.Shows("MoveRightButton"), limit: 1f);
        game.Press(Key.Up);
        game.StepUntil(() => !game.Shows("TouchButtons"), limit: 1f);
        game.Point(right, true, 1);
        game.Step(2);
        Assert.That(hero.m_directionalInput.X, Is.EqualTo(1f));
    }

    [Test]
    public void AHeldKeyOutlastsThePause()
    {
        using HeadlessGame game = OpenLevel();
        Player hero = game.Find<Player>()!;
        game.Hold(Key.Right);
        game.Step(5);
        game.Press(Key.Escape);
        game.Step(60);
        Assert.That(game.Find<Level>()!.m_paused, Is.True);
        game.Press(Key.Escape);
        game.Step(5);
        Assert.That(hero.m_directionalInput.X, Is.EqualTo(1f));
        game.Release(Key.Right);
        game.Step(2);
        Assert.That(hero.m_directionalInput.X, Is.Zero);
    }

    [Test]
    public void OnlyTheButtonOfALessonWorks()
    {
        using HeadlessGame game = OpenLevel();
        PlayerInput input = game.Find<PlayerInput>()!;
        input.DisableAllButtons(input.JumpButton);
        game.Point(PixelOf(game, "MoveRightButton"), true, 1);
        game.Hold(Key.Space);
        game.Step();
        Assert.That((input.MoveRightButton!.IsDown(), input.AttackButton!.IsDown()), Is.EqualTo((false, false)));
        game.Point(PixelOf(game, "JumpButton"), true, 2);
        game.Step();
        Assert.That(input.JumpButton!.IsDown(), Is.True);
    }

    [Test]
    public void MetersAndNumbersFollowTheHero()
    {
        using HeadlessGame game = OpenLevel();
        Level level = game.Find<Level>()!;
        Assert.That(game.Shows("WeaponBar") || game.Shows("PickupButton"), Is.False);
        level.ActiveWeapon(PlayerManager.Weapon.Rocket, true);
        level.m_player.TakeDamage(60, -Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        level.UpdateHud(false);
        game.Step();
        Assert.That(game.StepUntil(() => level.m_hud.m_healthBar.IsMeterFinishedMove()), Is.EqualTo(1f).Within(0.05f), "a hundredth each step");
        Assert.That(game.Sees("40") && game.Sees("04"), Is.True);
        Assert.That(game.Shows("WeaponBar") && game.Shows("PickupButton"), Is.True);
    }

    /// <summary>The first tip turns by itself, unless the player was faster.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void TheSecondTipIsNeverSkipped(bool turns)
    {
        using HeadlessGame game = OpenLevel();
        UIHandler.I!.GotoMenu(typeof(UIPausePage));
        game.Step(60);
        if (turns) game.Click("TipNextButton");
        game.Step(120);
        Assert.That(UIHandler.I.GetMenu<UIPausePage>()!.m_horizonScrollSnap!.Page, Is.EqualTo(1));
    }

    /// <summary>A free revive goes first, then coins. Who has neither hears about it and keeps the choice.</summary>
    [TestCase(1, 100, 0, 100)]
    [TestCase(0, 100, 0, 60)]
    [TestCase(0, 30, 0, 30)]
    public void AnotherLifeIsPaidOnce(int free, int coins, int freeLeft, int coinsLeft)
    {
        using HeadlessGame game = OpenLevel(store =>
        {
            store.GetPlayerData().m_freeReiveCount = free;
            store.AddCoins((uint)coins, true);
        });
        Level level = game.Find<Level>()!;
        level.m_player.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        game.StepUntil(() => game.Shows("ReviveItem"));
        game.Press(Key.Right);
        game.Press(Key.Space);    // he has not noticed yet
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(coins));
        game.Step(40);
        game.Press(Key.R);
        PlayerSaveData saved = UserStorageHandler.Instance.GetPlayerData();
        Assert.That((saved.m_freeReiveCount, UserStorageHandler.Instance.GetCoins()), Is.EqualTo((freeLeft, coinsLeft)));
        if (coins == coinsLeft && free == 0)
        {
            game.Step(30);
            Assert.That(game.Sees("COINS_LIMIT"), Is.True);
            return;
        }
        game.Step(60);
        Assert.That(game.Sees("MENU_REVIVE_TITLE"), Is.False, "he has answered");
        game.Press(Key.Escape);    // what is paid can't be given up
        game.StepUntil(() => !level.m_player.IsDeath(), limit: 6f);
        Assert.That(level.IsFinshed(), Is.False);
    }

    /// <summary>One press of Enter leads back to the check point, more of them sooner. That costs what the button says, however many coins he has.</summary>
    /// <param name="every">Steps from one press to the next.</param>
    [TestCase(10, 1, 12, 3f, "MENU_CHECKPOINT_PRICE", 2)]
    [TestCase(500, 1, 12, 3f, "MENU_CHECKPOINT_PRICE", 2)]
    [TestCase(500, 1, 6000, 8f, "MENU_CHECKPOINT_PRICE", 2)]
    [TestCase(4, 0, 6000, 8f, "MENU_NEW_KEY_PRICE", 4)]
    public void WhoPressesEnterIsSoonBackAtTheFlag(int coins, int keys, int every, float limit, string says, int price)
    {
        using HeadlessGame game = Fall(store =>
        {
            store.GetPlayerData().m_forceUpgrade = false;    // the map would have something to sell
            store.AddCoins((uint)coins, false);
            store.GetKeyData().m_uKeys = (uint)keys;
            store.SaveCheckPoint(0, 0, 2, 3);
        });
        Player fallen = Player.I!;
        game.Press(Key.Left);    // he was running when he fell
        game.Step(40);
        Assert.That(game.Sees(theLocalizer.Format(says, price)), Is.True);
        int steps = 0;
        while (!(Level.I is { m_player: { Object.IsActive: true } hero } && hero != fallen && hero.IsOnGround()) && steps < 600)
        {
            if (steps % every == 0) game.Press(Key.Enter);
            else game.Step();
            steps++;
        }
        Assert.That(steps / 60f, Is.LessThan(limit));
        Assert.That((UserStorageHandler.Instance.GetCoins(), UserStorageHandler.Instance.CheckExistCheckPoint()), Is.EqualTo((coins - price, true)));
    }

    /// <summary>Escape leads to the map and no further; Enter asks before a flag in another level goes.</summary>
    [TestCase(Key.Escape, 2, false)]
    [TestCase(Key.Enter, 1, true)]
    public void NobodyIsLedBackUnasked(Key key, int flagLevel, bool asks)
    {
        using HeadlessGame game = Fall(store =>
        {
            store.AddCoins(50, false);
            store.SaveCheckPoint(0, 0, flagLevel, 3);
        });
        game.Step(60);
        game.Press(key);
        game.StepUntil(() => MapHandler.I.Exists(), 5f);
        game.Step(120);
        Assert.That((MapHandler.I.Exists(), UIHandler.I!.IsMenuEnabled(typeof(UIMessageBox)), UserStorageHandler.Instance.CheckExistCheckPoint()), Is.EqualTo((true, asks, true)));
    }

    /// <summary>A finished mission comes first, and he is quicker than that. Later visits have nothing left to fulfil.</summary>
    [TestCase("Location1-3")]
    [TestCase("HomeButton")]
    public void WhoGoesHisOwnWayIsNotLedBackLater(string button)
    {
        using HeadlessGame game = Fall(store => store.AddCoins(50, false));
        MissionHandler.I.GetMissionData().m_desc[0].IsFinished = MissionHandler.HAVE_MISSION_COMPLETE = true;
        game.Step(60);
        game.Press(Key.Enter);
        game.StepUntil(() => MapHandler.I.Exists(), 5f);
        game.Click(button);
        game.Step(60);
        MissionHandler.HAVE_MISSION_COMPLETE = false;
        game.World.Scenes.Load(nameof(SceneEnum.Stage001Scene));
        game.Step(120);
        Assert.That((MapHandler.I.Exists(), UserStorageHandler.Instance.GetKeyData().m_uKeys), Is.EqualTo((true, 5u)));
    }

    /// <summary>The map must not promise that the next run goes on from there.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void WhatMustBeDoneInOneRunEndsWithIt(bool closesTheGame)
    {
        using HeadlessGame game = Fall(store => store.GetMissionData().m_desc[0] = new MissionDesc(Mission.TYPE.KILL_X_ENEMIES) { VALUE = 14f });
        MissionHandler.I.GetMissionData().m_desc[0].CurrentValue = 11f;
        UserStorageHandler.Instance.SetDirty();
        game.Step(60);
        if (closesTheGame) game.Reopen(nameof(SceneEnum.Stage001Scene));
        else game.Press(Key.Escape);
        game.StepUntil(() => MapHandler.I.Exists(), 5f);
        game.Step(60);
        game.Click("Location1-3");
        game.Click("MissionButton");
        game.StepUntil(() => game.Sees("0/14"), 2f);
    }

    /// <summary>The map offers a stronger move once. Whoever is led back doesn't stop there, and hears it on his next visit.</summary>
    [TestCase(Key.Escape, false, true)]
    [TestCase(Key.Enter, true, false)]
    public void TheOfferIsMadeToWhoeverSeesTheMap(Key key, bool isWon, bool offers)
    {
        using HeadlessGame game = Fall(store =>
        {
            store.GetPlayerData().m_forceUpgrade = false;
            store.AddCoins(500, false);
            store.GetLevelOrCreateNew(new LevelInfo(0, 0, 2)).m_finishedCount = isWon ? 1 : 0;
        });
        game.Step(60);
        game.Press(key);
        game.StepUntil(() => MapHandler.I.Exists(), 5f);
        game.Step(60);
        Assert.That((game.Sees("MENU_FORCE_UPGRADE_CONTENT"), UserStorageHandler.Instance.GetPlayerData().m_forceUpgrade), Is.EqualTo((offers, offers)));
    }

    /// <summary>He falls, and the thumb goes on hitting: where it lies nothing ends the run, and the page doesn't hear it.</summary>
    [Test]
    public void WhoStillHitsGivesNothingUp()
    {
        using HeadlessGame game = OpenLevel();
        Player hero = game.Find<Player>()!;
        Vector2[] thumbs = Array.ConvertAll(["MoveLeftButton", "MoveRightButton", "AttackButton", "JumpButton"], button => PixelOf(game, button));
        hero.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        game.StepUntil(() => game.Find<UIRevivePage>()?.IsEnabled() == true);
        UIRevivePage page = game.Find<UIRevivePage>()!;
        Vector2 no = default;
        for (int taps = 0; taps < 12; taps++)
        {
            no = PixelOf(game, "NoButton");
            game.Drag(no, no, 0.05f);
            game.Step(6);
        }
        Assert.That(page.IsEnabled(), Is.True, "it came under a thumb that was still busy");
        game.Step(30);
        Assert.That(Array.ConvertAll(thumbs, thumb => game.Under(thumb)?.Name), Is.All.EqualTo("DarkPanel"), "no button lies where the thumbs were");
        game.Touch(no);
        Assert.That(page.IsEnabled(), Is.False);
    }

    /// <summary>Once more, or away; Escape goes where the house does.</summary>
    [TestCase("ReplayButton", SceneEnum.LoadLevelMap01Scene)]
    [TestCase("HomeButton", SceneEnum.Stage001Scene)]
    [TestCase("", SceneEnum.Stage001Scene)]
    public void ALostRunLeadsOn(string button, SceneEnum scene)
    {
        using HeadlessGame game = OpenLevel();
        LoadDataForLevel.m_levelSelected = new LevelInfo(0, 0, 0);
        UIHandler.I!.GotoMenu(typeof(UILosePage));
        game.Step(40);
        if (button.Length > 0) game.Click(button);
        else game.Press(Key.Escape);
        game.StepUntil(() => game.World.Scenes.Active == scene.ToString());
    }

    [Test]
    public void TheWinPageCountsTheRun()
    {
        using HeadlessGame game = OpenLevel();
        Level level = game.Find<Level>()!;
        level.m_stats.SetEnemiesKill(7);
        level.m_stats.SetEnemiesMax(5);
        level.m_stats.SetObjectsSmash(3);
        level.m_stats.SetObjectSmashMax(9);
        level.Finished(true);
        game.StepUntil(() => game.Sees("MENU_LEVEL_COMPLETE"), limit: 20f);
        bool tooMany = false;
        game.StepUntil(() => (tooMany |= game.Sees("4/9")) || game.Shows("ContinuteButton"), limit: 10f);
        game.Step(20);
        Assert.That(tooMany, Is.False);
        Assert.That(game.Sees("5/5") && game.Sees("3/9"), Is.True, "no count ends above its most");
        Assert.That(game.Sees($"{level.m_stats.GetTotalScore()}"), Is.True);
    }

    private static Vector2 PixelOf(HeadlessGame game, string name)
    {
        Vector3 place = game.World.Find(name)!.Position;
        return new Vector2(place.X, place.Y) * game.World.Screen.Size / game.World.Screen.CanvasSize;
    }
}
