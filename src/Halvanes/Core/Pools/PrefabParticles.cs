namespace Halvanes;

/// <summary>An effect, and how many copies of it are made at the start.</summary>
public sealed class PrefabParticles
{
    public string Name = "";    // for whoever builds the level
    public int Total;
    public Template Prefab = null!;
}
