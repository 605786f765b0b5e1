namespace Halvanes;

/// <summary>Leaves out some of an effect's particles.</summary>
public sealed class PEOptimization : Component
{
    public const float PARTICLE_DETAILS = 0.85f;

    protected override void OnCreated()
    {
        List<Particles> effects = [];
        Object.GetAllBelow(effects);
        foreach (Particles effect in effects) effect.Most = (int)(effect.Most * PARTICLE_DETAILS);
    }
}
