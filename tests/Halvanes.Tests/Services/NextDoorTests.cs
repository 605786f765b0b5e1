using System.IO;

namespace Halvanes.Tests;

/// <summary>Other games of the house, and coupons in a run.</summary>
public class NextDoorTests
{
    /// <summary>Two games that don't exist: the game itself advertises nobody.</summary>
    private static readonly string NEXT_DOOR = Path.Combine(System.AppContext.BaseDirectory, "Services", "NextDoor");

    [Test]
    public void NobodyAdvertises()
    {
        using OwnService service = new();
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Service = service.Address;
        OwnService.WaitFor(game, () => CrossPromotionHandler.Instance.m_finished && AdsPromotionVideoPlay.Instance is { m_dataReady: true });
        game.Step(120);
        Assert.That((CrossPromotionHandler.Instance.IsAvailable(), AdsPromotionVideoPlay.Instance!.GetVideo()), Is.EqualTo((false, (AdsGame?)null)));
    }

    [Test]
    public void TheDoorOpensOnceARunAndTheMonitorsShowWhatIsBehind()
    {
        using OwnService service = new(NEXT_DOOR);
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Service = service.Address;
        OwnService.WaitFor(game, () => CrossPromotionHandler.Instance.m_finished && game.Shows("AdsVideo0") && game.Shows("AdsVideo1"));
        game.Step(60);
        Assert.That(game.Shows("DownloadButton"), Is.False, "he was home already");
        game.Click("Holder");
        Assert.That(game.Opened?.PathAndQuery, Does.StartWith("/store?id=sample."));
        game.World.Scenes.Load("HomeScene");
        game.StepUntil(() => game.Shows("DownloadButton"));
        game.Step(60);
        game.Press(Key.Escape);
        game.Step(60);
        OwnService.WaitFor(game, () => game.Shows("AdsVideo0") && game.Shows("AdsVideo1"));
        game.Step(40);
        game.World.Scenes.Load("HomeScene");
        game.Step(60);
        Assert.That(game.Shows("DownloadButton"), Is.False);
    }

    [TestCase("a\n{\nGAME halvanes x\nGAME queue y\nGAME dust z\nGAME half\n}", 4, "queue", 5)]
    [TestCase("a\n{\nGAME queue y\nGAME dust z\nFEAUTRE queue\nFEAUTRE dust\n}", 4, "dust", 4)]
    [TestCase("a\n{\nGAME halvanes x\n}", 0, null, 0)]
    [TestCase("nonsense", 0, null, 0)]
    public void TheListChoosesOrTheyTakeTurns(string list, int counter, string? chosen, int after)
    {
        string documents = Directory.CreateTempSubdirectory("halvanes-documents").FullName;
        foreach (string picture in (string[])["queue", "dust"]) File.Copy(Path.Combine(NEXT_DOOR, $"{picture}.png"), Path.Combine(documents, $"{picture}.png"));
        File.WriteAllText(Path.Combine(documents, "kvo_droid_list"), list);
        using OwnService service = new(documents);
        using HeadlessGame game = new();
        game.World.Prefs.Set(CrossPromotionHandler.CP_NEXT_GAME, counter);
        game.Service = service.Address;
        OwnService.WaitFor(game, () => CrossPromotionHandler.Instance.m_finished);
        Assert.That((CrossPromotionHandler.Instance.m_feautureGame?.appName, game.World.Prefs.Int(CrossPromotionHandler.CP_NEXT_GAME)), Is.EqualTo((chosen, after)));
        Directory.Delete(documents, true);
    }

    [Test]
    public void ACouponIsPrintedWhileTheRunWaits()
    {
        using OwnService service = new();
        using HeadlessGame game = HeadlessGame.OpenRoom("");
        game.Service = service.Address;
        game.World.Prefs.Set(ServiceSettings.COUPON_KEY, File.ReadAllText(Path.Combine(service.Folder, "coupon.key")));
        bool isNew = false;
        TovraManager.Instance.OnSigninEvent += (_, _) => isNew = true;
        TovraManager.Instance.SigninUser("Vuz", "a@bc.de", "x");
        OwnService.WaitFor(game, () => isNew);
        TovraManager.Instance.LoginUser("a@bc.de", "x");
        OwnService.WaitFor(game, () => TovraManager.Instance.IsLogin);
        Level.I!.CollectTovraReward();
        OwnService.WaitFor(game, () => game.Shows("CloseCouponButton"));
        game.Step(40);
        Assert.That((Level.I.m_paused, game.Sees("TOVRA_COUPON_NOT_VALID")), Is.EqualTo((true, false)));
        game.Click("CloseCouponButton");
        game.Step(60);
        Assert.That(Level.I.m_paused, Is.False);
    }
}
