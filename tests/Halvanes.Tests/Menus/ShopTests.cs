using System.Linq;

namespace Halvanes.Tests;

/// <summary>Where coins and keys come from when they run out.</summary>
public class ShopTests
{
    private HeadlessGame m_game = null!;

    private static UserStorageHandler Store => UserStorageHandler.Instance;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void AKeyCanBeBoughtAndOpensTheLevelCard()
    {
        OpenWithoutKeys(coins: 25);
        Assert.That(m_game.Shows("WatchAdsButton"), Is.False, "nobody shows films yet");
        m_game.Click("BuyStaminaButton");
        m_game.StepUntil(() => m_game.Sees("LOC_1_1_DESC"));
        Assert.That((Store.GetCoins(), Store.GetKeyData().m_uKeys), Is.EqualTo((23, 1u)));
        m_game.Step(40);
        m_game.Press(Key.Escape);
        m_game.Step(60);
        Assert.That((m_game.Sees("LOC_1_1_DESC"), m_game.Sees("MENU_KEYS_TITLE"), m_game.Shows("HomeButton")), Is.EqualTo((false, false, true)), "the way back leads to the map");
    }

    /// <summary>But not a shop that sells nothing.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void WithoutCoinsTheShopIsOfferedAndNothingIsTaken(bool films)
    {
        OpenWithoutKeys(coins: 1, films ? new AdvertTests.Network() : null);
        m_game.Click("BuyStaminaButton");
        m_game.StepUntil(() => m_game.Sees(films ? "COINS_LIMIT_DES2" : "COINS_LIMIT_DES"));
        m_game.Click("SecondaryButton");
        if (films) m_game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIShopPage)));
        Assert.That((Store.GetCoins(), Store.GetKeyData().m_uKeys), Is.EqualTo((1, 0u)));
        m_game.Step(40);
        if (films) m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Sees("MENU_KEYS_TITLE"));
        m_game.Step(40);
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.Shows("HomeButton"));
    }

    [Test]
    public void EveryThirdFilmGrowsAKey()
    {
        AdvertTests.Network films = new() { Starts = true };
        OpenWithoutKeys(coins: 0, films);
        foreach (string left in (string[])["3", "2", "1"])
        {
            Assert.That(m_game.World.Find("AdsRemaining")!.Get<Label>()!.Text, Is.EqualTo(left));
            m_game.Click("WatchAdsButton");
            films.End(true);
            m_game.Step(2);
        }
        Assert.That(Store.GetKeyData().m_uKeys, Is.EqualTo(1));
    }

    [TestCase(true, 30), TestCase(false, 0)]
    public void AWholeFilmIsWorthCoins(bool watched, int coins)
    {
        AdvertTests.Network films = new() { Starts = true };
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.IsOnline = true;
        KVOAdsHandler.Instance.AddNetwork(films);
        m_game.Click("ShopButton");
        m_game.Step(40);
        m_game.Click("ShopItemButtonAds");
        films.End(watched);
        m_game.Step(10);
        Assert.That((Store.GetCoins(), m_game.Heard("event:/ui/UI_BuySuccess")), Is.EqualTo((coins, watched)));
    }

    /// <summary>At home the coins come with a word.</summary>
    [Test]
    public void AFilmAtHomePaysAndSaysSo()
    {
        AdvertTests.Network films = new() { Starts = true };
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.IsOnline = true;
        KVOAdsHandler.Instance.AddNetwork(films);
        m_game.Step(120);
        m_game.Click("ShopItemButton1");
        films.End(true);
        m_game.StepUntil(() => m_game.Sees(theLocalizer.Format("MENU_CONGRATULATION_REWARD_ADS_CONTENT", 30)));
        Assert.That(Store.GetCoins(), Is.EqualTo(30));
    }

    /// <summary>He was short of coins and has fetched them: what waits below the shop isn't too dear any more.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void BehindTheShopThePriceCanBePaid(bool wheel)
    {
        AdvertTests.Network films = new() { Starts = true };
        void Save(UserStorageHandler store)
        {
            MapTests.AsKnown(store);
            store.GetPlayerData().m_uCoins = wheel ? 190u : 20u;
        }
        m_game = wheel ? HeadlessGame.Open("LuckySpin", Save) : HeadlessGame.OpenRoom("", Save);
        m_game.IsOnline = true;
        KVOAdsHandler.Instance.AddNetwork(films);
        if (!wheel) Player.I!.TakeDamage(1000, default, PlayerSkel.DamageType.Normal, false, true);
        m_game.Step(120);
        if (wheel) m_game.Click("StopButton");
        m_game.Step(60);
        m_game.Click(wheel ? "ButtonGetTurnByCoin" : "ReviveItem");
        m_game.Click("SecondaryButton");
        m_game.Click("ShopItemButtonAds");
        films.End(true);
        m_game.Step(40);
        m_game.Press(Key.Escape);
        m_game.Step(40);
        Label price = wheel ? m_game.Find<UIGetMoreTurn>()!.m_priceText : m_game.Find<UIRevivePage>()!.m_reviveItem.m_priceText!;
        Assert.That((Store.GetCoins(), price.Colour), Is.EqualTo((wheel ? 220 : 50, UpgradeButton.INK)));
    }

    private void OpenWithoutKeys(uint coins, KVOAdsEntity? films = null)
    {
        m_game = HeadlessGame.Open("Stage001Scene", store =>
        {
            MapTests.AsKnown(store);
            store.GetPlayerData().m_uCoins = coins;
            store.GetKeyData().RemoveKeys(GameDef.MAX_KEYS);
        });
        m_game.IsOnline = true;
        if (films is not null) KVOAdsHandler.Instance.AddNetwork(films);
        m_game.Step(40);
        m_game.Click("KeyRow");
        m_game.Step(40);
    }

    /// <summary>The hero is still on his way to what he has just opened.</summary>
    [TestCase(2)]
    [TestCase(45)]
    public void ABoughtKeyOpensTheLevelOnItsCard(int steps)
    {
        m_game = HeadlessGame.Open("Stage001Scene", store =>
        {
            MapTests.Win(store, [.. Enumerable.Range(0, 8).Select(static level => new LevelInfo(0, 0, level))]);
            store.GetPlayerData().m_uCoins = 50;
            store.RemoveKeys(5, true);
        });
        m_game.Step(steps);
        m_game.Click("KeyRow");
        m_game.Click("BuyStaminaButton");
        m_game.StepUntil(() => m_game.Sees("LOC_2_1_DESC"));
        m_game.Press(Key.Enter);    // that was for the map
        m_game.Step(60);
        Assert.That(UserStorageHandler.Instance.HaveEnoughKeys(1), Is.True);
        m_game.Press(Key.Enter);
        m_game.StepUntil(() => Level.I is not null, 30f);
        Assert.That((m_game.World.Scenes.Active, Level.I!.m_LevelPlatform.Object.Name), Is.EqualTo(("IngameScene", "2-1")));
    }
}
