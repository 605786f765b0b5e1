namespace Halvanes;

/// <summary>How a box chooses its support.</summary>
public enum SupportInitType { Once = 0, Random = 1 }
