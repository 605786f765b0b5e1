namespace Halvanes;

/// <summary>A segment's own ground: its limits count from the level's beginning.</summary>
public class NormalTiledInfo : TiledInfo
{
    public override Vector3 GetLimitLeftPos() => m_orgPos with { X = m_limitLeft };
    public override Vector3 GetLimitRightPos() => m_orgPos with { X = m_limitRight };
}
