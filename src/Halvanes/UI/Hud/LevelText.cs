namespace Halvanes;

/// <summary>A number or word in the level. It stays apart from others and inside the picture.</summary>
public abstract class LevelText : Component
{
    private const float NEW = 0.5f, READ = 1.7f;        // seconds; older ones have risen out of the way, words later
    private const float ROW = 1f, GAP = 0.2f;           // units from line to line, and from number to number
    private const float WORDS = 2f;                     // units between the middles of two texts, of which one is more than a number
    private const float EDGE = 0.3f;                    // units
    private const float TOP = 0.17f;                    // of the picture's height: there are health and coins

    protected static readonly Colour BIG = new(0xff, 0x6f, 0x6f);

    protected Label m_text = null!;
    protected Colour m_color = Colour.White;

    private double m_born;

    /// <summary>Units.</summary>
    private float HalfWidth => m_text.Measured.X / 200f;

    protected override void OnCreated() => m_text = Object.GetBelow<Label>()!;

    /// <param name="c">Its lower edge has this colour.</param>
    protected void Write(string text, Colour c, bool IsBigDamage)
    {
        Object.SetActive(true);
        StopRoutines();
        m_born = World.Clock.Now;
        m_text.Text = text;
        m_text.Colour = m_color = IsBigDamage ? BIG : Colour.White;
        m_text.SetCorners(Colour.White, Colour.White, c, c);
    }

    /// <summary>Beside those that have come at nearly the same time; whole words go above them.</summary>
    protected Vector3 FindRoom(Vector3 pos)
    {
        Vector3 place = pos = KeepInPicture(pos);
        if (TextPopupHandler.I is not { } all) return pos;
        float side = 0f;
        bool turned = false;
        for (int i = 0; i < all.Count; i++)
        {
            LevelText other = all[i];
            if (other == this || !other.Object.IsOn || World.Clock.Now - other.m_born > (2f * other.HalfWidth > WORDS ? READ : NEW)) continue;
            Vector3 way = pos - other.Object.Position;
            float room = HalfWidth + other.HalfWidth + GAP;
            if (MathF.Abs(way.X) >= room - 0.01f || MathF.Abs(way.Y) >= ROW - 0.01f) continue;
            if (side == 0f) side = way.X < 0f ? -1f : 1f;
            float x = other.Object.Position.X + side * room;
            if (room <= WORDS && Fits(x)) pos.X = x;
            else if (room > WORDS || turned) pos = place = place with { Y = other.Object.Position.Y + ROW };
            else (pos, side, turned) = (place, -side, true);    // the edge of the picture
            i = -1;    // those before it may be in the way now
        }
        return pos;
    }

    /// <summary>What begins in the picture is seen as a whole.</summary>
    protected Vector3 KeepInPicture(Vector3 pos)
    {
        (float left, float right) = Picture();
        float half = HalfWidth + EDGE;
        if (CameraFollow.I is { m_topMarker: { } top, m_bottomMarker: { } bottom } && pos.Y < top.GetPos().Y + ROW)
            pos.Y = MathF.Min(pos.Y, float.Lerp(top.GetPos().Y, bottom.GetPos().Y, TOP));
        return pos.X > left && pos.X < right && right - left > 2f * half ? pos with { X = Math.Clamp(pos.X, left + half, right - half) } : pos;
    }

    private bool Fits(float x)
    {
        (float left, float right) = Picture();
        return x - HalfWidth >= left && x + HalfWidth <= right;
    }

    private static (float Left, float Right) Picture() =>
        CameraFollow.I is { m_leftMarker: { } left, m_rightMarker: { } right } ? (left.GetPos().X, right.GetPos().X) : (float.MinValue, float.MaxValue);
}
