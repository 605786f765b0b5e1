namespace Halvanes;

/// <summary>The pipe from level to level. It is lit as far as the player has come.</summary>
public sealed class MapRoad : Component
{
    private const float SHADE_WIDTH = 40f, BODY_WIDTH = 36f, LINE_WIDTH = 8f, LIT_EDGE_WIDTH = 18f, LIT_WIDTH = 9f;    // canvas units
    private const float SHADE_DEPTH = 8f;

    public Vector2[] m_points = [];
    public Colour m_shade, m_body, m_line, m_litEdge, m_lit;

    private readonly List<Area> m_edges = [], m_lights = [];
    private float m_litLength = -1f;

    public float Length { get; private set; }

    protected override void OnCreated()
    {
        Length = LengthTo(m_points[^1]);
        Lay(m_shade, SHADE_WIDTH, new Vector2(0f, -SHADE_DEPTH));
        Lay(m_body, BODY_WIDTH);
        Lay(m_line, LINE_WIDTH);
        m_edges.AddRange(Lay(m_litEdge, LIT_EDGE_WIDTH));
        m_lights.AddRange(Lay(m_lit, LIT_WIDTH));
        Light(0f);
    }

    /// <summary>How far it is from the beginning to one of its points.</summary>
    public float LengthTo(Vector2 point)
    {
        float length = 0f;
        for (int i = 1; i < m_points.Length && m_points[i - 1] != point; i++) length += Vector2.Distance(m_points[i - 1], m_points[i]);
        return length;
    }

    /// <param name="length">From the beginning.</param>
    public void Light(float length)
    {
        if (length == m_litLength) return;
        m_litLength = length;
        for (int i = 0; i < m_edges.Count; i++)
        {
            float whole = Vector2.Distance(m_points[i], m_points[i + 1]), part = Math.Clamp(length, 0f, whole);
            Stretch(m_edges[i], i, part / whole, LIT_EDGE_WIDTH);
            Stretch(m_lights[i], i, part / whole, LIT_WIDTH);
            length -= whole;
        }
    }

    private Area[] Lay(Colour colour, float width, Vector2 aside = default)
    {
        Area[] pieces = new Area[m_points.Length - 1];
        for (int i = 0; i < pieces.Length; i++)
        {
            SceneObject piece = World.Create("Pipe", Object);
            pieces[i] = piece.Add<Area>();
            Picture picture = piece.Add<Picture>();
            picture.Sprite = World.Content.Sprite("worlds/pipe");
            picture.Colour = colour;
            Vector2 way = m_points[i + 1] - m_points[i];
            piece.LocalAngle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
            Stretch(pieces[i], i, 1f, width);
            pieces[i].At += aside;
        }
        return pieces;
    }

    /// <summary>Both ends are round and reach beyond the points.</summary>
    private void Stretch(Area piece, int index, float part, float width)
    {
        Vector2 way = (m_points[index + 1] - m_points[index]) * part;
        piece.Object.SetActive(part > 0f);
        piece.At = m_points[index] + way / 2f;
        piece.Size = new Vector2(way.Length() + width, width);
    }
}
