namespace Halvanes.Baker;

/// <summary>A note or hit: place and length in steps (sixteenths); key 0 for drums; the key it slides from, if any.</summary>
internal readonly record struct Event(int Step, int Steps, int Key, float Force, int From = 0);
