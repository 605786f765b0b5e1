namespace Halvanes;

/// <summary>A fan one can fly into. It hurts while its blades are in view.</summary>
public class FanTrap : Trap
{
    public override void OnAwake()
    {
        base.OnAwake();
        m_info.m_boxCollider2D.Enabled = false;
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_fanDamage ?? 0;
}
