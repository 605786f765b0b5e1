namespace Halvanes;

/// <summary>Keeps leaves at the picture's lower edge, or vines at its upper one, when the camera leaves their height: nobody sees where they begin, and none grows into play.</summary>
public sealed class PictureFrame : Component, IUpdatable
{
    private const float CAMERA = 10f;    // units before the road
    private const float HIDDEN = 0.8f;   // units that they begin beyond the edge

    public bool m_hangs;                 // from the upper edge

    private float[] m_heights = [];

    protected override void OnCreated()
    {
        m_heights = new float[Object.Children.Count];
        for (int i = 0; i < m_heights.Length; i++) m_heights[i] = Object.Children[i].LocalPosition.Y;
    }

    protected override void OnActivated() => ObjectUpdate.I?.RegisterObject(this);
    protected override void OnDeactivated() => ObjectUpdate.I?.UnRigisterObject(this);

    public void OnUpdate()
    {
        if (CameraFollow.I is not { } camera) return;
        float eye = camera.Object.Position.Y, edge = m_hangs ? camera.m_topMarker.GetPos().Y - eye + HIDDEN : camera.m_bottomMarker.GetPos().Y - eye - HIDDEN;
        for (int i = 0; i < m_heights.Length; i++)
        {
            Vector3 place = Object.Children[i].LocalPosition;
            float limit = eye + edge * (CAMERA + place.Z) / CAMERA;
            Object.Children[i].LocalPosition = place with { Y = m_hangs ? MathF.Max(m_heights[i], limit) : MathF.Min(m_heights[i], limit) };
        }
    }
}
