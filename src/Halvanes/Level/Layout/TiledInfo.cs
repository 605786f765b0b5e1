namespace Halvanes;

/// <summary>The bounds of a piece of ground.</summary>
public class TiledInfo : PreSet
{
    public virtual Vector3 GetPos() => default;
    public virtual Vector3 GetLimitLeftPos() => default;
    public virtual Vector3 GetLimitRightPos() => default;
    public virtual Vector3 GetTopPos() => default;
    public float GetXDistanceFrom(float xPos) => 0f;
    public static bool IsOverlap(TiledInfo a, TiledInfo b) => false;
}
