namespace Halvanes;

/// <summary>The colours of a map's scenery. Its drawings are white: the layer tints them.</summary>
public readonly record struct Palette(Colour Far, Colour Mid, Colour Near, Colour Haze, Colour Edge)
{
    private static readonly Palette[] MAPS =
    [
        New(0x93cdb3, 0x4fa59c, 0x1f6b74, 0xffe6b4, 0xf6f7b4), New(0xa9d3e6, 0x6fa3cc, 0x2c5688, 0xeef8f0, 0xffe9c4),
        New(0xecc0ad, 0xc98b92, 0x7a4a68, 0xffe9cc, 0xffeeb8), New(0xcfa3c6, 0x8a74b4, 0x403f80, 0xffd9c4, 0xffe1d2),
        New(0x5c9fb0, 0x2f6d92, 0x173a63, 0xb9dfcf, 0xbff2e2), New(0x7d9050, 0x45543f, 0x201d2a, 0xdcf28e, 0xe0ff9a),
        New(0xc3bfce, 0x8a8599, 0x35313f, 0xffffff, 0xffffff),
    ];

    public static Palette Of(int map) => MAPS[Math.Clamp(map, 0, MAPS.Length - 1)];

    /// <summary>As content files write it.</summary>
    public static string Mix(Colour one, Colour other, float part)
    {
        int Blend(byte a, byte b) => (int)MathF.Round(a + (b - a) * part);
        return $"#{Blend(one.R, other.R):x2}{Blend(one.G, other.G):x2}{Blend(one.B, other.B):x2}";
    }

    private static Palette New(int far, int mid, int near, int haze, int edge) => new(At(far), At(mid), At(near), At(haze), At(edge));
    private static Colour At(int rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
}
