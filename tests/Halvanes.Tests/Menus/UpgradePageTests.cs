namespace Halvanes.Tests;

/// <summary>Coins become levels: once each, and for good.</summary>
public class UpgradePageTests
{
    private HeadlessGame m_game = null!;

    private static int Coins => UserStorageHandler.Instance.GetCoins();

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase("CharactersButton", "SkillNodeButton0", 500, 40, 0), TestCase("CharactersButton", "SkillNodeButton6", 150, 150, -1)]
    [TestCase("WeaponsButton", "GunNodeButton1", 800, 180, 0), TestCase("SkillsButton", "PickupNodeButton2", 1000, 200, 0)]
    public void BuysOneLevelAndKeepsIt(string tab, string node, int coins, int price, int level)
    {
        Open(coins);
        m_game.Click(tab);
        m_game.Click(node);
        Assert.That(LevelOf(node), Is.EqualTo(level));
        m_game.Click("UpgradeButton");
        m_game.Touch(m_game.World.Input.Pointers[0].Position);    // an impatient player
        m_game.Step(120);
        Assert.That((Coins, LevelOf(node)), Is.EqualTo((coins - price, level + 1)));
        m_game.Reopen();
        m_game.Step(5);
        Assert.That((Coins, LevelOf(node)), Is.EqualTo((coins - price, level + 1)), "it outlives the game");
    }

    /// <summary>Whoever presses Enter until the cheer is over, or long after it, finds his other coins where they were. It buys again when he has chosen again, with an arrow key or the mouse.</summary>
    [TestCase("")]
    [TestCase("SkillNodeButton0")]
    public void EnterBuysOncePerChoice(string clicked)
    {
        Open(1000);
        m_game.Step(60);
        for (int i = 0; i < 30; i++)
        {
            m_game.Press(Key.Enter);
            m_game.Step(20);
        }
        Assert.That((Coins, m_game.Sees("MENU_MOVES")), Is.EqualTo((960, true)));
        m_game.Step(300);
        m_game.Press(Key.Enter);
        Assert.That(Coins, Is.EqualTo(960));
        if (clicked.Length > 0) m_game.Click(clicked);
        else m_game.Press(Key.Right);
        m_game.Press(Key.Enter);
        Assert.That(Coins, Is.EqualTo(660));
    }

    /// <summary>The arrow keys lead to a move, Enter chooses it, and Enter buys it.</summary>
    [Test]
    public void EnterChoosesThenBuys()
    {
        Open(1000);
        m_game.Step(60);
        m_game.World.Input.Chosen = m_game.World.Find("SkillNodeButton6")!.Get<Button>();
        m_game.Press(Key.Enter);
        m_game.Step(5);
        m_game.Press(Key.Enter);
        Assert.That(Coins, Is.EqualTo(850));
        m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIComboPreviewPage)));
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIUpgradePage)));
        m_game.Step(60);
        m_game.Press(Key.Enter);
        Assert.That(Coins, Is.EqualTo(850), "he has not chosen the next level");
    }

    /// <summary>His place in the arena has earned them, and the page is open already.</summary>
    [Test]
    public void CoinsThatComeNowCountNow()
    {
        Open(39);
        m_game.Step(60);
        Label price = m_game.Find<UIUpgradePage>()!.m_upgradeButton.m_priceText;
        Colour before = price.Colour;
        UserStorageHandler.Instance.AddCoins(500, true);
        m_game.Step(2);
        Assert.That((before, price.Colour), Is.EqualTo((UpgradeButton.TOO_DEAR, UpgradeButton.INK)));
    }

    [Test]
    public void WhoIsShortOfCoinsIsSentToTheShop()
    {
        Open(39);
        KVOAdsHandler.Instance.AddNetwork(new AdvertTests.Network());    // else the shop sells nothing
        m_game.Click("UpgradeButton");
        m_game.StepUntil(() => m_game.Sees("COINS_LIMIT_DES2"));
        m_game.Click("SecondaryButton");
        m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIShopPage)));
        Assert.That((Coins, LevelOf("SkillNodeButton0")), Is.EqualTo((39, 0)));
    }

    [Test]
    public void AStrongerMoveIsCelebratedAndShown()
    {
        Open(60);
        m_game.Click("UpgradeButton");
        m_game.StepUntil(() => m_game.Sees("MENU_STRONGER"));
        m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIComboPreviewPage)));
        UIComboPreviewVUZ stage = UIComboPreviewVUZ.I!;
        m_game.StepUntil(() => stage.m_enemy.IsInvisible());
        Assert.That((stage.GetComboCurrent(), stage.GetComboLevelCurrent()), Is.EqualTo((ComboEnum.COMBO_H_HE_F, 1)));
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Sees("MENU_MOVES"));
        m_game.Step(30);
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Sees("MENU_PLAY"));
    }

    /// <summary>First the cheer, then the stage; the mission that this has finished pays when he is back on the map.</summary>
    [Test]
    public void AMissionWaitsForTheCheers()
    {
        m_game = HeadlessGame.Open("Stage001Scene", store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            store.AddCoins(60, false);
            store.GetMissionData().m_desc[0] = new MissionDesc(Mission.TYPE.UPGRADE_ANY_COMBO) { VALUE = 1f, STAR = 1 };
        });
        MapHandler.NEW_UNLOCK = false;
        UIHandler.I!.GotoMenu(typeof(UIUpgradePage));
        m_game.Click("UpgradeButton");
        m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIComboPreviewPage)));
        m_game.Step(60);
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIUpgradePage)));
        m_game.Step(60);
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(MissionBar)));
    }

    /// <summary>The cheer must not close the page to which the player has gone back.</summary>
    [Test]
    public void WhoDoesNotWaitForTheCheersEndIsBackAtHisMoves()
    {
        Open(60);
        m_game.Click("UpgradeButton");
        m_game.StepUntil(() => m_game.Sees("MENU_STRONGER"));
        m_game.Step(60);
        m_game.Press(Key.Escape);
        m_game.Step(60);
        Assert.That(UIHandler.I!.IsCurrMenu(typeof(UIUpgradePage)));
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Sees("MENU_PLAY"));
    }

    [Test]
    public void ItOpensAsHeLeftIt()
    {
        Open(1000);
        m_game.Click("SkillsButton");
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Sees("MENU_PLAY"));
        m_game.Click("PlayerUpgradeButton");
        Assert.That(UIHandler.I!.GetMenu<UIUpgradePage>()!.m_tab, Is.EqualTo(UIUpgradePage.TAB.Skill));
    }

    /// <summary>Leaving in the middle of a weapon's celebration must not close the shop for good.</summary>
    [Test]
    public void ACelebrationThatIsCutShortLeavesNothingBehind()
    {
        Open(1000);
        m_game.Click("WeaponsButton");
        m_game.Click("UpgradeButton");
        m_game.Step(30);
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Sees("MENU_PLAY"));
        m_game.Click("PlayerUpgradeButton");
        m_game.Step(40);
        m_game.Click("WeaponsButton");
        m_game.Step(5);
        Assert.That(m_game.World.Find("GunNodeButton0")!.Get<Group>()!.Alpha, Is.EqualTo(1f));
        m_game.Click("UpgradeButton");
        m_game.Step(5);
        Assert.That(LevelOf("GunNodeButton0"), Is.EqualTo(2));
    }

    [Test]
    public void LaterLevelsCanBeLookedAtButNotBought()
    {
        Open(1000);
        m_game.Click("NextLevelButton");
        m_game.Step(2);
        Assert.That(m_game.Sees("Damage 8 <color=#00ff00ff>+8</color>"));
        Assert.That((m_game.Shows("UpgradeButton"), m_game.Shows("NextLevelButton")), Is.EqualTo((false, false)));
        m_game.Click("PreLevelButton");
        m_game.Step(2);
        Assert.That(m_game.Shows("UpgradeButton"));
        m_game.Click("UpgradeButton");
        m_game.StepUntil(() => m_game.Sees("MENU_STRONGER"));
        m_game.Step(30);
        m_game.Press(Key.Escape);
        m_game.Step(60);
        m_game.Click("PreLevelButton");
        m_game.Step(2);
        Assert.That((m_game.Sees("[Damage 12]"), m_game.Shows("UpgradeButton")), Is.EqualTo((true, true)), "who looks back can still buy the next one");
    }

    /// <summary>The words on the gold button never touch its price or its edge, whatever is chosen.</summary>
    [Test]
    public void ThePriceHasRoomBesideTheWord()
    {
        Open(0);
        UIUpgradePage page = UIHandler.I!.GetMenu<UIUpgradePage>()!;
        UpgradeButton button = page.m_upgradeButton;
        foreach (string id in (string[])["MENU_C_UPGRADE", "MENU_UNLOCK"])
        {
            button.SetUpgradeText(id);
            button.SetPrice(12500);
            m_game.Step();
            float word = button.m_upgradeText!.Measured.X, price = button.m_priceText.Measured.X;
            float gap = button.m_priceText.Object.Position.X - price / 2f - (button.m_upgradeText.Object.Position.X + word / 2f);
            Assert.That(gap, Is.GreaterThan(10f));
            Assert.That(word + price + gap, Is.LessThan(390f));
        }
    }

    private void Open(uint coins)
    {
        m_game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.AsKnown(store);
            store.GetPlayerData().m_uCoins = coins;
        });
        m_game.Click("PlayerUpgradeButton");
        m_game.Step(40);
    }

    private void Open(int coins) => Open((uint)coins);

    private static int LevelOf(string node)
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        int index = node[^1] - '0';
        return node[0] switch { 'S' => store.GetComboLevel(index), 'G' => store.GetWeaponLevel(index), _ => store.GetSkillLevel(index) };
    }
}
