namespace Halvanes;

/// <summary>A box that always holds the same weapon.</summary>
public class WeaponInitOnce : Component
{
    public WeaponType m_weaponType;

    public Pickup.TYPE GetWeaponType() => ToPickup(m_weaponType, Pickup.TYPE.Pickaxe);

    /// <param name="other">For all that is no weapon.</param>
    public static Pickup.TYPE ToPickup(WeaponType type, Pickup.TYPE other) => type switch
    {
        WeaponType.MachineGun => Pickup.TYPE.MachineGun,
        WeaponType.Axe => Pickup.TYPE.Pickaxe,
        WeaponType.Disc => Pickup.TYPE.Disc,
        WeaponType.Rocket => Pickup.TYPE.Rocket,
        WeaponType.MatrixBomb => Pickup.TYPE.MatrixBomb,
        _ => other,
    };
}
