namespace Halvanes;

/// <summary>A box that holds one of several supports.</summary>
public class SupportInitRandom : Component
{
    public List<SupportRandom> m_listSupportRandom = [];

    public Pickup.TYPE GetPickupByRatio() => BoxChance.Draw(m_listSupportRandom, World.Dice);
    public Pickup.TYPE GetTypeByIndex(int index) => BoxChance.At(m_listSupportRandom, index);
}
