namespace Halvanes;

/// <summary>Paints what lies behind the road: sky and coin, far woods, trees in three layers, and the haze between them.</summary>
/// <param name="number">Of the level on its map, from 0.</param>
public sealed class Backdrop(Easel easel, List<Stretch> floors, Landmark? landmark, int number, Dice dice)
{
    private const float VIEW = 20.7f;              // units that the camera sees
    private const float CLOUDS = 60f, FAR = 30f, MID = 12f, NEAR = 4f;    // units behind the road
    private const float LARGER = (10f + CLOUDS) / 10f;    // what is as far away as clouds is seen that many times smaller
    private const float LARGER_NEAR = (10f + NEAR) / 10f, LARGER_FAR = (10f + FAR) / 10f;
    private const float HORIZON = 0.36f;           // as seen: the foot of the far wood. The sky ends here, for nothing is painted twice
    private const float GROUND = -0.4f;            // where trunks stand, as seen
    private const float WAY = 5f;                  // units that the coin is overtaken in a level
    private const float HALO_SCALE = 0.45f;        // in which it is drawn: soft things need no more
    private const int HALFWAY = 3, END = 7;        // the levels in which the map's keeper is met
    private const float ARENA = 14f;               // units from the level's end to the middle of his arena

    private static readonly string[] TREES = ["tree-a", "tree-c", "tree-b", "tree-e", "tree-c", "tree-d"];

    private readonly float m_length = floors[^1].Right;
    private readonly Easel m_land = easel.With("Horizon");

    private bool IsKeeperHere => number is HALFWAY or END;

    public void Paint()
    {
        Light light = easel.Light;
        PaintSky();
        string haze = Easel.Write(light.Haze), mesas = Easel.Mix(light.Far, light.Haze, 0.4f);
        Colour woods = Light.Mix(light.Far, light.Haze, 0.7f), below = Light.Mix(woods, light.Haze, 0.45f);
        Row(FAR, 40f, 8f, x => m_land.DrawFar("far-mesa", "Far", FAR, x, 0.6f, new Vector2(dice.Float(0.85f, 1f)), 0, mesas, haze));
        PaintLandmark();
        Row(FAR, 6.5f, 0f, x =>
        {
            Vector2 size = new(dice.Int(0, 3) == 0 ? -1.1f : 1.1f, 0.85f);
            m_land.DrawFar("far-wood", "Far", FAR, x, 0.4f, size, 1, Easel.Write(woods), Easel.Write(below));
        }, 0f);
        m_land.WashFar("Far", FAR, m_length, HORIZON, -1.3f, 1, below, light.Haze);
        m_land.WashFar("Far", FAR, m_length, -1.3f, -9f, 1, light.Haze, light.Haze);
        float apart = (landmark is null ? 1f : 1.25f) / light.Wood;    // a large shape wants room, and costs as much as some trees
        PaintTrees("Far", FAR, 3.6f * apart, 0.6f, 0.9f, light.Far, 0f, 0.6f + 0.4f * light.Mist, 2);
        PaintKeeper();
        PaintTrees("Mid", MID, 5.2f * apart, 0.8f, 1f, light.Mid, 0.5f, 0.25f + 0.6f * light.Mist, 0);
        Row(MID, 6f, 1.5f, x =>
        {
            if (IsOpen(x, MID)) return;
            string bush = dice.Int(0, 2) == 0 ? "bush-a" : "bush-b";
            Vector2 side = new(dice.Int(0, 2) == 0 ? -1f : 1f, 1f);
            m_land.DrawFar(bush, "Mid", MID, x, GROUND, side, 4, Easel.Mix(light.Mid, light.Far, 0.4f), haze);
        });
        PaintMist();
        PaintNear();
        PaintFalls();
    }

    private void PaintSky()
    {
        Light light = easel.Light;
        m_land.WashFar("Sky", FAR, m_length, 20f, 8.1f, 0, light.Top, light.Top);
        m_land.WashFar("Sky", FAR, m_length, 8.1f, 4.5f, 0, light.Top, light.High);
        m_land.WashFar("Sky", FAR, m_length, 4.5f, 1.5f, 0, light.High, light.Low);
        m_land.WashFar("Sky", FAR, m_length, 1.5f, HORIZON, 0, light.Low, light.Haze);
        PaintCoin();
        Easel wind = m_land.With("Drift", ("speed", new Vector2(light.Wind * 0.12f, 0f)), ("room", new Vector2(30f, 0f)));
        string[] clouds = ["sky-cloud-a", "sky-cloud-c", "sky-cloud-b"];
        string cloud = Easel.Mix(light.Low, Colour.White, 0.4f) + "bf";
        for (int i = 0; i < 5; i++) wind.DrawFar(clouds[i % clouds.Length], "Sky", CLOUDS, i * 6f * LARGER, dice.Float(5.2f, 6.6f), Vector2.One, 5, cloud);
        PaintFlock();
    }

