namespace Halvanes;

/// <summary>What one sees of his fight: the hero and him, wherever they are.</summary>
public abstract partial class BossEntity
{
    private const float HERO_ROOM = 3.5f, HERO_EDGE = 2f;    // units to both sides of the hero that stay in the picture, and at an end of the arena
    private const float AHEAD = 0.3f;                        // seconds; the picture needs about as long
    private const float LAG = 9f, MOST_LAG = 1f;             // steps that the picture comes late, and units that it makes up for
    private const float GATE = 2.6f;                         // units to both sides of its middle
    private const float LIFT = 0.27f;                        // units up for each that the picture grows wider: else that would all be earth
    private const float WIDE_SCREEN = 4f / 3f;               // nobody sees more than there

    private float? m_fallX;                                  // where he was beaten
    private float m_alone;                                   // where the picture would be without him, a step ago
    private float m_speakersSide;                            // of the picture, which hero and keeper leave free: 1 is right, -1 left, 0 neither
    private float m_lift;                                    // units that the picture is higher for them

    /// <summary>He has asked for as much of the arena as there is.</summary>
    protected virtual bool HasOwnView => false;

    protected virtual void HoldPicture(Level level)
    {
        if (CameraFollow.I is not { } camera) return;
        (float left, float right) = FindPlace(level);
        float hero = Hero.Object.Position.X, half = (camera.m_rightMarker.GetPos().X - camera.m_leftMarker.GetPos().X) * 0.5f;
        float begin = camera.GetBeginMarker()?.Position.X ?? float.NegativeInfinity, end = camera.GetEndMarker()?.Position.X ?? float.PositiveInfinity;
        float alone = Between(hero, begin, end, half);
        float edge = m_speakersSide == 0f ? HERO_ROOM : HERO_EDGE;
        (float first, float last) = (MathF.Min(left, hero - edge), MathF.Max(right, hero + edge));
        float room = MathF.Max(half - edge, 0f), both = m_speakersSide switch { > 0f => first + half, < 0f => last - half, _ => (first + last) * 0.5f };
        both = Math.Clamp(both, hero - room, hero + room);
        both = Between(both, MathF.Min(begin, MathF.Min(left, hero - HERO_EDGE)), MathF.Max(end, MathF.Max(right, hero + HERO_EDGE)), half);
        float offset = both - alone, flight = Math.Clamp((m_alone - alone) * LAG, -MOST_LAG, MOST_LAG);
        m_alone = alone;
        camera.SetTargetOffset(new Vector3(flight * offset > 0f ? offset + flight : offset, 0f, 0f));    // who runs from him would leave him at the edge
        if (!HasOwnView) Widen(camera, last - first);
    }

    /// <summary>He belongs into it, and where he is about to be. After his end it is where he has fallen, and then the way home.</summary>
    private (float Left, float Right) FindPlace(Level level)
    {
        float x = m_fallX ?? Object.Position.X, way = IsDead() ? 0f : m_velocity.X * AHEAD;
        float left = x - Room.Left - (way < 0f ? MathF.Min(-way, RoomTo(-1)) : 0f);
        float right = x + Room.Right + (way > 0f ? MathF.Min(way, RoomTo(1)) : 0f);
        if (!m_isFinishDeathAnim || level.m_LevelPlatform.m_outroMarker is not { } home) return (left, right);
        float gate = home.Object.Position.X;
        return m_isMidBoss ? (gate - GATE, gate + GATE) : (MathF.Min(left, gate - GATE), MathF.Max(right, gate + GATE));    // halfway he has gone
    }

    /// <summary>Where more of the arena is left beside hero and keeper: the picture can move that way.</summary>
    private float FindSpeakersSide()
    {
        float x = Object.Position.X, both = x + (Hero.Object.Position.X < x ? -BESIDE : BESIDE);
        return both * 2f > CameraFollow.I?.GetBeginMarker()?.Position.X + CameraFollow.I?.GetEndMarker()?.Position.X ? -1f : 1f;
    }

    /// <summary>Where the middle of the picture may be. The right end counts more.</summary>
    private static float Between(float x, float begin, float end, float half) => MathF.Min(MathF.Max(x, begin + half), end - half);

    private void Widen(CameraFollow camera, float width)
    {
        float aspect = World.Screen.Size.X / World.Screen.Size.Y, slope = MathF.Tan(float.DegreesToRadians(camera.m_horizontalFOV / 2f));
        float usual = -2f * camera.Object.Position.Z * slope, wider = Math.Clamp(width / usual, 1f, MathF.Max(aspect / WIDE_SCREEN, 1f));
        camera.SetExtraFieldOfView(2f * float.RadiansToDegrees(MathF.Atan(wider * slope / aspect)) - CameraFollow.CalcVertivalFOV(camera.m_horizontalFOV, aspect));
        float lift = LIFT * (wider - 1f) * usual;
        camera.verticalOffset += lift - m_lift;
        m_lift = lift;
    }
}
