namespace Halvanes.Tests;

/// <summary>What brings a mission nearer.</summary>
public class MissionHookTests
{
    private HeadlessGame m_game = null!;

    [SetUp]
    public void SetUp() => m_game = new HeadlessGame();

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase(Mission.TYPE.COLLECT_X_COINS, 5f)]
    [TestCase(Mission.TYPE.COLLECT_X_COINS_SECRET_AREA, 2f)]
    [TestCase(Mission.TYPE.COLLECT_X_HELPER, 2f)]
    [TestCase(Mission.TYPE.COLLECT_HELPER_X_X_TIMES, 1f)]
    [TestCase(Mission.TYPE.SPEND_X_COINS, 7f)]
    [TestCase(Mission.TYPE.DEATH_BY_ENEMY_X_X_TIMES, 0f)]
    [TestCase(Mission.TYPE.INVALID, 0f)]
    [TestCase(Mission.TYPE.COUNT, 0f)]
    public void EachKindCountsItsOwn(Mission.TYPE type, float expected)
    {
        MissionDesc mission = Give(type, 100f);
        mission.ID_HELPER = SupportType.Shield;
        MissionHandler.I.OnCollectCoins(3, false);
        MissionHandler.I.OnCollectCoins(2, true);
        MissionHandler.I.OnCollectPickup(Pickup.TYPE.Shield);
        MissionHandler.I.OnCollectPickup(Pickup.TYPE.Live);
        MissionHandler.I.OnCollectPickup(Pickup.TYPE.Disc);
        MissionHandler.I.OnSpendCoins(7);
        Assert.That(mission.CurrentValue, Is.EqualTo(expected));
    }

    [Test]
    public void WhatMustBeDoneInOneRunBeginsAnewWithTheNext()
    {
        MissionDesc mission = Give(Mission.TYPE.DESTROY_X_BOXES, 3f);
        mission.ONE_GAME = true;
        Assert.That(MissionHandler.I.OnDestroyBox(2), Is.True);
        MissionHandler.I.OnGameStart();
        Assert.That(mission.CurrentValue, Is.Zero);
        MissionHandler.I.OnDestroyBox(3);
        MissionHandler.I.OnGameStart();
        Assert.That((mission.IsFinished, mission.CurrentValue), Is.EqualTo((true, 3f)), "what is finished stays");
        Assert.That(MissionHandler.I.OnDestroyBox(1), Is.False);
    }

    private static MissionDesc Give(Mission.TYPE type, float value)
    {
        MissionDesc mission = new(type) { VALUE = value };
        MissionHandler.I.GetMissionData().m_desc[1] = mission;
        return mission;
    }
}
