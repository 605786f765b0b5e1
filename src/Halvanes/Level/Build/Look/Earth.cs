namespace Halvanes;

/// <summary>Paints the floors of a level: grass, earth and what is sunk in it, walls and pits.</summary>
public static class Earth
{
    private const float DEEP = 7f;             // units below the lowest floor that can still be seen
    private const float HILL = 2f;             // units: what is higher has earth of its own
    private const float ROOM = 1.6f;            // units around what stands on the road
    private const float TRACE_EVERY = 10f, SUNK_EVERY = 4f;

    // Back to front.
    private const int MIST = -20, BEHIND = -10, EARTH = 0, SUNK = 1, WALL = 2, EDGE = 4, TUFT = 6;

    // Earth gets darker with its depth, and stays dark below that.
    private const string DIM = "#d8d8e0", DARK = "#9e9eb4";
    private const float DARKENS = 1.8f;        // units

    private static readonly string[] SUNK_THINGS = ["sunk-chip", "sunk-stones", "sunk-coin", "sunk-pebbles", "sunk-lines", "sunk-disk", "sunk-wire"];
    private static readonly string[] TUFTS = ["tuft-a", "tuft-d", "tuft-b", "tuft-e", "tuft-c"];
    private static readonly string[] STANDING = ["root-a", "stone-a", "fern", "stone-chip", "root-b", "lamps", "stone-b"];

    /// <param name="taken">Places on the road where nothing else may stand.</param>
    public static void Paint(Easel easel, List<Stretch> floors, List<float> taken, Dice dice)
    {
        float bottom = float.MaxValue;
        foreach (Stretch floor in floors) bottom = MathF.Min(bottom, floor.Top - DEEP);
        for (int i = 0; i < floors.Count; i++)
        {
            Stretch floor = floors[i];
            float before = i > 0 ? floors[i - 1].Top : floor.Top, after = i < floors.Count - 1 ? floors[i + 1].Top : floor.Top;
            if (floor.IsPit) PaintPit(easel, floor, MathF.Max(before, after), bottom);
            else PaintFloor(easel, floor, IsHill(floors, i) ? before : floor.Top, bottom, taken, dice);
            PaintWall(easel, floor, floor.Left, before, isRight: false);
            PaintWall(easel, floor, floor.Right, after, isRight: true);
        }
    }

    /// <summary>The same floor goes on behind it.</summary>
    private static bool IsHill(List<Stretch> floors, int i)
    {
        if (i == 0 || i == floors.Count - 1) return false;
        Stretch before = floors[i - 1], after = floors[i + 1];
        return before.Top == after.Top && floors[i].Top - before.Top is > 0f and <= HILL && !before.IsPit && !after.IsPit;
    }

    /// <param name="ground">The floor beside a hill: below that the earth is as everywhere.</param>
    private static void PaintFloor(Easel easel, Stretch floor, float ground, float bottom, List<float> taken, Dice dice)
    {
        PaintTops(easel, floor, ground);
        PaintDepth(easel, floor, ground - 2f, bottom);
        for (float x = floor.Left + 1.5f; x < floor.Right - 1.2f; x += SUNK_EVERY + dice.Float(-0.6f, 1.2f))
            easel.Draw(SUNK_THINGS[dice.Int(0, SUNK_THINGS.Length)], "Ground", x, ground - dice.Float(2.3f, 3.1f), new Vector2(dice.Float(0.7f, 1f)), SUNK, dice.Float(-14f, 14f), DIM);
        int tuft = dice.Int(0, TUFTS.Length);
        for (float x = floor.Left + 0.6f; x < floor.Right - 0.4f; x += dice.Float(1.6f, 3.2f))
            easel.Draw(TUFTS[tuft++ % TUFTS.Length], "Ground", x, floor.Top, TUFT, dice.Int(0, 2) == 0);
        int thing = dice.Int(0, STANDING.Length);
        for (float x = floor.Left + dice.Float(2f, 5f); x < floor.Right - 1.5f; x += dice.Float(2f, 3f))
        {
            if (taken.Exists(place => MathF.Abs(place - x) < ROOM)) continue;
            easel.Draw(STANDING[thing++ % STANDING.Length], "Ground", x, floor.Top, BEHIND, dice.Int(0, 2) == 0);
            x += dice.Float(4f, 6f);
        }
    }

    /// <summary>Tiles follow the level's own grid, so that traces meet.</summary>
    private static void PaintTops(Easel easel, Stretch floor, float ground)
    {
        float x = floor.Left;
        for (int i = (int)MathF.Floor(x); x <= floor.Right - 1f; x += 1f, i++)
        {
            bool mirrored = i % 4 == 1;
            string part = (i % (int)TRACE_EVERY) switch { 3 => "top-c", 4 => "top-f", 5 => "top-b", 1 or 8 => "top-d", 7 => "top-e", _ => "top-a" };
            bool traced = part is "top-c" or "top-f" or "top-b";
            easel.Draw(part, "Ground", mirrored && !traced ? x + 1f : x, floor.Top, EARTH, mirrored && !traced);
            easel.Draw(part == "top-b" ? "bed-d" : i % 3 == 0 ? "bed-b" : "bed-a", "Ground", x, ground - 1f, EARTH);
            for (float y = floor.Top - 1f; y > ground - 1f; y -= 1f) easel.Draw("fill-a", "Ground", x, y, EARTH);
        }
        if (x >= floor.Right) return;
        easel.Draw("top-a", "Ground", x, floor.Top, new Vector2(floor.Right - x, 1f), EARTH);
        easel.Draw("bed-a", "Ground", x, floor.Top - 1f, new Vector2(floor.Right - x, 1f), EARTH);
    }

    private static void PaintPit(Easel easel, Stretch pit, float rim, float bottom)
    {
        float middle = (pit.Left + pit.Right) / 2f;
        easel.Draw("pit-mist", "Ground", middle, rim, new Vector2(pit.Width, (rim - pit.Top) / Road.PIT_DEPTH), MIST);
        for (float x = pit.Left; x < pit.Right; x += 1f) easel.Draw("pit-a", "Ground", MathF.Min(x, pit.Right - 1f), pit.Top, EARTH);
        PaintDepth(easel, pit, pit.Top - 1f, bottom);
    }

    private static void PaintDepth(Easel easel, Stretch floor, float top, float bottom)
    {
        easel.Wash("deep-a", floor.Left, top, floor.Width, DARKENS, EARTH, "#ffffff", DARK);
        easel.Wash("deep-a", floor.Left, top - DARKENS, floor.Width, top - DARKENS - bottom, EARTH, DARK, DARK);
    }

    /// <summary>Where the floor is higher than beside it. The light comes from the right.</summary>
    private static void PaintWall(Easel easel, Stretch floor, float x, float beside, bool isRight)
    {
        float height = floor.Top - beside;
        if (height <= 0f) return;
        for (float down = 0f; down < height; down += 1f)
        {
            float part = MathF.Min(1f, height - down);
            easel.Draw(isRight ? "side-lit" : "side-dark", "Ground", x, floor.Top - down, new Vector2(isRight ? 1f : -1f, part), WALL);
        }
        easel.Draw(height < 0.9f ? "cliff-a" : "cliff-b", "Ground", x, floor.Top, EDGE, !isRight);
        easel.Draw("corner-in", "Ground", x, beside, EDGE, !isRight);
    }
}