    /// <summary>So far away that it all but rides along; in a level's m_length it is overtaken all the same.</summary>
    private void PaintCoin()
    {
        Light light = easel.Light;
        float larger = MathF.Max(20f, (m_length - VIEW) / WAY), distance = 10f * larger - 10f, x = m_length / 2f + light.Coin.X * larger;
        string colour = Easel.Mix(Colour.White, light.Haze, 0.35f);
        m_land.DrawFar("sky-halo", "Sky", distance, x, light.Coin.Y, new Vector2(light.Size / HALO_SCALE), 3, colour);
        m_land.DrawFar("sky-coin", "Sky", distance, x, light.Coin.Y, new Vector2(light.Size), 4, colour);
    }

    /// <summary>A few birds, all on their way to the same place.</summary>
    private void PaintFlock()
    {
        Easel flight = m_land.With("Drift", ("speed", new Vector2(0.35f, 0f)), ("room", new Vector2(34f, 0f)), ("flutter", 0.7f));
        string colour = Easel.Mix(easel.Light.Near, easel.Light.Far, 0.35f);
        float y = dice.Float(5.2f, 6f);
        for (int i = 0; i < 5; i++)
            flight.DrawFar("bird", "Sky", CLOUDS, i * 0.75f * LARGER, y + (i % 2 == 0 ? 0f : 0.3f) - i * 0.1f, new Vector2(dice.Float(0.35f, 0.55f)), 6, colour);
    }

    /// <summary>Leaves, rain or snow, as the map has it.</summary>
    private void PaintFalls()
    {
        Light light = easel.Light;
        if (light.Falls == 0) return;
        Easel air = easel.With("Drift", ("speed", new Vector2(light.Wind, -easel.Map.Falls)), ("room", new Vector2(24f, 14f)), ("flutter", easel.Map.Flutter));
        string colour = Easel.Mix(light.Mid, light.Edge, 0.6f);
        for (int i = 0; i < light.Falls; i++)
            air.DrawFar("fall", "Near", dice.Float(0.5f, 5f), dice.Float(0f, 24f), dice.Float(0f, 14f), new Vector2(dice.Float(0.6f, 1.1f)), 6, colour);
    }

    /// <summary>In sight from the first step to the last. Only where a keeper is met it is gone by then.</summary>
    private void PaintLandmark()
    {
        const float HEIGHT = 5.5f;                                // of its middle, as seen
        const float FIRST = 5f, LAST = -4f, GONE = -17f;          // units from the picture's middle, as seen
        const float SWING = 3f;                                   // seconds from one side to the other
        if (landmark is null) return;
        Light light = easel.Light;
        float last = IsKeeperHere ? GONE : LAST, larger = MathF.Max(LARGER_FAR, (m_length - VIEW) / (FIRST - last));
        float distance = 10f * larger - 10f, x = VIEW / 2f + FIRST * larger;
        bool isPale = Brightness(light.Far) - Brightness(light.High) > Brightness(light.High) - Brightness(light.Mid);    // by night it stands before a dark sky
        string colour = isPale ? Easel.Write(light.Far) : Easel.Mix(light.Far, light.Mid, 0.75f), foot = Easel.Mix(light.Far, light.Haze, 0.4f);
        m_land.DrawFar(landmark.Sheet + "/stands", "Far", distance, x, HEIGHT, Vector2.One, 0, colour, foot);
        if (landmark.Turns == 0f && landmark.Sways == 0f) return;
        Element moving = m_land.DrawFar(landmark.Sheet + "/moves", "Far", distance, x, HEIGHT, Vector2.One, 0, colour);
        if (landmark.Turns != 0f) m_land.Add(moving, "Rotation", ("angle", landmark.Turns));
        else m_land.Add(moving, "PendulumRotation", ("angle", landmark.Sways), ("time", SWING));
    }

    private static int Brightness(Colour colour) => colour.R + 2 * colour.G + colour.B;

    /// <summary>The map's keeper is seen from afar, larger in each level, and from the third one on he looks back. Where he is met stands what he keeps.</summary>
    private void PaintKeeper()
    {
        const float FOOT = 0.4f;    // as seen
        const int FIRST_LOOK = 2;
        if (IsKeeperHere)
        {
            PaintPlace();
            return;
        }
        float size = 0.6f + 0.08f * Math.Clamp(number, 0, END), x = m_length * 0.7f;
        float y = FOOT + 2.4f * size;
        Colour far = easel.Light.Far;
        string foot = Easel.Write(easel.Light.Haze);    // from a high road one sees where he ends
        m_land.DrawFar("far-warden", "Far", FAR, x, y, new Vector2(size), 5, Easel.Mix(far, easel.Light.Mid, 0.1f), foot);
        m_land.DrawFar("far-warden-lit", "Far", FAR, x, y, new Vector2(size), 6, Easel.Mix(far, easel.Light.Edge, 0.4f));
        if (number >= FIRST_LOOK) m_land.DrawFar("far-warden-eye", "Far", FAR, x - 0.26f * size * (10f + FAR) / 10f, y + 0.42f * size, new Vector2(size), 7);
    }

