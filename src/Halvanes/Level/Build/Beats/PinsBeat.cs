namespace Halvanes;

/// <summary>A strip of thorns on the floor, and a warning. With name="Sign" the sign speaks.</summary>
public sealed class PinsBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(N + 5f);
        if (Name.Length > 0) road.Put(Name, 1.2f, 0f);
        else road.Decorate("sign-thorns", 1.2f);
        road.Thorns(2.5f, 0f, N);
    }
}
