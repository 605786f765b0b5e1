namespace Halvanes;

/// <summary>A box that always holds the same support.</summary>
public class SupportInitOnce : Component
{
    public SupportType m_supportType;

    public Pickup.TYPE GetSupportType() => ToPickup(m_supportType);

    public static Pickup.TYPE ToPickup(SupportType type) => type switch
    {
        SupportType.Timer => Pickup.TYPE.StopTimer,
        SupportType.Shield => Pickup.TYPE.Shield,
        SupportType.Live => Pickup.TYPE.Live,
        _ => Pickup.TYPE.MinerHelper,
    };
}
