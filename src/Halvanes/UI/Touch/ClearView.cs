using System.Runtime.InteropServices;

namespace Halvanes;

/// <summary>What lies over the level grows faint while something that hurts is behind it.</summary>
public sealed class ClearView : Component
{
    private const float FADE = 0.06f;    // of it, each step
    private const float ROAD = 10f;      // units from the camera to all that the hero can meet

    public float m_faint = 0.3f;         // of full strength
    public int m_trapMask;               // what he can run into
    public bool m_isSign;                // to be read, not for a thumb: it shows the hero and the way out as well

    private readonly List<BoxCollider> m_found = [];
    private Group m_group = null!;
    private Area m_area = null!;

    protected override void OnCreated() => (m_group, m_area) = (Object.Get<Group>()!, Object.Get<Area>()!);
    protected override void OnActivated() => m_group.Alpha = 1f;

    protected override void OnLateFrame() => m_group.Alpha += KVO.Math.StepToDesiredValue(m_group.Alpha, HidesDanger() ? m_faint : 1f, FADE);

    private bool HidesDanger()
    {
        if ((KeyCap.KeysInUse && !m_isSign) || Level.I is not { } level || CameraFollow.I?.Object.Get<Camera>() is not { } camera) return false;
        Vector2 place = new(Object.Position.X, Object.Position.Y), scale = World.Screen.Size / World.Screen.CanvasSize;
        Vector3 low = camera.ToWorld((place + m_area.Box.Min) * scale, ROAD), high = camera.ToWorld((place + m_area.Box.Max) * scale, ROAD);
        Bounds behind = new(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
        if (m_isSign && (level.m_player.GetBoxHelper().GetBounds().Touches(behind) || level.WayOut?.Touches(behind) == true)) return true;
        foreach (Enemy enemy in CollectionsMarshal.AsSpan(level.m_activeList))
            if (!enemy.IsDeath() && enemy.m_boxHelper.GetBounds().Touches(behind)) return true;
        foreach (Trap trap in CollectionsMarshal.AsSpan(level.m_activeTraps))
            if (trap.IsActive() && trap.m_boxHelper.GetBounds().Touches(behind)) return true;
        m_found.Clear();
        World.Physics.Touching(behind, m_trapMask, m_found);
        return m_found.Count > 0;
    }
}
