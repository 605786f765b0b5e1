namespace Halvanes;

/// <summary>A weapon that may be in a box.</summary>
public class WeaponRandom : BoxChance
{
    public WeaponType m_weaponType;

    public override Pickup.TYPE Type => WeaponInitOnce.ToPickup(m_weaponType, Pickup.TYPE.Disc);
}
