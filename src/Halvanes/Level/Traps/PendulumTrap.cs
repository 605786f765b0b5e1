namespace Halvanes;

/// <summary>A bob that swings through the way. What swings it is a PendulumRotation above it.</summary>
public class PendulumTrap : Trap
{
    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_pendulumDamage ?? 0;
}
