namespace Halvanes.Engine;

/// <summary>A slot as the file describes it: which part a bone carries until a clip changes it.</summary>
internal readonly record struct Wear(string Name, int Bone, string Part);
