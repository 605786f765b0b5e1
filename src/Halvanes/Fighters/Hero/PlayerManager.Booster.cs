namespace Halvanes;

// The booster that the player takes into a level.
public static partial class PlayerManager
{
    private const float FULL_HEALTH = 100f;

    /// <summary>Works as if its pickup had been eaten, and is taken off the stock.</summary>
    public static void ActivedBooster()
    {
        if (!HasBooster() || Player.I is not { } hero || Level.I is not { } level) return;
        switch (m_boosterActived)
        {
            case Booster.Miner: level.EatPickup(Pickup.TYPE.MinerHelper); break;
            case Booster.MatrixBomb: level.EatPickup(Pickup.TYPE.MatrixBomb); break;
            case Booster.Shield: level.EatPickup(Pickup.TYPE.Shield); break;
            case Booster.SlowTimer: level.EatPickup(Pickup.TYPE.StopTimer); break;
            case Booster.FullHealth: hero.AddHealth(FULL_HEALTH); break;
        }
        int booster = (int)m_boosterActived;
        m_boosterActived = Booster.Invalid;
        if (UserStorageHandler.Instance.GetPlayerData().m_boosters[booster] <= 0) return;
        UserStorageHandler.Instance.GetPlayerData().m_boosters[booster]--;
        UserStorageHandler.Instance.Save();
    }
}
