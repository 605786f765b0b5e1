namespace Halvanes.Baker;

/// <summary>One note to play.</summary>
/// <param name="Gate">Seconds for which it is held.</param>
/// <param name="Force">How hard it is struck, up to 1.</param>
/// <param name="From">Hz that it slides from. 0: it doesn't.</param>
internal readonly record struct Note(float Hz, float Gate, float Force = 1, float From = 0);
