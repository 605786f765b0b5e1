namespace Halvanes;

/// <summary>What an enemy died of: missions ask.</summary>
public class DeathBy
{
    public WeaponType Weapon = WeaponType.Invalid;
    public ComboEnum Combo = ComboEnum.INVALID;
    public bool MinerHelper, Trap, DontKnow = true;

    public void ResetMe() => Set(WeaponType.Invalid, ComboEnum.INVALID, false, false, true);
    public void DeathByTrap() => Set(WeaponType.Invalid, ComboEnum.INVALID, false, true, false);
    public void DeathByMinerHelper() => Set(WeaponType.Invalid, ComboEnum.INVALID, true, false, false);
    public void DeathByWeapon(WeaponType w) => Set(w, ComboEnum.INVALID, false, false, w == WeaponType.Invalid);
    public void DeathByCombo(ComboEnum c) => Set(WeaponType.Invalid, c, false, false, c == ComboEnum.INVALID);

    private void Set(WeaponType weapon, ComboEnum combo, bool drone, bool trap, bool dontKnow) =>
        (Weapon, Combo, MinerHelper, Trap, DontKnow) = (weapon, combo, drone, trap, dontKnow);
}
