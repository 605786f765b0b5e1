namespace Halvanes;

/// <summary>The edge of the storm: touching it is the end.</summary>
public class StormEdge : Trap
{
    public override int GetDamage() => Object.GetAbove<StormTrap>()?.GetDamage() ?? 0;
}
