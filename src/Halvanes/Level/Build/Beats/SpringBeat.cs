namespace Halvanes;

/// <summary>A pad that throws the hero on to a ledge 5 up.</summary>
public sealed class SpringBeat : Beat
{
    private const float LEDGE = 5f;

    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(4f);
        road.Put("SpringPad", 2.4f, 0f);
        road.Coins(2.4f, 2f, 3, 0f, 1.2f);
        road.Step(LEDGE);
        road.Floor(2f);
    }
}
