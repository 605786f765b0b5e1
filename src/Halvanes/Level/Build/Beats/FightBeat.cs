namespace Halvanes;

/// <summary>A fight in waves on the floor of the beats behind it: it begins n units on, and each one says where he comes in. With the name "All" nobody waits for his turn.</summary>
public sealed class FightBeat : Beat
{
    public override void Build(Road road) => WaveBeat.Fight(road, Who, N, Name == "All", Name == "Announced");
}
