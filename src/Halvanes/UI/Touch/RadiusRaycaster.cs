namespace Halvanes;

/// <summary>Finds the one element of a page that a touch means. Switched off, the page can't be touched.</summary>
public sealed class RadiusRaycaster : Component
{
    public bool m_globalRadiusOverload;            // every element may be missed by a little
    public float m_globalRadiusOverloadX = 10f, m_globalRadiusOverloadY = 10f;

    private Canvas? m_Canvas;

    /// <summary>It has only just come: touches that it catches do nothing.</summary>
    public bool Waits { get; set; }

    protected override void OnActivated()
    {
        m_Canvas = Object.Get<Canvas>();
        RadiusRaycastHandler.I.AddToList(this);
    }

    protected override void OnDeactivated() => RadiusRaycastHandler.I.RemoveFromList(this);

    /// <param name="place">In canvas units.</param>
    /// <param name="exact">A mouse hits what it points at; only fingers may miss.</param>
    internal RadiusRaycasterResult? Raycast(Vector2 place, bool exact)
    {
        if (m_Canvas is null) return null;
        Candidate? best = null;
        for (int i = 0; i < m_Canvas.Touchable.Count; i++)
        {
            if (Measure(m_Canvas.Touchable[i], i, place, exact) is { } found && (best is not { } old || CompareGraphics(found, old) < 0)) best = found;
        }
        return best is { } hit ? new RadiusRaycasterResult(hit.Visual, hit.Inside, hit.Distance, m_Canvas.Order) : null;
    }

    /// <summary>Null when the touch misses it.</summary>
    private Candidate? Measure(Visual visual, int depth, Vector2 place, bool exact)
    {
        SceneObject target = visual.Object;
        if (!target.IsActive || target.Get<Area>() is not { } area || target.Scale.X * target.Scale.Y == 0f || visual.IsCutOff(place)) return null;
        RadiusTouchUI? touch = target.Get<RadiusTouchUI>();
        Vector3 local = target.ToLocal(new Vector3(place, 0f));
        Vector2 point = new(local.X, local.Y);
        Bounds core = touch?.CoreOf(area.Box) ?? area.Box;
        Vector2 low = new(m_globalRadiusOverloadX, m_globalRadiusOverloadY), high = low;
        if (touch is { m_overloadGlobalTouchRadius: true })
        {
            low = new Vector2(touch.m_touchRadiusLeft, touch.m_touchRadiusBottom);
            high = new Vector2(touch.m_touchRadiusRight, touch.m_touchRadiusTop);
        }
        if (exact || (touch is null && !m_globalRadiusOverload)) low = high = Vector2.Zero;
        if (!new Bounds(core.Min - low, core.Max + high).Contains(point)) return null;
        Vector2 miss = point - Vector2.Clamp(point, core.Min, core.Max);
        return new Candidate(visual, touch, depth, miss == Vector2.Zero, miss.LengthSquared());
    }

    /// <summary>Negative: the first is meant.</summary>
    private int CompareGraphics(in Candidate g1, in Candidate g2)
    {
        if (m_globalRadiusOverload || (g1.Touch is not null && g2.Touch is not null))
        {
            if (g1.Touch is not null && g2.Touch is not null && g1.Touch.m_priority != g2.Touch.m_priority) return g2.Touch.m_priority - g1.Touch.m_priority;
            if (g1.Inside != g2.Inside) return g1.Inside ? -1 : 1;
            return g1.Inside ? g2.Depth - g1.Depth : g1.Distance.CompareTo(g2.Distance);
        }
        if (g1.Touch is not null) return CompareToPlain(g1, g2);
        if (g2.Touch is not null) return -CompareToPlain(g2, g1);
        return g2.Depth - g1.Depth;
    }

    /// <summary>An element with touch settings beside one without.</summary>
    private static int CompareToPlain(in Candidate own, in Candidate plain) => own.Touch!.m_priority switch
    {
        RadiusTouchUI.Priority.Low => 1,
        RadiusTouchUI.Priority.High => -1,
        _ => own.Inside ? plain.Depth - own.Depth : 1,
    };

    private readonly record struct Candidate(Visual Visual, RadiusTouchUI? Touch, int Depth, bool Inside, float Distance);
}
