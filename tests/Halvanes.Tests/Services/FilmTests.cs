using System.IO;
using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The house's own films, from its own service.</summary>
public class FilmTests
{
    private const int WHOLE = 300;    // steps

    private OwnService m_service = null!;
    private HeadlessGame m_game = null!;

    [SetUp]
    public void SetUp()
    {
        m_service = new OwnService();
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.Service = m_service.Address;
        OwnService.WaitFor(m_game, KVOAdsHandler.Instance.IsRewardBasedVideoLoaded);
    }

    [TearDown]
    public void TearDown()
    {
        m_game.Dispose();
        m_service.Dispose();
    }

    [Test]
    public void WatchedToTheEndItPaysAndElseNot()
    {
        m_game.Click("ShopButton");
        m_game.Step(40);
        Assert.That(m_game.Sees("MENU_SOLD_OUT"), Is.False);
        foreach ((int steps, int coins) in ((int, int)[])[(WHOLE - 20, 0), (WHOLE + 20, 30)])
        {
            OwnService.WaitFor(m_game, KVOAdsHandler.Instance.IsRewardBasedVideoLoaded);
            m_game.Click("ShopItemButtonAds");
            m_game.Step(steps);
            m_game.Click("CloseButton");
            m_game.Step(10);
            Assert.That((UserStorageHandler.Instance.GetCoins(), m_game.Sees("FILM_TITLE")), Is.EqualTo((coins, false)));
        }
    }

