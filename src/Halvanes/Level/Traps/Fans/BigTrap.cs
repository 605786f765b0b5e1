namespace Halvanes;

/// <summary>A trap of several parts. Touching one is enough.</summary>
public class BigTrap : Trap
{
    public List<BoxCollider> m_boxColliders = [];

    private readonly List<BoxHelper> m_boxHelpers = [];

    public override void OnAwake()
    {
        base.OnAwake();
        m_boxHelpers.Clear();
        foreach (BoxCollider collider in m_boxColliders)
        {
            BoxHelper part = new();
            part.GetInfoFromBoxCollider2D(collider);
            m_boxHelpers.Add(part);
            collider.Enabled = false;    // only the level feels it
        }
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_bigfanDamage ?? 0;

    public override bool IsOverlap(BoxHelper box)
    {
        foreach (BoxHelper part in m_boxHelpers)
            if (part.IsOverlap(box)) return true;
        return false;
    }
}
