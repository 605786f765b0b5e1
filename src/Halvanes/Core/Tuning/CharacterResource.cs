namespace Halvanes;

/// <summary>A hero's hats and face.</summary>
public sealed class CharacterResource : Component
{
    private static readonly PerWorld<HatItemCfg> s_currHat = new(() => new HatItemCfg());

    public HatItemCfg m_default = new();
    public Sprite? m_avata;
    public HatItemCfg[] m_hatCfgs = [];
    public Vector3 m_uiHatScale = Vector3.One;
    public Vector2 m_uiHatOffset;

    /// <summary>The hat that is worn: all bonuses come from it.</summary>
    public static HatItemCfg CurrHat { get => s_currHat.Value; set => s_currHat.Value = value; }

    public Sprite? GetHatIcon(int index) => IsHat(index) ? m_hatCfgs[index].m_icon : null;
    public HatItemCfg GetHat(int index) => IsHat(index) ? m_hatCfgs[index] : m_default;

    private bool IsHat(int index) => index >= 0 && index < m_hatCfgs.Length;
}
