namespace Halvanes.Engine;

/// <summary>How a sprite covers one direction of a picture: in a row of slices, each with its share of the sprite.</summary>
internal readonly struct Slices
{
    private const int STRETCHED = 3;      // slices: of these only the middle one grows
    private const float TINY = 0.001f;    // of a tile: less is no tile of its own

    private readonly float m_length, m_tile, m_edge;
    private readonly Vector4 m_places, m_shares;    // where the three begin and end

    private Slices(float length, Vector4 places, Vector4 shares) =>
        (m_length, m_places, m_shares, Count) = (length, places, shares, STRETCHED);

    private Slices(float length, float tile, float edge) =>
        (m_length, m_tile, m_edge, Count) = (length, tile, edge, (int)MathF.Ceiling(length / tile - TINY));

    public int Count { get; }

    /// <summary>Borders shrink where there is no room for both.</summary>
    /// <param name="drawn">Its length as drawn.</param>
    public static Slices Bordered(float length, float drawn, float border)
    {
        float place = MathF.Min(border, length / 2f), share = MathF.Min(border / drawn, 0.5f);
        return new Slices(length, new Vector4(0f, place, length - place, length), new Vector4(0f, share, 1f - share, 1f));
    }

    /// <summary>Again and again. The last one is cut.</summary>
    /// <param name="edge">How much of the sprite is left out on each side, so that no seam shows.</param>
    public static Slices Tiled(float length, float tile, float edge) => new(length, tile, edge);

    /// <summary>Shows the sprite from the offset on, so many times as the scale says. Its first and last row of pixels go on beside it.</summary>
    /// <param name="edge">Half a pixel, as a share of the sprite: beyond it the neighbours in the sheet would shine through.</param>
    public static Slices Clamped(float length, float scale, float offset, float edge)
    {
        float from = Math.Clamp(-offset / scale, 0f, 1f), to = Math.Clamp((1f - offset) / scale, 0f, 1f);
        return new Slices(length, new Vector4(0f, from, to, 1f) * length, new Vector4(Share(0f), Share(from), Share(to), Share(1f)));

        float Share(float place) => Math.Clamp(place * scale + offset, edge, 1f - edge);
    }

    /// <param name="limit">Where the picture ends. What reaches over it is cut off.</param>
    /// <returns>False if nothing is left of it.</returns>
    public bool Find(int slice, float limit, out Vector2 places, out Vector2 shares)
    {
        if (m_tile > 0f)
        {
            places = new Vector2(slice * m_tile, MathF.Min((slice + 1) * m_tile, m_length));
            shares = new Vector2(m_edge, float.Lerp(m_edge, 1f - m_edge, (places.Y - places.X) / m_tile));
        }
        else
        {
            places = new Vector2(m_places[slice], m_places[slice + 1]);
            shares = new Vector2(m_shares[slice], m_shares[slice + 1]);
        }
        if (limit < places.Y)
        {
            shares.Y = float.Lerp(shares.X, shares.Y, (limit - places.X) / (places.Y - places.X));
            places.Y = limit;
        }
        return places.Y > places.X;
    }
}
