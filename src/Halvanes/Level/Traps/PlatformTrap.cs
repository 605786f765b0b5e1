namespace Halvanes;

/// <summary>A platform that sinks under whoever stands on it.</summary>
public class PlatformTrap : Trap
{
    public enum STATE { MOVE_DOWN, MOVE_UP, STATIC }

    public void SetState(STATE state) { }
    public override int GetDamage() => 0;
}
