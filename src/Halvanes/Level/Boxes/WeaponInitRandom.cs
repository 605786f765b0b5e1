namespace Halvanes;

/// <summary>A box that holds one of several weapons.</summary>
public class WeaponInitRandom : Component
{
    public List<WeaponRandom> m_listWeaponRandom = [];

    public Pickup.TYPE GetPickupByRatio() => BoxChance.Draw(m_listWeaponRandom, World.Dice);
    public Pickup.TYPE GetTypeByIndex(int index) => BoxChance.At(m_listWeaponRandom, index);
}
