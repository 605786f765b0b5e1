namespace Halvanes;

/// <summary>Paints the floors of a level: grass, earth and what is sunk in it, walls and pits.</summary>
public static class Earth
{
    private const float DEEP = 7f;             // units below the lowest floor that can still be seen
    private const float HILL = 2f;             // units: what is higher has earth of its own
    private const float ROOM = 1.6f;           // units around what stands on the road
    private const float CLEAR = 1.2f;          // units of a pit through which one still sees the woods
    private const float ROOTED = 1.9f, ROOT_DOWN = 0.5f, ROOT = 1.3f;    // units: walls from which a root or a pipe hangs, where, and its size
    private const float GRASS = 0.35f;         // units below a floor's height from which nothing shows through it
    private const float TRACE_EVERY = 10f, SUNK_EVERY = 4f;

    // Back to front.
    private const int PIT = -21, MIST = -20, BEHIND = -10, HIDES = -1, EARTH = 0, SUNK = 1, BLEND = 2, WALL = 3, EDGE = 4, TUFT = 6;

    // Earth gets darker with its depth, and stays dark below that.
    private const float BED = 2f, DARKENS = 1.8f;    // units: from where on, and over which height

    private static readonly Colour INK = new(0x1c, 0x16, 0x38);

    private static readonly string[] SUNK_THINGS = ["sunk-chip", "sunk-stones", "sunk-coin", "sunk-pebbles", "sunk-disk", "sunk-wire", "sunk-lines"];    // the widest is the last
    private static readonly string[] FILLS = ["fill-a", "fill-a", "fill-d", "fill-a", "fill-a", "fill-a", "fill-b", "fill-a", "fill-a", "fill-a", "fill-a"];
    private static readonly string[] TUFTS = ["tuft-a", "tuft-d", "tuft-b", "tuft-e", "tuft-c"];
    private static readonly string[] STANDING = ["root-a", "stone-a", "fern", "stone-chip", "root-b", "lamps", "stone-b"];

    /// <param name="taken">Places on the road where nothing else may stand.</param>
    public static void Paint(Easel easel, List<Stretch> floors, List<float> taken, Dice dice)
    {
        Easel meadow = easel.Map.Grass ? easel.With("Meadow", ("wind", easel.Light.Wind)) : easel;
        float bottom = float.MaxValue;
        foreach (Stretch floor in floors) bottom = MathF.Min(bottom, floor.Top - DEEP);
        List<Stretch> cut = floors;
        floors = [.. cut];
        for (int i = 1; i < cut.Count - 1; i++)
            if (IsGroove(cut, i)) floors[i] = cut[i] with { Top = cut[i - 1].Top };
        float? giant = null;
        for (int i = 0; i < floors.Count; i++)
        {
            Stretch floor = floors[i];
            giant = PaintGiant(easel, floors, i, giant) ?? giant;    // it may reach below the next floor
            float before = i > 0 ? floors[i - 1].Top : floor.Top, after = i < floors.Count - 1 ? floors[i + 1].Top : floor.Top;
            if (floor.IsPit) PaintPit(easel, floor, MathF.Max(before, after), bottom);
            else PaintFloor(easel, meadow, floor, IsHill(floors, i) ? before : floor.Top, bottom, giant, taken, dice, isBare: floor != cut[i]);
            PaintWall(easel, floor, floor.Left, before, isRight: false);
            PaintWall(easel, floor, floor.Right, after, isRight: true);
            if (IsHill(floors, i)) continue;    // below it the earth is as beside it
            if (i > 0) Blend(easel, floors[i - 1], floor, floor.Left, bottom);
            if (i < floors.Count - 1) Blend(easel, floors[i + 1], floor, floor.Right, bottom);
        }
        PaintFront(easel, cut, dice);
    }

    /// <summary>A belt lies in it and fills it: the earth goes on below as if nothing were there.</summary>
    private static bool IsGroove(List<Stretch> floors, int i)
    {
        const float DEEPEST = 0.45f;    // units
        Stretch before = floors[i - 1], after = floors[i + 1];
        return before.Top == after.Top && before.Top - floors[i].Top is > 0f and < DEEPEST && !floors[i].IsPit && !before.IsPit && !after.IsPit;
    }

    /// <summary>The last floor goes on to where nobody comes.</summary>
    public static void PaintBeyond(Easel easel, List<Stretch> floors)
    {
        const float LENGTH = 12f;    // units
        float bottom = float.MaxValue;
        foreach (Stretch floor in floors) bottom = MathF.Min(bottom, floor.Top - DEEP);
        Stretch beyond = floors[^1] with { Left = floors[^1].Right, Right = floors[^1].Right + LENGTH };
        PaintFloor(easel, easel.Map.Grass ? easel.With("Meadow", ("wind", easel.Light.Wind)) : easel, beyond, beyond.Top, bottom, null, [], new Dice((int)beyond.Right));
    }

