using System.Globalization;

namespace Halvanes;

/// <summary>What stands on the floor, hangs over it or lies in it.</summary>
public partial class Road
{
    private const float SHELF_HEIGHT = 0.4f;   // of a branch one stands on
    private const float FLOOR_HEIGHT = 0.6f;   // of one that hangs in the air
    private const float TREE_LENGTH = 6f;      // from here on a tree carries it, else a post
    private const float COIN_HEIGHT = 0.8f;
    private const string PALER = "#d2f0ff";
    private const float JUMP_WIDTH = 4.7f, JUMP_HEIGHT = 3.83f;
    private const float THORN_HEIGHT = 0.5f;
    private const string GREY_WOOD = "1234";   // maps whose posts are drawn in grey; on later ones signs hang there, in their own colours

    private static readonly string[] BRANCHES = ["branch-a", "branch-b", "branch-a", "branch-c", "branch-a"], THORNS = ["thorns-b", "thorns-c", "thorns-a"];
    private static readonly string[] UNDER = ["under-a", "under-c", "under-b"];
    private static readonly string[] CRATES = ["CoinCrate", "WeaponCrate", "CoinCrate", "SupportCrate", "CoinCrate"];

    private int m_crates;

    public void Coins(float x, float y, int count, float stepX = 1f, float stepY = 0f)
    {
        for (int i = 0; i < count; i++) Coin(i, x + i * stepX, y + COIN_HEIGHT + i * stepY);
    }

    /// <summary>Coins where a jump goes.</summary>
    /// <param name="x">Its highest point.</param>
    public void Arc(float x, int count, float step = 1.2f)
    {
        for (int i = 0; i < count; i++)
        {
            float aside = (i - (count - 1) / 2f) * step, part = aside / (JUMP_WIDTH / 2f);
            Coin(i, x + aside, COIN_HEIGHT + JUMP_HEIGHT * (1f - part * part) * 0.75f);
        }
    }

    /// <summary>Each turns a moment after the one before it: a glint runs along the row, the way to go. From the second map on they are of silver, on the last one of gold: what one still wants is dearer by then.</summary>
    private void Coin(int number, float x, float y)
    {
        const int FRAMES = 16, LATER = 2, SILVER = 1, GOLD = 6;    // maps, from 0
        Put(map < SILVER ? "PCoin" : map < GOLD ? "PSilverCoin" : "PGoldCoin", x, y, ("firstFrame", FRAMES - 1 - number * LATER % FRAMES));
    }

    /// <summary>Three in five hold coins, one a weapon, one a support. On the way home a weapon would come too late.</summary>
    public void Crate(float x, float y = 0f)
    {
        string crate = CRATES[m_crates++ % CRATES.Length];
        Put(IsWayHome && crate == "WeaponCrate" ? "CoinCrate" : crate, x, y);
    }

    /// <summary>Side by side, and every second one a little paler: one tells them apart when they crowd.</summary>
    public void Foes(string[] who, float left, float right, float y = 0f)
    {
        for (int i = 0; i < who.Length; i++)
        {
            Element foe = Put(who[i], left + (right - left) * (i + 0.5f) / who.Length, y);
            if (i % 2 == 1) Set(foe, "colour", PALER);
        }
    }

    /// <summary>With scenery="1" it looks like those of the first map.</summary>
    private Element BranchOf(Element thing, Vector2 at, float n)
    {
        m_look = LevelBuilder.Take(thing, "scenery")?.Value;
        Element branch = Branch(at.X, at.Y, n);
        m_look = null;
        return branch;
    }

    /// <summary>A branch that also carries him a little past both ends.</summary>
    public void Shelf(float x, float y, float length)
    {
        Branch(x, y, length);
        AddLip(m_start.X + x - LIP, m_start.Y + y);
        AddLip(m_start.X + x + length, m_start.Y + y);
    }

    /// <summary>One jumps up through it, and leaves it at an open end.</summary>
    public Element Branch(float x, float y, float length)
    {
        Element branch = Put("Branch", x, y, ("size", new Vector2(length, SHELF_HEIGHT)), ("offset", new Vector2(length / 2f, -SHELF_HEIGHT / 2f)));
        for (int i = 0; i < length; i++) AddPart(branch, BRANCHES[i % BRANCHES.Length], i, 0f);
        AddPart(branch, "branch-end", length, 0f, BEHIND + 1);    // earth beside it hides its leaves
        Set(AddPart(branch, "branch-end", 0f, 0f, BEHIND + 1), "scale", new Vector2(-1f, 1f));
        if (y > PIT_DEPTH)
        {
            Hang(branch, 0.3f);
            Hang(branch, length - 0.3f);
            return branch;
        }
        AddPart(branch, length < TREE_LENGTH ? "shelf-post" : "shelf-tree", MathF.Min(length / 2f, 1.9f), 0f, BEHIND);
        if (length >= TREE_LENGTH) AddPart(branch, "shelf-post", length - 1.6f, 0f, BEHIND);
        return branch;
    }

