namespace Halvanes;

/// <summary>The first loading, seen as a morning: the hero runs the light across the grass, and the sun lets it out.</summary>
public sealed class Sunrise : Component
{
    // Where things are before the bar begins, and when it is full. Pixels of the page, y up from its upper edge.
    private static readonly (float From, float To) RUN = (-40f, 1176f);
    private static readonly (float From, float To) SUN = (-430f, -270f);
    private static readonly (float From, float To) GRASS = (-200f, 1336f);    // its two ends
    private static readonly (float From, float To) NIGHT = (1.4f, 8f);    // size of the rings that hold the light

    public Slider m_meter = null!;
    public Picture m_grass = null!;    // the lit one
    public Picture m_night = null!;
    public SceneObject m_sun = null!;
    public SceneObject m_runner = null!;

    protected override void OnFirstFrame()
    {
        m_runner.Get<Puppet>()!.Play("RunLoop", loop: true);
        Show(0f);
    }

    /// <summary>After the meter has moved.</summary>
    protected override void OnLateFrame() => Show(m_meter.Value);

    private void Show(float share)
    {
        float x = At(RUN, share);
        m_runner.LocalPosition = m_runner.LocalPosition with { X = x };
        m_grass.Fill = (x - GRASS.From) / (GRASS.To - GRASS.From);
        m_sun.LocalPosition = m_sun.LocalPosition with { Y = At(SUN, share) };

        Vector2 scale = m_night.Size / m_night.Sprite!.Size / At(NIGHT, share);
        m_night.TextureScale = scale;
        m_night.TextureOffset = (Vector2.One - scale) / 2f;
    }

    private static float At((float From, float To) way, float share) => float.Lerp(way.From, way.To, share);
}