    /// <summary>Dark leaves before the earth, where nothing is that they could hide: no pit, and no lower floor.</summary>
    private static void PaintFront(Easel easel, List<Stretch> floors, Dice dice)
    {
        const float DISTANCE = -2.5f, ROOM = 6f, VIEW = 14f;    // units; what is near passes by what is behind it
        Easel front = easel.With("PictureFrame");
        Colour leaf = Light.Mix(DeepOf(easel), INK, 0.4f);
        string colour = Easel.Write(leaf), lit = Easel.Mix(leaf, easel.Light.Near, 0.45f);
        for (float x = 2f; x < floors[^1].Right; x += dice.Float(3f, 7f))
        {
            float top = floors.Find(floor => floor.Right > x).Top;
            if (floors.Exists(floor => floor.Right > x - ROOM && floor.Left < x + ROOM && (floor.IsPit || floor.Top < top))) continue;
            if (floors.Exists(floor => floor.Right > x - VIEW && floor.Left < x + VIEW && floor.Top > top + 1f)) continue;
            string part = dice.Int(0, 2) == 0 ? "bush-a" : "bush-b";
            float size = dice.Float(1.7f, 2.6f), y = top + MathF.Min(top, 0f) / 3f - 3.1f - size * 0.55f;    // from a low road one looks up at them
            Vector2 scale = new(dice.Int(0, 2) == 0 ? -size : size, size);
            front.DrawFar(part, "ObjectsOverlay", DISTANCE, x, y, scale, 0, colour);
            front.DrawFar(part + "-lit", "ObjectsOverlay", DISTANCE, x, y, scale, 1, lit);
        }
    }

    private static Colour DeepOf(Easel easel) => Light.Mix(Light.Mix(easel.Bed, INK, 0.4f), easel.Light.Near, 0.25f);

    /// <summary>The same floor goes on behind it.</summary>
    private static bool IsHill(List<Stretch> floors, int i)
    {
        if (i == 0 || i == floors.Count - 1) return false;
        Stretch before = floors[i - 1], after = floors[i + 1];
        return before.Top == after.Top && floors[i].Top - before.Top is > 0f and <= HILL && !before.IsPit && !after.IsPit;
    }

    /// <param name="ground">The floor beside a hill: below that the earth is as everywhere.</param>
    /// <param name="giant">Where something large lies in the earth.</param>
    /// <param name="isBare">Nothing grows on it.</param>
    private static void PaintFloor(Easel easel, Easel meadow, Stretch floor, float ground, float bottom, float? giant, List<float> taken, Dice dice, bool isBare = false)
    {
        easel.Cover(floor.Left, floor.Top - GRASS, floor.Width, floor.Top - GRASS - bottom, HIDES);
        PaintTops(easel, floor, ground);
        if (!isBare) PaintSwells(easel, floor, dice);
        PaintDepth(easel, floor, ground - BED, bottom);
        PaintSunk(easel, floor, ground - 2.3f, 1f, null, dice);
        PaintSunk(easel, floor, ground - 4.8f, 1.5f, giant, dice);    // seen from lower floors
        if (isBare) return;
        int tuft = dice.Int(0, TUFTS.Length);
        for (float x = floor.Left + 0.6f; x < floor.Right - 0.4f; x += dice.Float(1.6f, 3.2f))
            meadow.Draw(TUFTS[tuft++ % TUFTS.Length], "Ground", x, floor.Top, TUFT, dice.Int(0, 2) == 0);
        int thing = dice.Int(0, STANDING.Length);
        for (float x = floor.Left + dice.Float(2f, 5f); x < floor.Right - 1.5f; x += dice.Float(2f, 3f))
        {
            if (taken.Exists(place => MathF.Abs(place - x) < ROOM)) continue;
            easel.Draw(STANDING[thing++ % STANDING.Length], "Ground", x, floor.Top, BEHIND, dice.Int(0, 2) == 0);
            x += dice.Float(4f, 6f);
        }
    }

    private static void PaintSunk(Easel easel, Stretch floor, float y, float size, float? giant, Dice dice)
    {
        const float WIDEST = 2f, GIANT = 5f;    // units from its middle: nothing may stick out of a wall, or lie on something else
        for (float x = floor.Left + 1.5f * size; x < floor.Right - 1.4f * size; x += SUNK_EVERY * size + dice.Float(-0.6f, 1.2f))
        {
            if (giant is { } other && MathF.Abs(x - other) < GIANT) continue;
            bool isNarrow = MathF.Min(x - floor.Left, floor.Right - x) < WIDEST * size;
            string part = SUNK_THINGS[dice.Int(0, SUNK_THINGS.Length - (isNarrow ? 1 : 0))];
            easel.Draw(part, "Ground", x, y - dice.Float(0f, 0.8f) * size, new Vector2(dice.Float(0.7f, 1f) * size), SUNK, dice.Float(-14f, 14f));
        }
    }

