namespace Halvanes;

/// <summary>Weapons as boxes, bullets and missions number them. <see cref="PlayerManager.Weapon"/> has an order of its own.</summary>
public enum WeaponType
{
    MachineGun = 0,
    Axe = 1,
    Disc = 2,
    Rocket = 3,
    MatrixBomb = 4,
    Count = 5,
    Invalid = -1,
}
