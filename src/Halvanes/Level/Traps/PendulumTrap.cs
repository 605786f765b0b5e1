namespace Halvanes;

/// <summary>A bob that swings through the way. What swings it is a PendulumRotation above it.</summary>
public class PendulumTrap : Trap
{
    public override void OnAwake()
    {
        m_throughTrap = true;
        base.OnAwake();
        m_info.m_boxCollider2D.Enabled = false;    // it finds the hero, also one who stands still
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_pendulumDamage ?? 0;
}
