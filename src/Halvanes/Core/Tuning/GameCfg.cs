namespace Halvanes;

/// <summary>The numbers of the whole game. They stand in content/tuning.</summary>
public sealed partial class GameCfg : Component
{
    private static readonly PerWorld<GameCfg?> instance = new();

    public TrapCfg m_trapCfg = new();
    public SkillSettings[] m_skillSettings = [];     // by PlayerManager.Skill
    public SkillSettings[] m_weaponSettings = [];    // by PlayerManager.Weapon
    public SkillSettings[] m_attackSettings = [];    // by PlayerManager.AttackPart
    public SkillSettings[] ComboSettings = [];       // by ComboEnum
    public GunDesc[] m_gunDescs = [];
    public ShopItemDesc m_shopCfgs = null!;

    public float TIME_FOR_ACTIVATE_SKILL = 0.5f;      // seconds of holding until the power attack is ready
    public float TIME_WAITTING_POWER_SKILL = 0.15f;   // seconds within it
    public int HEALTH = 30;                           // of a heart

    /// <summary>Null before the game has started.</summary>
    public static GameCfg? I { get => instance.Value; private set => instance.Value = value; }

    public SkillSettings SkillSettings(int index) => m_skillSettings[index];
    public SkillSettings WeaponSettings(int index) => m_weaponSettings[index];
    public SkillSettings AttackSettings(int index) => m_attackSettings[index];

    /// <param name="name">Of its bullet.</param>
    public GunDesc? GetGunByName(string name) => Array.Find(m_gunDescs, gun => gun.m_bulletName == name);

    /// <summary>Some combo can be raised now.</summary>
    public static bool CanUpgradePlayer() => FindUpgrade((int)ComboEnum.COUNT) >= 0;

    public static bool CanUpgradeCombo(int comboIndex)
    {
        int level = UserStorageHandler.Instance.GetComboLevel(comboIndex);
        SkillSettings combo = I!.ComboSettings[comboIndex];
        return !combo.IsMaxLevel(level) && combo.GetPrice(level + 1) <= UserStorageHandler.Instance.GetCoins();
    }

    private static int FindUpgrade(int below)
    {
        for (int i = 0; i < below; i++)
        {
            if (CanUpgradeCombo(i)) return i;
        }
        return -1;
    }
}
