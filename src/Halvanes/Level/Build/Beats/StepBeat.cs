namespace Halvanes;

/// <summary>A step up or down.</summary>
public sealed class StepBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(1f);
        road.Step(N);
        road.Floor(2f);
    }
}
