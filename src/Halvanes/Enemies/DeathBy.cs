namespace Halvanes;

/// <summary>What an enemy died of: missions ask.</summary>
public class DeathBy
{
    public bool DontKnow = true;

    public void DeathByWeapon(WeaponType weapon) { }
    public void DeathByCombo(ComboEnum combo) { }
    public void DeathByMinerHelper() { }
}
