namespace Halvanes;

/// <summary>A level's run: owns its enemies, bullets, pickups and traps, and settles every hit.</summary>
public partial class Level : Component
{
    private static readonly PerWorld<Level?> s_i = new();
    private static readonly PerWorld<int> s_maxRevive = new(() => 3);

    public bool m_paused, m_meetBoss, m_freeVideoreviveUsed;
    public LevelStats m_stats = new();
    public UIHud m_hud = null!;
    public ShootHandler m_shootHandler = null!;
    public EffectHandler m_effectHandler = null!;
    public PlatformHandler m_platform = null!;
    public CategoryPool m_pickupPools = null!;
    public List<Trap> m_activeTraps = [], m_destroyableTraps = [];
    public List<Pickup> m_activeListItem = [];
    public string m_musicCurrent = "";

    public static Level? I { get => s_i.Value; private set => s_i.Value = value; }
    public static int MAX_REVIVE { get => s_maxRevive.Value; set => s_maxRevive.Value = value; }

    public TutorialSpeechHandler? SecretAreaTutorial { get; set; }

    public void SetupUI() { }
    public void UpdateHud(bool reset) { }
    public void EnableHud(bool b) { }
    public void ShowTutorialGoGo() { }
    public bool IsCanCombo() => true;
    public void ActiveSkill(PlayerManager.Skill s) { }
    public void ActiveWeapon(PlayerManager.Weapon w, bool reset) { }
    public void OnSkillDeactived(PlayerManager.Skill s) { }
    public void OnWeaponDeactived(PlayerManager.Weapon w) { }
    public bool GetBattleWithBoss() => false;
    public void SetMeetBoss(bool met) { }
    public void SetWinBoss(bool won) { }
    public void Pause() { }
    public void Resume() { }
    public void ClearPlayer() { }
    public void OnVideoShow() { }
    public void OnVideoShown() { }
    public bool IsFinshed() => false;
    public void Outro() { }
    public void Finished(bool auto) { }
    public void SaveData() { }
    public void ShowPanelWin() { }
    public void Lose() { }
    public void GameOver() { }
    public bool CanRevive() => false;
    public void Revive(bool free, bool video) { }
    /// <param name="after">Seconds until the hero stands again.</param>
    public void Revive(bool free, float after) { }
    public int GetReviveCount() => 0;
    public bool IsEnterSecretArea() => false;
    public void OnEnterSecretArea() { }
    public void OnExitSecretArea() { }
    public void OnMarkerEndActived(int index) { }
    public void OnEnemyDeath(Enemy e, bool byBullet) { }
    public void OnEnemyDestroy(Enemy e) { }
    public void OnBossDeath(BossEntity boss) { }
    public void SpawnEnemySudden(Enemy e) { }
    public TiledInfo? GetJumpTiled(TiledInfo? currGround, TiledInfo? toGround) => null;
    public Pickup? AddPickup(Pickup.TYPE type, Vector3 spawnPos) => null;
    public void AddPickupCoins(int coins, Vector3 spawnPos) { }
    public void AddPickupCoinsByBox(int coins, Vector3 spawnPos) { }
    public void EatPickup(Pickup.TYPE type) { }
    public void OnBoxBreak(Pickup b) { }
}
