namespace Halvanes;

/// <summary>A support that may be in a box.</summary>
public class SupportRandom : BoxChance
{
    public SupportType m_supportType;

    public override Pickup.TYPE Type => SupportInitOnce.ToPickup(m_supportType);
}
