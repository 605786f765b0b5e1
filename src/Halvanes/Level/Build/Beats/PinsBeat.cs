namespace Halvanes;

/// <summary>A strip of thorns on the floor.</summary>
public sealed class PinsBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(N + 5f);
        road.Decorate("sign-thorns", 1.2f);
        road.Thorns(2.5f, 0f, N);
    }
}
