namespace Halvanes;

/// <summary>The guardian's room over the road: flat, and nothing else in it that hurts.</summary>
public sealed class VaultBeat : Beat
{
    private const float FLOOR = 6f;

    public override int Difficulty => 4;

    public override void Build(Road road)
    {
        road.Floor(18f);
        road.Branch(0f, FLOOR / 2f, 3f);
        SecretRoom.Build(road, 3f, FLOOR, 15f, 4.4f);
        road.Put("LooseLamp", 4.2f, FLOOR - 0.6f);    // over the way up
        SecretRoom.Guard(road, Who, 10.5f, 11.5f, FLOOR);
        road.Put("Vault", 13.5f, FLOOR);    // its door rolls to the wall
        road.Coins(5.5f, FLOOR, 10, 0.8f);
    }
}
