namespace Halvanes;

/// <summary>The edge of the storm: touching it is the end.</summary>
public class StormEdge : Trap
{
    public override void OnAwake()
    {
        base.OnAwake();
        m_info.m_boxCollider2D.Enabled = false;
    }

    public override int GetDamage() => Object.GetAbove<StormTrap>()?.GetDamage() ?? 0;
}
