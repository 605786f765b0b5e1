namespace Halvanes.Baker;

/// <summary>A note or hit of a score.</summary>
/// <param name="Step">Its place in the section, in sixteenths.</param>
/// <param name="Steps">Its length.</param>
/// <param name="Key">0: a drum's hit.</param>
/// <param name="Force">How hard it is struck, up to 1.</param>
/// <param name="From">The key that it slides from. 0: it doesn't.</param>
internal readonly record struct Event(int Step, int Steps, int Key, float Force, int From = 0);
