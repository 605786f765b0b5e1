namespace Halvanes;

/// <summary>Somebody speaks to the hero when he comes here.</summary>
public sealed class SayBeat : Beat
{
    public override void Build(Road road) => road.Put("Speech", 0f, 0f, ("name", Name), ("tutorialName", Name));
}
