namespace Halvanes;

/// <summary>The vault of a map: it glows once its diamond is found.</summary>
public sealed class MapLocDiamond : PreSet
{
    public int m_map;                     // from 1, as on the sign
    public SceneObject m_glow = null!;

    protected override void OnActivated() => m_glow.SetActive(UserStorageHandler.Instance.IsDiamondOwned(m_map - 1));
}
