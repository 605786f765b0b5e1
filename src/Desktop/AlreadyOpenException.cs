namespace Halvanes.Desktop;

/// <summary>Two games would write over each other's progress.</summary>
internal sealed class AlreadyOpenException() : Exception("Halvanes is already open.");
