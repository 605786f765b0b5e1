namespace Halvanes;

/// <summary>Scrap falls on whoever stands still: a grab every 8 units. Over a fight it falls long and thin.</summary>
public sealed class RainBeat : Beat
{
    private const float EVERY = 8f;
    private const float SHORT = 0.35f, LONG = 2f;    // seconds between two pieces, at most

    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(N);
        int grabs = Math.Max(1, (int)MathF.Round(N / EVERY));
        for (int i = 0; i < grabs; i++) road.Put("Scrap", N * (i + 0.5f) / grabs, 0f, ("nextDelay", Inside.Count > 0 ? LONG : SHORT));
    }
}
