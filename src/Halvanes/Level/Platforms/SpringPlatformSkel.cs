namespace Halvanes;

/// <summary>A spring that throws the hero up.</summary>
public class SpringPlatformSkel : Component
{
    public enum State { IDLE, JUMP }

    public void SetAnimNoLoop(State firstState) { }
}
