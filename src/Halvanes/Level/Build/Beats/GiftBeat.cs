namespace Halvanes;

/// <summary>A weapon, just before somebody worth shooting.</summary>
public sealed class GiftBeat : Beat
{
    private static readonly WeaponType[] BY_MAP = [WeaponType.MachineGun, WeaponType.Disc, WeaponType.Axe, WeaponType.Rocket, WeaponType.Disc, WeaponType.Rocket];

    public override void Build(Road road)
    {
        road.Floor(4f);
        road.Put("GiftCrate", 2f, 0f, ("weaponType", BY_MAP[Math.Clamp(road.Map, 0, BY_MAP.Length - 1)]));
    }
}
