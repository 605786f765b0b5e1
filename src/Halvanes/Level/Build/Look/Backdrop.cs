namespace Halvanes;

/// <summary>Paints what lies behind the road: sky and coin, far woods, trees in three layers, and the haze between them.</summary>
public sealed class Backdrop(Easel easel, float length, Dice dice)
{
    private const float VIEW = 20.7f;              // units that the camera sees
    private const float SKY = 990f, FAR = 30f, MID = 12f, NEAR = 4f;    // units behind the road; the sky all but rides along
    private const float SKY_SCALE = 0.3f;          // in which it is drawn: soft things need no more
    private const float GROUND = -0.4f;            // where trunks stand, as seen

    private static readonly string[] TREES = ["tree-a", "tree-c", "tree-b", "tree-e", "tree-c", "tree-d"];

    public void Paint()
    {
        Palette colours = easel.Palette;
        PaintSky();
        string haze = Palette.Mix(colours.Haze, colours.Haze, 0f), woods = Palette.Mix(colours.Far, colours.Haze, 0.7f), mesas = Palette.Mix(colours.Far, colours.Haze, 0.4f);
        Row(FAR, 40f, 8f, x => easel.DrawFar("far-mesa", "Far", FAR, x, 0.6f, new Vector2(dice.Float(0.85f, 1f)), 0, mesas, haze));
        Row(FAR, 6.5f, 0f, x => easel.DrawFar("far-wood", "Far", FAR, x, 0.4f, new Vector2(dice.Int(0, 3) == 0 ? -1.1f : 1.1f, 0.85f), 1, woods, haze), 0f);
        PaintTrees("Far", FAR, 3.6f, 0.6f, 0.9f, colours.Far, 0f, 0.8f, 2);
        PaintKeeper();
        PaintTrees("Mid", MID, 5.2f, 0.8f, 1f, colours.Mid, 0.5f, 0.5f, 0);
        Row(MID, 6f, 1.5f, x => easel.DrawFar(dice.Int(0, 2) == 0 ? "bush-a" : "bush-b", "Mid", MID, x, GROUND, new Vector2(dice.Int(0, 2) == 0 ? -1f : 1f, 1f), 4, Palette.Mix(colours.Mid, colours.Far, 0.4f), haze));
        PaintNear();
    }

    private void PaintSky()
    {
        float middle = length / 2f;
        easel.DrawFar("sky-view", "Sky", SKY, middle, 0f, new Vector2(1f / SKY_SCALE), 0);
        easel.DrawFar("sky-coin", "Sky", SKY, middle, 3.7f, Vector2.One, 4);
        string[] clouds = ["sky-cloud-a", "sky-cloud-c", "sky-cloud-b"];
        int cloud = 0;
        Row(60f, 6f, 1f, x => easel.DrawFar(clouds[cloud++ % clouds.Length], "Sky", 60f, x, dice.Float(5.2f, 6.6f), Vector2.One, 5, "#ffffffbf"));
        Row(60f, 16f, 5f, PaintFlock);
    }

    /// <summary>A few birds, all on their way to the same place.</summary>
    private void PaintFlock(float x)
    {
        const float SKY_DISTANCE = 60f, LARGER = 7f;    // what is as far away is seen that many times smaller
        string colour = Palette.Mix(easel.Palette.Near, easel.Palette.Far, 0.35f);
        float y = dice.Float(5.2f, 6f);
        for (int i = 0; i < 4; i++)
            easel.DrawFar("bird", "Sky", SKY_DISTANCE, x + i * 0.75f * LARGER, y + (i % 2 == 0 ? 0f : 0.3f) - i * 0.1f, new Vector2(dice.Float(0.35f, 0.55f)), 6, colour);
    }

    /// <summary>The map's keeper is seen once from afar, long before he is met.</summary>
    private void PaintKeeper()
    {
        float x = length * 0.7f;
        Colour far = easel.Palette.Far;
        easel.DrawFar("far-warden", "Far", FAR, x, 2.8f, Vector2.One, 5, Palette.Mix(far, easel.Palette.Mid, 0.1f));
        easel.DrawFar("far-warden-lit", "Far", FAR, x, 2.8f, Vector2.One, 6, Palette.Mix(far, easel.Palette.Edge, 0.4f));
        easel.DrawFar("far-warden-eye", "Far", FAR, x - 0.26f * (10f + FAR) / 10f, 3.22f, Vector2.One, 7);
    }

    private void PaintTrees(string depth, float distance, float every, float small, float large, Colour colour, float lit, float haze, int order)
    {
        string all = Palette.Mix(colour, colour, 0f), foot = Palette.Mix(colour, easel.Palette.Haze, haze), stripe = Palette.Mix(colour, easel.Palette.Edge, lit);
        int tree = dice.Int(0, TREES.Length);
        Row(distance, every, 0.5f, x =>
        {
            string part = TREES[tree++ % TREES.Length];
            float size = dice.Float(small, large);
            Vector2 scale = new(dice.Int(0, 2) == 0 ? -size : size, size);
            easel.DrawFar(part, depth, distance, x, 0f, scale, order, all, foot);
            if (lit > 0f) easel.DrawFar(part + "-lit", depth, distance, x, 0f, scale, order + 1, stripe, foot);
        });
    }

    private void PaintNear()
    {
        Palette colours = easel.Palette;
        string colour = Palette.Mix(colours.Near, colours.Near, 0f), lit = Palette.Mix(colours.Near, colours.Edge, 0.35f);
        string[] trees = ["near-a", "near-c", "near-b"];
        int tree = 0;
        Row(NEAR, 18f, -1f, x =>
        {
            string part = trees[tree++ % trees.Length];
            Vector2 scale = new(tree % 2 == 0 ? -1f : 1f, 1f);
            easel.DrawFar(part, "Near", NEAR, x, GROUND, scale, 0, colour);
            easel.DrawFar(part + "-lit", "Near", NEAR, x, GROUND, scale, 1, lit);
        });
    }

    /// <summary>One after the other, as far as the camera can ever see at that distance.</summary>
    /// <param name="every">Units as seen, about.</param>
    /// <param name="loose">How much of that a step may differ.</param>
    private void Row(float distance, float every, float first, Action<float> draw, float loose = 0.2f)
    {
        float larger = (10f + distance) / 10f, half = VIEW / 2f;
        float width = VIEW + MathF.Max(0f, length - VIEW) / larger;
        for (float seen = first; seen < width + 3f; seen += every * dice.Float(1f - loose, 1f + loose)) draw(half - half * larger + seen * larger);
    }
}
