namespace Halvanes;

/// <summary>A room of the arena: a fight in waves round one thing in the middle, which the name tells.</summary>
public sealed class RoomBeat : Beat
{
    private const float PIT = 2f;                // units: one jumps over it, and walkers stay on their side
    private const float PIVOT = 5.1f;            // of a pendulum
    private const float LANDING = 5f;            // units of firm floor behind the belt
    private const float BEHIND = 2f;             // units of it that lie beyond the gate
    private const float MIDDLE = WaveBeat.WIDTH / 2f;

    public override int Difficulty => 4;

    public override void Build(Road road)
    {
        switch (Name)
        {
            case "Shelf":    // only flyers come up there
                road.Floor(WaveBeat.WIDTH);
                road.Branch(10.5f, 3f, 3f);
                break;
            case "Pit":      // one half after the other
                LayPits(road, PIT, 11f);
                break;
            case "Belt":     // everybody is delivered to the gate, and nobody through it
                BeltBeat.Lay(road, WaveBeat.WIDTH - LANDING);
                road.Floor(LANDING - BEHIND);
                road.Seam();
                road.Floor(BEHIND);
                break;
            case "Press":    // they stamp whoever comes in
                road.Floor(WaveBeat.WIDTH);
                road.Put("Press", 5f, 0f, ("isDamageEnemy", true));
                road.Put("Press", 17f, 0f, ("isDamageEnemy", true), ("timeStartWait", 1.5f));
                break;
            case "Rain":     // scrap falls on whoever stands still
                Stand(road, "Scrap", 0f, 8f, 16f);
                break;
            case "Spring":   // up and away, and down on their heads
                Stand(road, "SpringPad", 0f, MIDDLE);
                road.Coins(MIDDLE, 2f, 3, 0f, 1.2f);
                road.Put("GiftCrate", 8f, 0f);
                break;
            case "Beam":     // they hurt only the hero: let the others come
                road.Floor(WaveBeat.WIDTH);
                road.Put("LightBeam", 8f, BeamBeat.HEIGHT, ("timeStart", 0f));
                road.Put("LightBeam", 16f, BeamBeat.HEIGHT, ("timeStart", 1f));
                break;
            case "Grid":     // they walk and shoot through it, he dashes
                Stand(road, "LightGate", 0f, 11f);
                break;
            case "Swing":    // a pendulum over each pit
                LayPits(road, PIT, 7f, 15f);
                foreach (float x in (ReadOnlySpan<float>)[8f, 16f]) road.Put("Pendulum", x, PIVOT);
                break;
            case "Blink":    // who follows on to that floor goes out with it
                LayPits(road, 3f, 10.5f);
                road.Put("ShopSign", MIDDLE, 0f);
                break;
            default:
                throw new FormatException($"there is no room \"{Name}\"");
        }
        WaveBeat.Fight(road, Who, 6f);
        road.Put("HeartCrate", 21f, 0f);
    }

    private static void Stand(Road road, string thing, float y, params ReadOnlySpan<float> places)
    {
        road.Floor(WaveBeat.WIDTH);
        foreach (float x in places) road.Put(thing, x, y);
    }

    private static void LayPits(Road road, float width, params ReadOnlySpan<float> places)
    {
        float end = 0f;
        foreach (float x in places)
        {
            road.Floor(x - end);
            road.Pit(width);
            end = x + width;
        }
        road.Floor(WaveBeat.WIDTH - end);
    }
}
