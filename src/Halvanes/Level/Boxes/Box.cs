namespace Halvanes;

/// <summary>A box to smash, with something in it.</summary>
public class Box : Component
{
    public enum BoxType { None, Coin, Weapon, Support }

    public Pickup m_pickup = null!;
    public BoxType m_boxType;
    public bool m_videoAds;
    public BoxHelper m_boxHelper = new();
    public Entity m_skelHandler = null!;

    /// <summary>False: its segment leaves it out.</summary>
    public bool CanShow => !m_videoAds || RemoteSettingHandle.TvBoxAds;

    public void OnUpdate() { }
    public void ResetMe() { }
    public void DecreaseReliability(int n) { }
    public bool CheckBreak() => false;
    public Pickup GetPickup() => m_pickup;
}