    /// <summary>Both clicks reach the game in one step, and another network has a film as well.</summary>
    [TestCase("PlayFreeButton")]
    [TestCase("MoreCoinButton")]
    public void WhatIsPressedWhileAFilmBeginsDoesNothing(string second)
    {
        m_game.Dispose();
        m_game = HeadlessGame.Open("Stage001Scene", static store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0));
            MapHandler.NEW_UNLOCK = false;
            store.AddCoins(1000, false);
            store.SaveCheckPoint(0, 0, 1, 1);
        });
        m_game.Service = m_service.Address;
        OwnService.WaitFor(m_game, static () => KVOAdsHandler.Instance.m_adsList.TrueForAll(static network => network.IsRewardedVideoLoaded()));
        m_game.Click("Location1-2");
        m_game.Step(60);
        Vector2[] places = [.. ((string[])["PlayFreeButton", second]).Select(button => m_game.Buttons().Find(place => m_game.Under(place)?.Name == button))];
        foreach (Vector2 place in places)
        {
            m_game.Point(place, true);
            m_game.Point(place, false);
        }
        m_game.Step(WHOLE + 20);
        m_game.Click("CloseButton");
        m_game.Step(10);
        Assert.That((UserStorageHandler.Instance.GetCoins(), UserStorageHandler.Instance.GetKeyData().m_uKeys), Is.EqualTo((1000, 4u)));
    }

    [Test]
    public void TheGameStandsStillAndQuietMeanwhile()
    {
        SoundManager.TurnOn(false);
        Assert.That(RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.REVIVE), Is.True);
        m_game.Step(2);
        double before = m_game.World.Clock.Now;
        m_game.Step(100);
        Assert.That((m_game.World.Clock.Now, m_game.World.Sounds.Muted), Is.EqualTo((before, true)));
        m_game.Press(Key.Escape);
        m_game.Step(10);
        Assert.That((m_game.World.Clock.Now > before, m_game.World.Sounds.Muted, SoundManager.ON), Is.EqualTo((true, false, false)), "the player's own switch stays");
    }

    [TestCase(true), TestCase(false)]
    public void AWholeFilmPutsTheHeroTogetherAgain(bool whole)
    {
        FallAndWatch();
        float foe = m_game.Find<GroundEnemy>()!.Object.Position.X;
        m_game.Step(whole ? WHOLE + 10 : 100);
        Assert.That(m_game.Find<GroundEnemy>()!.Object.Position.X, Is.EqualTo(foe), "nobody walks up meanwhile");
        m_game.Click("CloseButton");
        m_game.Step(60 * 6);
        Assert.That((Level.I!.IsFinshed(), m_game.Shows("WatchVideoButton")), Is.EqualTo((!whole, !whole)), "closed early, it can be tried again");
    }

    [TestCase(Key.Escape)]
    [TestCase(Key.Enter)]
    public void WhoHammersOnAKeyAtItsEndLosesNoLife(Key key)
    {
        FallAndWatch();
        m_game.Step(WHOLE + 10);
        m_game.Click("CloseButton");
        m_game.Press(key);
        m_game.StepUntil(static () => Level.I is { } level && !level.IsFinshed());
    }

    /// <summary>Without a film it would promise what it can't give.</summary>
    [Test]
    public void ATelevisionStandsOnlyWhereAFilmIsReady()
    {
        m_game.Dispose();
        m_game = HeadlessGame.OpenRoom("<TvCrate at='11.2,0'/> <ShortcutVirus at='30,0'/>");
        Level level = Level.I!;
        Assert.That((level.m_activeListBox.Count, level.m_stats.GetObjectSmashMax()), Is.EqualTo((0, 0)));
        m_game.Service = m_service.Address;
        OwnService.WaitFor(m_game, KVOAdsHandler.Instance.IsRewardBasedVideoLoaded);
        RootPlatform room = level.m_LevelPlatform.m_rootPlatforms[0];
        room.HidePlatform(true);
        room.SpawnPlatform();
        m_game.Step(120);
        Assert.That(level.m_activeListBox, Has.Count.EqualTo(1));
        m_game.Press(Key.Space);
        m_game.StepUntil(() => m_game.Sees("FILM_TITLE"));
        Assert.That((level.m_activeListBox.Count, level.m_stats.GetSmashedObject(), level.m_stats.GetObjectSmashMax()), Is.EqualTo((0, 1, 1)));
        m_game.Step(WHOLE + 20);
        m_game.Click("CloseButton");
        m_game.Step(60);
        Assert.That(5 * level.m_activeListItem.Count + level.m_stats.GetCoins(), Is.EqualTo(100), "in bags of five");
    }

    [Test]
    public void WhoWantsNoneIsOfferedNone()
    {
        m_game.Click("SettingsButton");
        m_game.Step(40);
        m_game.Click("FilmsButton");
        m_game.Press(Key.Escape);
        m_game.Step(40);
        m_game.Click("ShopButton");
        m_game.Step(40);
        Assert.That((m_game.Shows("ShopItemButtonAds"), RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.SHOP)), Is.EqualTo((false, false)));
    }

    /// <summary>Ours has neither; another service's document may want them.</summary>
    [Test]
    public void UnaskedFilmsAndBannersComeOnlyWhereTheDocumentSaysSo()
    {
        Assert.That((KVOAdsHandler.Instance.ShowInterstitial(true, true), KVOAdsHandler.Instance.ShowInterstitial(true)), Is.EqualTo((false, false)));
        string documents = Directory.CreateTempSubdirectory("halvanes-documents").FullName;
        Directory.CreateDirectory(Path.Combine(documents, "ads"));
        File.WriteAllText(Path.Combine(documents, "AdsConfig.json"), """
            { "PriorityInterstitial": ["nobody", "a"], "m_adsConfigs": [{ "m_adsName": "a", "m_banner": true, "m_insterstitial": true, "m_android_banner_id": "x", "m_android_interstitial_id": "x" }] }
            """);
        File.WriteAllText(Path.Combine(documents, "ads", "x.json"), """{ "banner": "Fresh nothing, daily", "films": [{ "clip": "Break" }] }""");
        using OwnService service = new(documents);
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Service = service.Address;
        KVOAdsHandler ads = KVOAdsHandler.Instance;
        OwnService.WaitFor(game, ads.IsInterstitialLoaded);
        ads.ShowBanner();
        OwnService.WaitFor(game, () => game.World.Find("FilmBanner") is { IsActive: true } banner && banner.GetBelow<Label>()!.Text == "Fresh nothing, daily");
        Assert.That(ads.HasNetwork, Is.False, "it has none that pay");
        Assert.That(Enumerable.Range(0, 5).Select(_ => ads.ShowInterstitial(true, false)), Is.EqualTo((bool[])[false, false, false, false, true]));
        game.Step(2);
        Assert.That((game.Sees("FILM_TITLE"), game.Sees("FILM_HINT")), Is.EqualTo((true, false)), "this one promises nothing");
        Directory.Delete(documents, true);
    }

    [TestCase("film-1", 150), TestCase("film-2", 262), TestCase("film-3", 190), TestCase("film-4", 120)]
    public void TheyTakeTurnsAndLookAsDrawn(string picture, int steps)
    {
        for (int film = 1; film <= picture[^1] - '0'; film++)
        {
            OwnService.WaitFor(m_game, KVOAdsHandler.Instance.IsRewardBasedVideoLoaded);
            if (film > 1) m_game.Press(Key.Escape);
            m_game.Step(3);
            OwnService.WaitFor(m_game, KVOAdsHandler.Instance.IsRewardBasedVideoLoaded);
            RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.REVIVE);
        }
        m_game.Step(steps);
        Assert.That(m_game.Picture().DifferenceTo(picture), Is.Null);
    }

    private void FallAndWatch()
    {
        m_game.Dispose();
        m_game = HeadlessGame.OpenRoom("<ShortcutVirus at='30,0'/>");
        m_game.Service = m_service.Address;
        OwnService.WaitFor(m_game, KVOAdsHandler.Instance.IsRewardBasedVideoLoaded);
        Level.I!.Lose();
        m_game.StepUntil(() => m_game.Shows("WatchVideoButton"));
        m_game.Step(60);
        m_game.Click("WatchVideoButton");
    }
}
