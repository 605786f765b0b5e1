namespace Halvanes;

/// <summary>Says how a box chooses its weapon.</summary>
public class WeaponControl : Component
{
    public WeaponInitType m_weaponInitType;
}
