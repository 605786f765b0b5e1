namespace Halvanes;

/// <summary>Beams that shine one second in three, each a second after the one before. With n below 0 they come towards the hero, and one of three catches a runner.</summary>
public sealed class BeamBeat : Beat
{
    public const float HEIGHT = 4.5f;

    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        int count = Math.Abs(Count);
        road.Floor(6f * count);
        for (int i = 0; i < count; i++) road.Put("LightBeam", 6f * i + 3f, HEIGHT, ("timeStart", (i + 1) * (N < 0f ? 1f : 2f) % 3f));
    }
}
