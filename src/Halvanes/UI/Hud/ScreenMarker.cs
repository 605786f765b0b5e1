namespace Halvanes;

/// <summary>Stays at the middle of one edge of the picture, as a place in the level.</summary>
public class ScreenMarker : KVOMarker
{
    public enum Marker { Top, Left, Bottom, Right, Count }

    public Marker marker;
    public float m_zOffest = 10f;    // units before the camera

    private Camera? m_camera;
    private Vector3 m_pos;

    protected override void OnCreated() => m_pos = Object.Position;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        UpdateMarker();
    }

    protected override void OnLateFrame() => UpdateMarker();

    public Vector3 GetPos() => m_pos;
    public void UpdatePos() => UpdateMarker();

    public void UpdateMarker()
    {
        if (!m_camera.Exists() || !m_camera.Object.IsActive) m_camera = World.Find<Camera>();
        if (marker < Marker.Count && m_camera.Exists()) Object.Position = m_camera.ToWorld(World.Screen.Size * EdgeOf(marker), m_zOffest);
        m_pos = Object.Position;
    }

    private static Vector2 EdgeOf(Marker marker) => marker switch
    {
        Marker.Top => new Vector2(0.5f, 1f),
        Marker.Left => new Vector2(0f, 0.5f),
        Marker.Bottom => new Vector2(0.5f, 0f),
        _ => new Vector2(1f, 0.5f),
    };
}