    /// <summary>From somewhere above the picture.</summary>
    private void Hang(Element thing, float x)
    {
        const float WIDTH = 0.06f, LENGTH = 14f;
        Element rope = AddPart(thing, "rope", x, LENGTH, BEHIND - 1);
        Set(rope, "size", new Vector2(WIDTH, LENGTH));
        Set(rope, "pivot", new Vector2(0.5f, 1f));
    }

    /// <summary>A beam that nobody jumps through, from its upper left corner.</summary>
    public Element Solid(float x, float top, Vector2 size)
    {
        const float BLOCK = 2f;    // units: so wide is no room's wall, but a block in a shaft. One sees it from all sides
        Element beam = Put("Beam", x, top, ("size", size), ("offset", size * new Vector2(0.5f, -0.5f)));
        bool isWall = size.Y > size.X, isBlock = isWall && size.X >= BLOCK;
        Set(AddWall(beam, isBlock ? "deep-b" : "deep-a", size, -1).Children[0], "solid", true);
        for (float down = 0f; isWall && down < size.Y - 0.5f; down += 1f)
        {
            Set(AddPart(beam, "plank", size.X, -down), "angle", -90f);
            if (isBlock) Set(AddPart(beam, "plank", 0f, -down - 1f), "angle", 90f);
        }
        if (isWall && !isBlock) return beam;
        for (float along = 0f; along < size.X - 0.5f; along += 1f) AddPart(beam, "plank", along, 0f, 1);
        for (int i = 0; i < size.X - 0.9f; i++) AddPart(beam, UNDER[i % UNDER.Length], i, -size.Y);
        AddPart(beam, "plank-end", size.X, 0f, 2);
        Set(AddPart(beam, "plank-end", 0f, 0f, 2), "scale", new Vector2(-1f, 1f));
        return beam;
    }

    public Element Thorns(float x, float y, float length)
    {
        Element thorns = NewThorns(m_start + new Vector2(x, y), length);
        Things.Add(thorns);
        return thorns;
    }

    /// <param name="at">Its left end, in the level.</param>
    public Element NewThorns(Vector2 at, float length)
    {
        Element thorns = New("Thorns", ("at", at), ("size", new Vector2(length, THORN_HEIGHT)), ("offset", new Vector2(length, THORN_HEIGHT) / 2f));
        for (float x = 0f; x <= length; x += 1f) Taken.Add(at.X + x);
        for (int i = 0; i < length; i++) AddPart(thorns, THORNS[i % THORNS.Length], MathF.Min(i, length - 1f), 0f, 2);
        return thorns;
    }

    /// <summary>A drawing of the map's scenery that belongs to a thing, or of the sheet that its name tells.</summary>
    public Element AddPart(Element thing, string part, float x, float y, int order = 0, string depth = "Ground")
    {
        Element look = Add(thing, "Object", ("at", new Vector2(x, y)));
        string sheet = m_look ?? $"{Math.Max(map, 0) + 1}";
        Element picture = Add(look, "Picture", ("sprite", part.Contains('/') ? part : $"scenery-{sheet}/{part}"), ("depth", depth), ("order", 10 + order));
        bool isWood = GREY_WOOD.Contains(sheet, StringComparison.Ordinal) && part.StartsWith("shelf-", StringComparison.Ordinal);
        if (!Array.Exists(THORNS, thorn => thorn == part)) Set(picture, "colour", Easel.Write(isWood ? Wood : Tint));    // danger is pink in any light
        return look;
    }

    /// <summary>One that is the same all over, as large as wanted, from its upper left corner.</summary>
    public Element AddWall(Element thing, string part, Vector2 size, int order = 0, string depth = "Ground")
    {
        Element look = AddPart(thing, part, 0f, 0f, order, depth);
        Set(look, "size", size);
        Set(look, "pivot", new Vector2(0f, 1f));
        return look;
    }
}
