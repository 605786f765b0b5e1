namespace Halvanes;

/// <summary>What the pointing hand does; its clips have these names.</summary>
public enum HandTutState
{
    ClickLoop = 0,
    Idle = 1,
}
