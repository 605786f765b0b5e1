namespace Halvanes;

/// <summary>The hour and the weather of a level, so that no two look alike. A level's file names it.</summary>
/// <param name="Top">Of the sky, then down to the horizon.</param>
/// <param name="Haze">There, and wherever something stands far away.</param>
/// <param name="Near">What stands right behind the road. The woods between it and the haze are mixed from both.</param>
/// <param name="Coin">Where it stands half way through the level: units from the picture's middle, and above the road.</param>
/// <param name="Size">Of the coin: it looks larger when it is low.</param>
/// <param name="Mist">0 to 1: how far the woods stand in the haze.</param>
/// <param name="Wind">Units per second; below 0 it blows to the left.</param>
/// <param name="Falls">How many leaves, drops or flakes are in sight.</param>
/// <param name="Wood">How thick it is: 1 is usual, less a clearing.</param>
/// <param name="Sound">What one hears there: a loop in "air.sound".</param>
public sealed record Light(string Name, Colour Top, Colour High, Colour Low, Colour Haze, Colour Near, Vector2 Coin, float Size, float Mist, float Wind, int Falls, float Wood, string Sound)
{
    private const int LEVELS = 8;    // of a map

    private static readonly Light[] ALL =
    [
        //  name            sky: top  high      low       haze      near      coin          size   mist   wind   falls wood  sound
        New("Boot",         0x0f2a4a, 0x2f7f93, 0x9fd8bd, 0xc4e6bf, 0x123f5c, 0f,    4.4f,  0.95f, 0.4f,  0.2f,  6,   1f,   "Wood"),

        // Rootwood, 1-1 to 1-8: a morning, from the first light to the forenoon.
        New("FirstLight",   0x2b4f86, 0x7d8fb4, 0xffb59a, 0xffc98f, 0x27466f, -1f,   2f,    1.1f,  0.5f,  0.2f,  4,   0.9f, "Wood"),
        New("Dew",          0x2f9aa4, 0x86d2bd, 0xffeebd, 0xffe0ac, 0x1f6b74, 5.5f,  1.2f,  1.7f,  0.4f,  0.3f,  4,   1f,   "Wood"),
        New("Honey",        0xc98a58, 0xefc788, 0xffe6a4, 0xffefbe, 0x3f6a55, -5f,   5.4f,  0.5f,  0.4f,  0.2f,  8,   0.8f, "Wood"),
        New("Fog",          0x6fa8a6, 0xa9cfc2, 0xdfeadb, 0xeef2e0, 0x3b7478, 1f,    5.2f,  0.75f, 1f,    0.1f,  0,   1.1f, "Wood"),
        New("Breeze",       0x1677b8, 0x5fc3df, 0xd5f3ea, 0xfff3d0, 0x14587f, 6.5f,  6.1f,  0.45f, 0.2f,  2.2f,  14,  0.8f, "Wind"),
        New("Pollen",       0x2f8f5f, 0x8fd07a, 0xe9f59a, 0xfbf3a8, 0x1d5f4a, -9.5f, 3.6f,  1.3f,  0.5f,  -0.4f, 16,  1.2f, "Wood"),
        New("LeafFall",     0x7a4f8a, 0xd58a94, 0xffc09a, 0xffdcae, 0x5a3a63, 3f,    3.2f,  1f,    0.5f,  -0.9f, 22,  1f,   "Wood"),
        New("Forenoon",     0x2a8fc0, 0x84d4d2, 0xf3f7d6, 0xfff0c8, 0x1d6580, 0f,    4.6f,  1.05f, 0.2f,  0.6f,  6,   0.8f, "Wood"),

        // Freight Line, 2-1 to 2-8: late morning, in the yard, the cellar, the steam and the gale.
        New("Delivery",     0x2d7fc4, 0x7cc4e8, 0xdff3ee, 0xfff6dc, 0x2c5688, -6f,   5.6f,  0.5f,  0.3f,  1.2f,  6,   1f,   "Yard"),
        New("Ribbon",       0x4a86c4, 0xa5c9e8, 0xffe4d0, 0xfff0dc, 0x3a5a8c, 3f,    3.6f,  1.05f, 0.4f,  0.8f,  6,   0.9f, "Yard"),
        New("Cellar",       0x16304f, 0x3f6f92, 0xa9c6c4, 0xd9dcc0, 0x1f3f66, 0f,    5.4f,  0.75f, 0.8f,  0f,    0,   1.1f, "Vault"),
        New("Steam",        0x6f93b4, 0xb4cfdd, 0xeef3ef, 0xffffff, 0x46688c, -3f,   4f,    0.9f,  1f,    0.4f,  0,   1f,   "Yard"),
        New("HighWater",    0x1f8a9a, 0x6fcac4, 0xd6f2dc, 0xeef8e0, 0x1f5f78, 7f,    0.8f,  1.7f,  0.4f,  0.8f,  4,   0.8f, "Yard"),
        New("PrintersInk",  0x4a4a9a, 0x9a9ad6, 0xf0d6e0, 0xffeede, 0x3a3f80, -1f,   5f,    0.85f, 0.5f,  0.3f,  14,  1.1f, "Yard"),
        New("Gale",         0x1562b0, 0x58b4ea, 0xd2f0fa, 0xf6fbff, 0x1f4a86, 9f,    4.6f,  1.4f,  0.2f,  4f,    22,  0.9f, "Wind"),
        New("Siding",       0x5a7fb8, 0xc4b8d0, 0xffd9b4, 0xffe9c4, 0x4a5080, 0f,    3.6f,  1.1f,  0.5f,  1f,    6,   0.8f, "Yard"),

        // Scrap Dunes, 3-1 to 3-8: the afternoon, until the shadows are long.
        New("Siesta",       0xb96f93, 0xe8a9a0, 0xfbd9b8, 0xfff0d2, 0x7a4a68, 6f,    6f,    0.5f,  0.4f,  0.4f,  4,   0.9f, "Wind"),
        New("ScrapRain",    0x6a5a7a, 0xb08a94, 0xe8c4ac, 0xf4dcc4, 0x5a4058, -9f,   4f,    1.3f,  0.7f,  0.6f,  18,  1f,   "Wind"),
        New("Gilt",         0xb97f52, 0xe6b981, 0xffe6b8, 0xfff2d2, 0x74503f, 2f,    0.9f,  1.3f,  0.4f,  0.3f,  6,   0.9f, "Wind"),
        New("Glare",        0xdcae97, 0xf6d8ba, 0xfff0d8, 0xfffaf0, 0x8a5f62, 0f,    5.5f,  1f,    0.6f,  0f,    0,   0.7f, "Wind"),
        New("Mirage",       0x5a9aa4, 0xb4cdb8, 0xfbe0b8, 0xfff0d0, 0x5f5a70, -2f,   3.6f,  1.05f, 0.8f,  0.3f,  4,   0.8f, "Wind"),
        New("RiverBed",     0x8a5a9a, 0xd096a8, 0xffc8a8, 0xffe0c0, 0x5f3f70, 6.5f,  5.6f,  0.5f,  0.4f,  -0.4f, 6,   1.1f, "Wind"),
        New("Sandstorm",    0xa8703f, 0xd9a46a, 0xf0cf98, 0xf8e2b4, 0x6f4a3c, 1f,    4.6f,  0.8f,  1f,    -5f,   26,  0.9f, "Wind"),
        New("LongShadows",  0x5f4a8f, 0xb87a9f, 0xff9f8f, 0xffcfa0, 0x4a3566, 0f,    2f,    1.1f,  0.4f,  0.5f,  6,   0.9f, "Wind"),

        // Mast Heights, 4-1 to 4-8: one long sunset.
        New("RushHour",     0x5a5fb0, 0xc48ab4, 0xffb08f, 0xffd9a0, 0x4a4488, -6f,   5.6f,  0.5f,  0.3f,  0.8f,  4,   1f,   "Roofs"),
        New("Updraught",    0x3f6fb4, 0x9fb0dc, 0xffd0c4, 0xffe9d4, 0x3f5590, 8.5f,  3.4f,  1.2f,  0.4f,  2f,    12,  0.8f, "Wind"),
        New("Terrace",      0x7a4a9a, 0xd68ab0, 0xffc4a0, 0xffe4c0, 0x5a3f80, 1f,    1.2f,  1.7f,  0.4f,  0.4f,  4,   1f,   "Wind"),
        New("Afterglow",    0x38478f, 0x9a74b8, 0xf7b0a6, 0xffe0b6, 0x403f80, 0f,    2.6f,  1.1f,  0.4f,  0.4f,  4,   0.9f, "Wind"),
        New("CloudSea",     0x7a8ac8, 0xc8b8e0, 0xffe0dc, 0xfff4ec, 0x5f5f9c, -6.5f, 6f,    0.45f, 1f,    1.2f,  10,  0.7f, "Wind"),
        New("StopLight",    0x5a2f6a, 0xb84f7a, 0xff9a84, 0xffc8a2, 0x4a2a5c, 5f,    4f,    0.9f,  0.4f,  0.4f,  4,   1.1f, "Roofs"),
        New("LastSun",      0x8f4a5f, 0xe08460, 0xffc27a, 0xffe49e, 0x5a3450, 3f,    0.7f,  1.7f,  0.4f,  0.6f,  6,   1f,   "Wind"),
        New("Dusk",         0x1c2a66, 0x4f5fa4, 0xb49ac4, 0xe4c0cc, 0x2a2f66, 4.5f,  5.8f,  0.5f,  0.5f,  0.8f,  8,   0.8f, "Wind"),

        // Arcade Roofs, 5-1 to 5-8: the blue hour, with more rain from roof to roof.
        New("ShopSign",     0x1a2f6a, 0x4a5fb0, 0xc48fc4, 0xf0c8d0, 0x24336e, 6f,    5.8f,  0.5f,  0.4f,  0.2f,  0,   1f,   "Roofs"),
        New("BlueHour",     0x14305c, 0x2b6a98, 0x7cc0bd, 0xb9dfcf, 0x173a63, 2f,    4f,    1f,    0.4f,  0.2f,  6,   1f,   "Roofs"),
        New("Drizzle",      0x24405c, 0x4f7f92, 0x9cc0b8, 0xc8dcc8, 0x24475c, -9f,   3.4f,  1.4f,  0.7f,  0.4f,  22,  1f,   "Rain"),
        New("MoonRise",     0x10204a, 0x2f4f8f, 0x8fa8d0, 0xd4dcec, 0x16295a, 0f,    2.4f,  1.15f, 0.3f,  0.2f,  0,   0.8f, "Roofs"),
        New("LitWindows",   0x1f2a50, 0x4a5a7a, 0xc9a67c, 0xf0d8a2, 0x222f56, 3f,    5.2f,  0.8f,  0.4f,  0.2f,  8,   1.2f, "Roofs"),
        New("GhostLight",   0x0f3a40, 0x2f7a78, 0x8fd4ac, 0xccf0c0, 0x12424c, -3f,   1f,    1.7f,  1f,    0.3f,  10,  0.9f, "Roofs"),
        New("Downpour",     0x0f2036, 0x2a4a6a, 0x6f96a8, 0xa8c4c8, 0x142c48, 6f,    6f,    0.45f, 0.7f,  -1.5f, 34,  1.1f, "Rain"),
        New("Thunder",      0x221a44, 0x4f4484, 0xa08ac0, 0xdcc8e4, 0x2a2352, 0f,    4.2f,  1.05f, 0.5f,  2.5f,  30,  0.9f, "Rain"),

        // Copperworks, 6-1 to 6-8: midnight, hotter from shift to shift, then the fires go out.
        New("NightShift",   0x16131f, 0x2f3a3a, 0x7f9a4e, 0xdcf28e, 0x201d2a, -2f,   4.4f,  1f,    0.4f,  0.3f,  8,   1f,   "Works"),
        New("Warning",      0x1f1a14, 0x5a4a24, 0xb8963f, 0xeed880, 0x2a2220, 6.5f,  5.8f,  0.5f,  0.4f,  0.3f,  8,   1f,   "Works"),
        New("Canteen",      0x1a1a2c, 0x3f4a5c, 0x8fae9c, 0xd4e4b4, 0x20243a, -9f,   4.2f,  1.1f,  0.5f,  0.2f,  4,   0.8f, "Works"),
        New("Furnace",      0x1f1018, 0x5f2a2a, 0xc8703f, 0xfabf7c, 0x2c1a24, 0f,    2.6f,  1.1f,  0.4f,  0.3f,  12,  0.9f, "Works"),
        New("Verdigris",    0x0f1f24, 0x1f5a54, 0x5fb48f, 0xb4f0b4, 0x142a30, 5f,    0.8f,  1.7f,  0.5f,  0.6f,  10,  1.1f, "Works"),
        New("Soot",         0x131318, 0x34343c, 0x8a8a74, 0xd0cca0, 0x1d1c24, -6f,   5.6f,  0.5f,  0.9f,  0.5f,  24,  1f,   "Works"),
        New("Embers",       0x241014, 0x7a2f24, 0xde8442, 0xfdd080, 0x302020, 2f,    3.4f,  1.05f, 0.4f,  0.8f,  28,  1.1f, "Works"),
        New("LastLamp",     0x0f0f1c, 0x232c44, 0x5f7f7a, 0xaad0a0, 0x161a2c, 0f,    4.4f,  1.05f, 0.6f,  0.2f,  6,   0.8f, "Works"),

        // Cold Vault, 7-1: the eclipse.
        New("Eclipse",      0x15131f, 0x56526a, 0xcfcbd8, 0xffffff, 0x35313f, 0f,    4.4f,  1.1f,  0.5f,  0.4f,  24,  1f,   "Vault"),
    ];

    /// <summary>The lesson's comes first, then those of the maps in their order.</summary>
    public static IReadOnlyList<Light> All => ALL;

    /// <summary>Of a level by its indices, as its file names it.</summary>
    public static Light Of(int map, int level) => ALL[map < 0 ? 0 : Math.Min(1 + map * LEVELS + level, ALL.Length - 1)];

    public Colour Far => Mix(High, Haze, 0.25f + 0.4f * Mist);
    public Colour Mid => Mix(Near, High, 0.5f);

    /// <summary>Where the light falls on something.</summary>
    public Colour Edge => Mix(Haze, Colour.White, 0.2f);

    public static Colour Mix(Colour one, Colour other, float part)
    {
        byte Between(byte a, byte b) => (byte)MathF.Round(a + (b - a) * part);
        return new(Between(one.R, other.R), Between(one.G, other.G), Between(one.B, other.B));
    }

    private static Light New(string name, int top, int high, int low, int haze, int near, float x, float y, float size, float mist, float wind, int falls, float wood, string sound) =>
        new(name, At(top), At(high), At(low), At(haze), At(near), new Vector2(x, y), size, mist, wind, falls, wood, "event:/gameplay/Air/" + sound);

    private static Colour At(int rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
}
