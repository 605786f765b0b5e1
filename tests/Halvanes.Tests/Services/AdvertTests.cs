using System.IO;

namespace Halvanes.Tests;

public class AdvertTests
{
    private HeadlessGame m_game = null!;

    [SetUp]
    public void SetUp() => m_game = new HeadlessGame();

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void WithoutANetworkEveryAnswerIsNo()
    {
        bool? told = null;
        Assert.That(RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.SHOP, default, watched => told = watched), Is.False);
        Assert.That(KVOAdsHandler.Instance.ShowInterstitial(true, true), Is.False);
        m_game.Step(10);
        Assert.That((told, m_game.World.Sounds.Muted), Is.EqualTo(((bool?)null, false)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AVideoIsPaidOnceAndLeavesThePlayersSwitchesAlone(bool watched)
    {
        Network network = new() { Starts = true };
        KVOAdsHandler.Instance.AddNetwork(network);
        SoundManager.TurnOn(false);
        int told = 0;
        Assert.That(RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.REVIVE, default, result => told += result ? 1 : 100), Is.True);
        m_game.Step(5);
        Assert.That((told, m_game.World.Sounds.Muted), Is.EqualTo((0, true)));
        network.End(watched);
        m_game.Step(5);
        Assert.That((told, m_game.World.Sounds.Muted, SoundManager.ON), Is.EqualTo((watched ? 1 : 100, false, false)));
    }

    [Test]
    public void AVideoThatDoesNotStartMutesNothing()
    {
        KVOAdsHandler.Instance.AddNetwork(new Network());
        Assert.That(RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.REVIVE), Is.False);
        Assert.That(m_game.World.Sounds.Muted, Is.False);
    }

    /// <summary>Where the service wants that, and never for beginners. The run waits until he is back.</summary>
    [TestCase(3, false)]
    [TestCase(4, true)]
    public void AFilmAtACheckPointStopsTheRun(int won, bool stops)
    {
        m_game.Dispose();
        m_game = HeadlessGame.OpenRoom("<Post at=\"12,0\"/><ShortcutVirus at=\"35,0\"/>", store =>
        {
            for (int level = 0; level < won; level++) store.SetLevelFinised(new LevelInfo(0, 0, level));
        });
        KVOAdsHandler.Instance.AddNetwork(new Network { Interrupts = true });
        RUvIManager.SHOW_ADS_CHECK_POINT = 1;
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Player.I!.Object.Position.X > 12f);
        m_game.Release(Key.Right);
        Assert.That(Level.I!.m_paused, Is.False, "the post opens first");
        m_game.Step(240);
        Assert.That((Level.I!.m_paused, UIHandler.I!.IsMenuEnabled(typeof(UIPausePage))), Is.EqualTo((stops, stops)));
    }

    [Test]
    public void EventsStandInTheirFileALineEach()
    {
        HAnalytics.LogEvent("A", HAnalytics.GetParameter("whole", 2), HAnalytics.GetParameter("real", 2f), HAnalytics.GetParameter("text", "\"2\""));
        string[] lines = File.ReadAllLines(Path.Combine(m_game.DataFolder, "analytics.jsonl"));
        Assert.That(lines[^1], Does.EndWith("\"event\":\"A\",\"whole\":2,\"real\":2.0,\"text\":\"\\u00222\\u0022\"}"));
    }

    /// <summary>Films of a test's own, without a picture.</summary>
    internal sealed class Network : KVOAdsEntity
    {
        public bool Starts { get; init; }
        public bool Interrupts { get; init; }
        public override bool ServesVideos => true;

        public override bool IsInterstitialLoaded() => Interrupts;
        public override bool ShowInterstitial(bool bRequestNew) => Interrupts;

        public override bool IsRewardedVideoLoaded() => true;
        public override bool ShowRewardBasedVideo(bool bRequestNew) => Starts;

        /// <summary>The player closes it.</summary>
        public void End(bool watched) => m_OnVideoResult!(watched, true);
    }
}
