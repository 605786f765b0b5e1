namespace Halvanes;

/// <summary>How a box chooses its weapon.</summary>
public enum WeaponInitType { Once = 0, Random = 1 }
