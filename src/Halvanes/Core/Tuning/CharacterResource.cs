namespace Halvanes;

/// <summary>A hero's hats and face.</summary>
public sealed class CharacterResource : Component
{
    public const int OWN_COIN = 0;                // no hat: the half of a coin that came with the head

    private static readonly PerWorld<HatItemCfg> s_currHat = new(() => new HatItemCfg());

    public HatItemCfg m_default = new();
    public Sprite? m_avata;
    public Sprite? m_ownCoin;                     // in the row of hats; without one it is the picture of the first hat
    public HatItemCfg[] m_hatCfgs = [];
    public Vector3 m_uiHatScale = Vector3.One;    // of the hat on the face, in menus
    public Vector2 m_uiHatOffset;

    /// <summary>The hat that is worn: all bonuses come from it.</summary>
    public static HatItemCfg CurrHat { get => s_currHat.Value; set => s_currHat.Value = value; }

    public Sprite? GetHatIcon(int index) => index == OWN_COIN && m_ownCoin is { } own ? own : IsHat(index) ? m_hatCfgs[index].m_icon : null;
    public HatItemCfg GetHat(int index) => IsHat(index) ? m_hatCfgs[index] : m_default;

    /// <summary>What the hat does, in a line.</summary>
    public string GetDesc(int index)
    {
        HatItemCfg hat = GetHat(index);
        if (hat.m_baseDamagePercentage != 0f) return theLocalizer.Format("MENU_INCREASE_BASE_DAMAGE", hat.m_baseDamagePercentage);
        if (hat.m_coinChancePercentage != 0f) return theLocalizer.Format("MENU_INCREASE_COIN_DROP", hat.m_coinChancePercentage);
        if (hat.m_supportPercentage != 0f)
        {
            string icon = MissionDesc.GetHelperIcon(Player.GetSupportTypeFromSupport(hat.m_support));
            return theLocalizer.Format("MENU_INCREASE_AMMOR_SUPPORT", hat.m_supportPercentage, icon, PlayerManager.GetSkillName((int)hat.m_support));
        }
        if (hat.m_weaponPercentage != 0f)
        {
            string icon = MissionDesc.GetWeaponIcon(Player.GetWeaponTypeFromWeapon(hat.m_weapon));
            return theLocalizer.Format("MENU_INCREASE_AMMOR_WEAPON", hat.m_weaponPercentage, icon, PlayerManager.GetWeaponName(hat.m_weapon));
        }
        return theLocalizer.GetText("MENU_NO_INCREASE");
    }

    /// <summary>All heroes have the same hats, unless content gives one his own.</summary>
    protected override void OnCreated()
    {
        if (m_hatCfgs.Length == 0) m_hatCfgs = [.. World.Content.Records<HatItemCfg>()];
    }

    private bool IsHat(int index) => index >= 0 && index < m_hatCfgs.Length;
}
