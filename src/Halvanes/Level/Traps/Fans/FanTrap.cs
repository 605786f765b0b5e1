namespace Halvanes;

/// <summary>A fan one can fly into. It hurts while its blades are in view.</summary>
public class FanTrap : Trap
{
    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_fanDamage ?? 0;
}
