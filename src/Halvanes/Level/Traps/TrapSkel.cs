namespace Halvanes;

/// <summary>The half of a trap that is seen and can be struck.</summary>
public class TrapSkel : Entity;