    /// <summary>Before a high wall one sees little else: something large lies in it that has been there for long, and not the same thing at every wall. Tells where.</summary>
    private static float? PaintGiant(Easel easel, List<Stretch> floors, int i, float? last)
    {
        const float HIGH = 4.5f, HALF = 4f, DOWN = 5.6f, TURN = 6f, APART = 100f;    // units, and degrees
        Stretch floor = floors[i];
        bool isLeft = i > 0 && floor.Top - floors[i - 1].Top >= HIGH, isRight = i < floors.Count - 1 && floor.Top - floors[i + 1].Top >= HIGH;
        if (!isLeft && !isRight) return null;
        float room = floor.Width;    // the same earth goes on behind it
        int way = isLeft ? 1 : -1;
        for (int j = i + way; j >= 0 && j < floors.Count && !floors[j].IsPit && MathF.Abs(floors[j].Top - floor.Top) <= HILL; j += way) room += floors[j].Width;
        if (room < 2f * HALF) return null;
        float x = isLeft ? floor.Left + HALF : floor.Right - HALF;
        if (x - last < APART) return null;
        easel.Draw("sunk-giant", "Ground", x, floor.Top - DOWN, new Vector2(way, 1f), SUNK, -TURN * way, Easel.Write(Light.Mix(DeepOf(easel), easel.Light.Far, 0.16f)));
        return x;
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
            int row = 1;
            for (float y = floor.Top - 1f; y > ground - 1f; y -= 1f, row++) easel.Draw(FILLS[(i * 5 + row * 3) % FILLS.Length], "Ground", x, y, EARTH);
        }
        if (x >= floor.Right) return;
        easel.Draw("top-a", "Ground", x, floor.Top, new Vector2(floor.Right - x, 1f), EARTH);
        easel.Draw("bed-a", "Ground", x, floor.Top - 1f, new Vector2(floor.Right - x, 1f), EARTH);
    }

    /// <summary>So that a long road is no ruler's edge. Nobody steps on them: they are too low.</summary>
    private static void PaintSwells(Easel easel, Stretch floor, Dice dice)
    {
        const float LENGTH = 4f, EDGE_ROOM = 0.4f;    // units
        for (float x = floor.Left + dice.Float(EDGE_ROOM, 3f); x < floor.Right - LENGTH; x += dice.Float(1f, 4f))
        {
            float size = MathF.Min(dice.Float(0.7f, 1.5f), (floor.Right - EDGE_ROOM - x) / LENGTH);
            easel.Draw("swell", "Ground", x, floor.Top, new Vector2(size, 1f), SUNK);
            x += size * LENGTH;
        }
    }

    private static void PaintPit(Easel easel, Stretch pit, float rim, float bottom)
    {
        Colour mist = easel.Light.Haze;
        easel.Cover(pit.Left, rim - CLEAR, pit.Width, rim - CLEAR - bottom, PIT);
        easel.Wash("Ground", pit.Left, rim, pit.Width, CLEAR, MIST, mist with { A = 0 }, mist);
        easel.Wash("Ground", pit.Left, rim - CLEAR, pit.Width, rim - CLEAR - pit.Top, MIST, mist, mist);
        for (float x = pit.Left; x < pit.Right; x += 1f) easel.Draw("pit-a", "Ground", MathF.Min(x, pit.Right - 1f), pit.Top, EARTH);
        PaintDepth(easel, pit, pit.Top - 1f, bottom);
    }

    private static void PaintDepth(Easel easel, Stretch floor, float top, float bottom)
    {
        Colour deep = DeepOf(easel);
        easel.Wash("Ground", floor.Left, top, floor.Width, DARKENS, EARTH, easel.Bed, deep);
        easel.Wash("Ground", floor.Left, top - DARKENS, floor.Width, top - DARKENS - bottom, EARTH, deep, deep);
    }

    /// <summary>Beside a higher floor the earth takes on its colours, which lie higher up, too: else a line would go down from every step.</summary>
    private static void Blend(Easel easel, Stretch low, Stretch high, float x, float bottom)
    {
        const float REACH = 3.5f;              // units
        const float LOWEST = 0.6f;             // units: beside a belt's groove the same layers go on
        const float OVER = 0.02f;              // units, against seams
        if (high.IsPit || high.Top - low.Top < LOWEST) return;
        float way = low.Left < high.Left ? -1f : 1f, width = MathF.Min(REACH, low.Width) * way, top = low.Top - GRASS, dark = high.Top - BED - DARKENS;
        x -= OVER * way;
        Colour bed = easel.Bed, deep = DeepOf(easel);
        float even = MathF.Min(top, high.Top - BED), end = MathF.Min(top, dark);
        easel.Fade(x, top, width, top - even, BLEND, bed, bed);
        easel.Fade(x, even, width, even - end, BLEND, Light.Mix(bed, deep, (high.Top - BED - even) / DARKENS), deep);
        easel.Fade(x, end, width, end - bottom, BLEND, deep, deep);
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
        if (height >= ROOTED) easel.Draw("side-root", "Ground", x, floor.Top - ROOT_DOWN, new Vector2(isRight ? ROOT : -ROOT, ROOT), EDGE);
    }
}
