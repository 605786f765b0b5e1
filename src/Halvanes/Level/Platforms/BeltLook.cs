namespace Halvanes;

/// <summary>Makes what one sees of a belt as long as its box, and lets it run at its speed.</summary>
public sealed class BeltLook : Component
{
    private const float FRAME_WAY = 0.125f;     // units that it runs from one picture to the next

    public SceneObject m_tiles = null!, m_left = null!, m_right = null!;

    protected override void OnCreated()
    {
        float length = Object.Get<BoxCollider>()!.Size.X;
        Area tiles = m_tiles.Get<Area>()!;
        tiles.Size = tiles.Size with { X = length };
        tiles.At = tiles.At with { X = -length / 2f };
        m_left.LocalPosition = new Vector3(-length / 2f, 0f, 0f);
        m_right.LocalPosition = new Vector3(length / 2f, 0f, 0f);
        m_tiles.Get<Flipbook>()!.FramesPerSecond = MathF.Abs(Object.Get<ConveyorPlatform>()!.m_passengerSpeed.X) * GameDef.STEPS / FRAME_WAY;
    }
}
