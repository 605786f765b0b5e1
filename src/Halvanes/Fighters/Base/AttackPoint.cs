namespace Halvanes;

/// <summary>The box that strikes. Each swing has a number of its own, so that it hits nobody twice.</summary>
public class AttackPoint : Component
{
    private static readonly PerWorld<uint> s_lastID = new();

    public uint m_uAttackID;            // 0: has never struck
    public float m_damageFactor = 1f;

    private readonly BoxHelper m_boxHelper = new();
    private BoxCollider? m_collider;
    private Bounds m_bounds;
    private Vector2 m_defaultSize, m_defaultOffset;

    public Vector2 DefaultSize => Ready()!.m_defaultSize;
    public Vector2 DefaultOffset => Ready()!.m_defaultOffset;

    /// <summary>All fighters count together: the swings of two attackers never share a number.</summary>
    public void BeginAttack() => m_uAttackID = ++s_lastID.Value;

    public BoxCollider GetCollider() => Ready().m_collider!;
    public Bounds GetColliderBounds() => Ready().m_bounds;
    public BoxHelper GetBoxHelper() => Ready().m_boxHelper;

    public void UpdateBounds()
    {
        m_bounds = GetCollider().Bounds;
        m_boxHelper.GetInfoFromBoxCollider2D(m_collider!);
    }

    public void SetColliderSize(Vector2 size)
    {
        GetCollider().Size = size;
        m_boxHelper.GetInfoFromBoxCollider2D(m_collider!);
    }

    public void SetColliderOffset(Vector2 offset)
    {
        GetCollider().Offset = offset;
        m_boxHelper.GetInfoFromBoxCollider2D(m_collider!);
    }

    private AttackPoint Ready()
    {
        if (m_collider is not null) return this;
        m_collider = Object.Get<BoxCollider>()!;
        m_bounds = m_collider.Bounds;
        (m_defaultSize, m_defaultOffset) = (m_collider.Size, m_collider.Offset);
        m_boxHelper.GetInfoFromBoxCollider2D(m_collider);
        return this;
    }
}
