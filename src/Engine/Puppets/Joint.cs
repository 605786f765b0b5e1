namespace Halvanes.Engine;

/// <summary>A bone as the file describes it.</summary>
/// <param name="Parent">Its number; -1 for none. Parents stand before their children.</param>
/// <param name="At">In the parent, in pixels, y down.</param>
/// <param name="Soft">How many steps late it swings to its angle; 0 takes it at once.</param>
/// <param name="Free">Poses leave it alone: only keys that name it count.</param>
internal readonly record struct Joint(string Name, int Parent, Vector2 At, float Soft, bool Free);
