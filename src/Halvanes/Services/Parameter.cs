namespace Halvanes;

/// <summary>A text, a whole number (long) or a real one (double) of an event.</summary>
public readonly record struct Parameter(string Name, object Value);
