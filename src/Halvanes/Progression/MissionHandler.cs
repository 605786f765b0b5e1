namespace Halvanes;

/// <summary>Counts what the player does towards his missions.</summary>
public partial class MissionHandler
{
    private static readonly PerWorld<MissionHandler> s_i = new(() => new MissionHandler());
    private static readonly PerWorld<bool> s_haveMissionComplete = new();

    public static MissionHandler I => s_i.Value;

    /// <summary>A finished mission waits to be shown.</summary>
    public static bool HAVE_MISSION_COMPLETE { get => s_haveMissionComplete.Value; set => s_haveMissionComplete.Value = value; }

    // Each answers whether a mission has come nearer.
    public bool OnKillEnemy(Enemy? enemy, int times) => false;
    public bool OnDestroyBox(int boxes) => false;
    public bool OnRevive(int times) => false;
    public bool OnCollectCoins(int coins, bool secret) => false;
    public bool OnCollectPickup(Pickup.TYPE type) => false;
    public bool OnWinSecretArea(int times) => false;
    public bool OnSpendCoins(int coins) => false;
    public bool OnChangeCharacter(int times) => false;
    public bool OnWinBoss(BossEntity boss, bool deathByBoss) => false;

    public bool OnPlayerDeath(SceneObject? deathBy) => false;
    public void OnGameStart() { }
    public void OnGameEnd() { }
    public void OnMissionReset() { }
}
