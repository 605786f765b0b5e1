namespace Halvanes;

/// <summary>A place that stays at an edge of the picture.</summary>
public class ScreenMarker : Component
{
    public enum Marker { Top, Left, Bottom, Right, Count }

    public Marker marker;

    public Vector3 GetPos() => default;
    public void UpdatePos() { }
}
