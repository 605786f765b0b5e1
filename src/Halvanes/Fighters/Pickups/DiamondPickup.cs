namespace Halvanes;

/// <summary>The number on a found diamond.</summary>
public class DiamondPickup : Component
{
    public void SetNumber(int num) { }
}
