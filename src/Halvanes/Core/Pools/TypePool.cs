namespace Halvanes;

/// <summary>Effects that belong together.</summary>
public sealed class TypePool
{
    public string Name = "";    // for whoever builds the level
    public PrefabParticles[] ListObject = [];
}
