namespace Halvanes;

/// <summary>Three fans on one arm that turns.</summary>
public class BigFan : BigTrap;