    /// <summary>His gate, his station, his kennel: behind the arena, so that nobody takes one fight for another.</summary>
    private void PaintPlace()
    {
        Light light = easel.Light;
        float x = m_length - ARENA, foot = floors[^1].Top / LARGER_FAR;
        m_land.DrawFar("far-place", "Far", FAR, x, foot, Vector2.One, 5, Easel.Mix(light.Far, light.Mid, 0.5f), Easel.Mix(light.Far, light.Haze, 0.3f));
        m_land.DrawFar("far-place-lit", "Far", FAR, x, foot, Vector2.One, 6, Easel.Mix(light.Far, light.Edge, 0.6f));
    }

    /// <summary>Nothing stands before what the keeper keeps.</summary>
    private bool IsOpen(float x, float distance)
    {
        const float HALF = 5f;    // units as seen
        return IsKeeperHere && MathF.Abs(x - m_length + ARENA) < HALF * (10f + distance) / 10f;
    }

    /// <summary>Over a drop one sees where the trunks end: there they stand in the haze.</summary>
    private void PaintMist()
    {
        const float CLEAR = -0.5f, FULL = -1.9f, DEEP = -2.7f;    // as seen: no trunk ends lower
        Colour haze = easel.Light.Haze;
        m_land.WashFar("Mid", MID, m_length, CLEAR, FULL, 6, haze with { A = 0 }, haze);
        m_land.WashFar("Mid", MID, m_length, FULL, DEEP, 6, haze, haze);
    }

    private void PaintTrees(string depth, float distance, float every, float small, float large, Colour colour, float lit, float haze, int order)
    {
        string all = Easel.Write(colour), foot = Easel.Mix(colour, easel.Light.Haze, haze), stripe = Easel.Mix(colour, easel.Light.Edge, lit);
        int tree = dice.Int(0, TREES.Length);
        Row(distance, every, 0.5f, x =>
        {
            string part = TREES[tree++ % TREES.Length];
            if (IsOpen(x, distance)) return;
            float size = dice.Float(small, large);
            Vector2 scale = new(dice.Int(0, 2) == 0 ? -size : size, size);
            m_land.DrawFar(part, depth, distance, x, 0f, scale, order, all, foot);
            if (lit > 0f) m_land.DrawFar(part + "-lit", depth, distance, x, 0f, scale, order + 1, stripe, foot);
        });
    }

    private void PaintNear()
    {
        Light light = easel.Light;
        string colour = Easel.Write(light.Near), lit = Easel.Mix(light.Near, light.Edge, 0.35f);
        string foot = Easel.Mix(light.Near, light.Low, 0.5f);    // paler, also by night: ink figures pass before it
        string trees = easel.Map.Near;
        int tree = Math.Max(number, 0);    // the next level begins with another one
        Row(NEAR, 18f / light.Wood, -1f, x =>
        {
            string part = $"near-{trees[tree++ % trees.Length]}";
            if (IsOpen(x, NEAR)) return;
            Vector2 scale = new(tree % 2 == 0 ? -1f : 1f, 1f);
            float ground = GROUND + LowestAround(x) / LARGER_NEAR;
            easel.DrawFar(part, "Near", NEAR, x, ground, scale, 0, colour, foot);
            easel.DrawFar(part + "-lit", "Near", NEAR, x, ground, scale, 1, lit, foot);
        });
        Easel frame = easel.With("PictureFrame", ("hangs", true));
        if (easel.Map.Vines) frame.Add("Meadow", ("wind", light.Wind));
        Row(NEAR, 7f / light.Wood, 3f, x => frame.DrawFar("vine", "Near", NEAR, x, 9.8f, new Vector2(dice.Float(1.2f, 2f)), 2, colour), 0.6f);
    }

    /// <summary>Where a trunk stands so that neither a pit nor a lower road shows its foot.</summary>
    private float LowestAround(float x)
    {
        const float AROUND = 7f;    // units
        float lowest = float.MaxValue;
        foreach (Stretch floor in floors)
            if (floor.Right > x - AROUND && floor.Left < x + AROUND) lowest = MathF.Min(lowest, floor.Top);
        return lowest < float.MaxValue ? lowest : 0f;
    }

    /// <summary>One after the other, as far as the camera can ever see at that distance.</summary>
    /// <param name="every">Units as seen, about.</param>
    /// <param name="loose">How much of that a step may differ.</param>
    private void Row(float distance, float every, float first, Action<float> draw, float loose = 0.2f)
    {
        float larger = (10f + distance) / 10f, half = VIEW / 2f;
        float width = VIEW + MathF.Max(0f, m_length - VIEW) / larger;
        for (float seen = first; seen < width + 3f; seen += every * dice.Float(1f - loose, 1f + loose)) draw(half - half * larger + seen * larger);
    }
}
