namespace Halvanes.Tests;

public sealed class TimerTests
{
    private static KeySaveData Keys => UserStorageHandler.Instance.GetKeyData();

    /// <param name="away">Minutes since the last key was spent.</param>
    [TestCase(2u, 40, 4u, 5, true)]
    [TestCase(4u, 50, 5u, 10, true)]
    [TestCase(2u, 14.5, 2u, 0.5, false)]
    [TestCase(0u, 100000, 5u, 5, true)]
    public void KeysGrowBackWhileThePlayerIsAway(uint keys, double away, uint then, double rest, bool grown)
    {
        using HeadlessGame game = new();
        Keys.RemoveKeys(5 - keys);
        game.Now += TimeSpan.FromMinutes(away);
        Assert.That(Keys.UpdateTimer(out TimeSpan remaining), Is.EqualTo(grown));
        Assert.That((Keys.m_uKeys, remaining.TotalMinutes), Is.EqualTo((then, rest)));
        Assert.That(Keys.UpdateTimer(out _), Is.False);
    }

    [Test]
    public void ThreeVideosGiveAKey()
    {
        using HeadlessGame game = new();
        Keys.RemoveKeys(9);
        Assert.That((Keys.CanPlay(-1), Keys.CanPlay(0), Keys.CanPlay(1)), Is.EqualTo((true, true, false)));
        for (int i = 0; i < 3; i++) Keys.AddVideoWatch();
        Assert.That((Keys.m_uKeys, Keys.m_videoAdsCount), Is.EqualTo((1u, 0u)));
    }

    [Test]
    public void TheDailyRewardIsFreeOnceThenWaitsADay()
    {
        using HeadlessGame game = new();
        DailyRewardSaveData daily = UserStorageHandler.Instance.GetDailyRewardData();
        Assert.That(daily.IsReady(), Is.True);
        daily.ResetTimer(true);
        game.Now += TimeSpan.FromHours(23);
        Assert.That(daily.UpdateTimer(out TimeSpan rest), Is.False);
        Assert.That(rest, Is.EqualTo(TimeSpan.FromHours(1)));
        game.Now += rest;
        Assert.That(daily.UpdateTimer(out _), Is.True);
    }

    /// <summary>A clock set back or forth gives nothing any more once the server's time is known.</summary>
    [Test]
    public void TheServersTimeHoldsWhateverTheMachineSays()
    {
        using HeadlessGame game = new();
        game.Step(2);
        Keys.RemoveKeys(3);
        DateTime real = game.Now.AddHours(-6);
        TimerHandler.Instance.OnGetTimeResult(real);
        game.Now += TimeSpan.FromMinutes(10);
        Assert.That(TimerHandler.GetCurrTime(), Is.EqualTo(real.AddMinutes(10).ToLocalTime()));
        Assert.That(Keys.UpdateTimer(out TimeSpan rest), Is.False);
        Assert.That(rest.TotalMinutes, Is.EqualTo(15), "the wait on the machine's time is dropped");
        TimerHandler.Instance.OnPlayFabError("gone");
        Assert.That((TimerHandler.GetCurrTime(), TimerHandler.IsUsingLocalTime()), Is.EqualTo((TimerHandler.DeviceTime, true)), "it has stopped answering");
    }

    [Test]
    public void AClockThatWasYearsAheadCostsNoYears()
    {
        using HeadlessGame game = new();
        DailyRewardSaveData daily = UserStorageHandler.Instance.GetDailyRewardData();
        game.Now += TimeSpan.FromDays(1000);
        Keys.RemoveKeys(1);
        daily.ResetTimer(true);
        game.Now -= TimeSpan.FromDays(1000);
        Keys.UpdateTimer(out TimeSpan key);
        daily.UpdateTimer(out TimeSpan reward);
        Assert.That((key, reward), Is.EqualTo((TimerHandler.m_timePerKey, TimerHandler.m_timePerReward)));
    }

    [Test]
    public void SlowMotionEndsByItselfAfterTwoSeconds()
    {
        using HeadlessGame game = new();
        TimerHandler.Instance.DoSlowMotion();
        Assert.That(game.World.Clock.Scale, Is.EqualTo(0.035f));
        Assert.That(game.StepUntil(() => game.World.Clock.Scale >= 1f), Is.EqualTo(1.93f).Within(0.05f));
    }
}
