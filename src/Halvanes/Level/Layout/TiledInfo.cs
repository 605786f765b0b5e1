namespace Halvanes;

/// <summary>The bounds of a piece of ground. What content does not say is read from its box.</summary>
public class TiledInfo : PreSet
{
    public float m_limitLeft, m_limitRight;        // units from its place to its edges
    public float m_topOffset, m_bottomOffset;
    public bool m_movTiled;                        // it moves: its place is live
    public bool m_showWhenFinished;                // appears when its segment's enemies are down
    public bool m_isHidden;                        // appears when the hero comes near

    public Vector3 m_orgPos;
    public BoxCollider? m_boxCollider;

    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        GetVariables();
    }

    /// <summary>Fills in what content left open.</summary>
    public void GetVariables()
    {
        m_orgPos = Object.Position;
        m_movTiled |= Object.Get<PlatformController>() is not null;
        m_boxCollider = Object.Get<BoxCollider>();
        if (m_boxCollider is not { } box || m_limitLeft != 0f || m_limitRight != 0f) return;
        Vector2 scale = Vector2.Abs(Object.Scale), half = box.Size * 0.5f;
        m_topOffset = (half.Y + box.Offset.Y) * scale.Y;
        m_bottomOffset = (half.Y - box.Offset.Y) * scale.Y;
        m_limitLeft = (half.X - box.Offset.X) * scale.X;
        m_limitRight = (half.X + box.Offset.X) * scale.X;
    }

    public virtual Vector3 GetPos() => m_movTiled ? Object.Position : m_orgPos;
    public virtual Vector3 GetLimitLeftPos() => GetPos() - new Vector3(m_limitLeft, 0f, 0f);
    public virtual Vector3 GetLimitRightPos() => GetPos() + new Vector3(m_limitRight, 0f, 0f);
    public virtual Vector3 GetTopPos() => GetPos() + new Vector3(0f, m_topOffset, 0f);
    public virtual Vector3 GetBototmPos() => GetPos() - new Vector3(0f, m_bottomOffset, 0f);

    /// <summary>0 above it, below 0 on its left, above 0 on its right.</summary>
    public float GetXDistanceFrom(float xPos)
    {
        float left = GetLimitLeftPos().X, right = GetLimitRightPos().X;
        return xPos < left ? xPos - left : xPos > right ? xPos - right : 0f;
    }

    /// <summary>Also true when the first one lies wholly on the left: patrols go by that.</summary>
    public static bool IsOverlap(TiledInfo info1, TiledInfo info2) =>
        info1.GetLimitLeftPos().X <= info2.GetLimitRightPos().X || info1.GetLimitRightPos().X <= info2.GetLimitLeftPos().X;
}
