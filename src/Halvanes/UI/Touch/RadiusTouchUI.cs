namespace Halvanes;

/// <summary>A finger may miss this element by a little and still hits it.</summary>
public sealed class RadiusTouchUI : Component
{
    public enum Priority { Low = 0, Normal = 1, High = 2 }

    public bool m_overloadGlobalTouchRadius = true;    // its own radii count, not those of its page

    // How far beyond each edge a touch still counts.
    public float m_touchRadiusLeft = 35f, m_touchRadiusTop = 35f, m_touchRadiusRight = 35f, m_touchRadiusBottom = 35f;

    // Its core is larger than the element by these, or smaller.
    public bool m_useInnerBorderOffset;
    public float m_innerBorderOffsetLeft, m_innerBorderOffsetTop, m_innerBorderOffsetRight, m_innerBorderOffsetBottom;

    public Priority m_priority = Priority.Normal;

    /// <summary>A touch in there means this element and no neighbour.</summary>
    internal Bounds CoreOf(Bounds box) => !m_useInnerBorderOffset ? box : new Bounds(
        box.Min - new Vector2(m_innerBorderOffsetLeft, m_innerBorderOffsetBottom),
        box.Max + new Vector2(m_innerBorderOffsetRight, m_innerBorderOffsetTop));

    /// <summary>The canvas around the object's parent.</summary>
    public static Canvas? FindCanvas(SceneObject transform) => transform.Parent?.GetAbove<Canvas>();
}
