namespace Halvanes.Baker;

/// <summary>One note to play: pitch, how long it is held, how hard it is struck, and the pitch it slides from (0: none).</summary>
internal readonly record struct Note(float Hz, float Gate, float Force = 1, float From = 0);
