namespace Halvanes;

/// <summary>The numbers of the whole game. They stand in content/tuning.</summary>
public sealed partial class GameCfg : Component
{
    public TrapCfg m_trapCfg = new();
    public SkillSettings[] m_skillSettings = [];     // by PlayerManager.Skill: seconds
    public SkillSettings[] m_weaponSettings = [];    // by PlayerManager.Weapon: shots
    public SkillSettings[] m_attackSettings = [new(), new(), new(), new(), new()];    // by PlayerManager.AttackPart; nobody reads them yet
    public SkillSettings[] ComboSettings = [];       // by ComboEnum: damage
    public GunDesc[] m_gunDescs = [];
    public ShopItemDesc m_shopCfgs = null!;

    public float TIME_FOR_ACTIVATE_SKILL = 0.5f;      // seconds of holding until the power attack is ready
    public float TIME_WAITTING_POWER_SKILL = 0.15f;   // seconds within it
    public int HEALTH = 30;                           // of a heart

    /// <summary>Null before the game has started.</summary>
    public static GameCfg? I { get => Only<GameCfg>.One; private set => Only<GameCfg>.One = value; }

    public SkillSettings SkillSettings(int index) => m_skillSettings[index];
    public SkillSettings WeaponSettings(int index) => m_weaponSettings[index];
    public SkillSettings AttackSettings(int index) => m_attackSettings[index];

    /// <param name="name">Of its bullet.</param>
    public GunDesc? GetGunByName(string name)
    {
        foreach (GunDesc gun in m_gunDescs)
        {
            if (gun.m_bulletName == name) return gun;
        }
        return null;
    }

    protected override void OnCreated()
    {
        if (I is { } first && first != this)
        {
            World.Destroy(Object);
            return;
        }
        I = this;
        Object.Keep();
        m_shopCfgs = Object.Get<ShopItemDesc>()!;
        m_skillSettings = Settings<PlayerManager.Skill>((int)PlayerManager.Skill.Count);
        m_weaponSettings = Settings<PlayerManager.Weapon>((int)PlayerManager.Weapon.Count);
        ComboSettings = Settings<ComboEnum>((int)ComboEnum.COUNT);
        m_gunDescs = [.. World.Content.Records<GunDesc>()];
    }

    /// <summary>Each record is named after what it is for.</summary>
    private SkillSettings[] Settings<T>(int count) where T : struct, Enum
    {
        SkillSettings[] settings = new SkillSettings[count];
        for (int i = 0; i < count; i++)
        {
            string name = Enum.GetName((T)(object)i)!;
            if (World.Content.Record<SkillSettings>(name) is { } known) settings[i] = known;
            else
            {
                World.Report($"content/tuning has no SkillSettings \"{name}\"");
                settings[i] = new SkillSettings { Name = name };
            }
        }
        return settings;
    }
}
