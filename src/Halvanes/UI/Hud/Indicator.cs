namespace Halvanes;

/// <summary>An arrow that stands at one thing and points at another.</summary>
public class Indicator : Component
{
    private static readonly Vector3 OVER = new(0f, 2.2f, 0f);    // units: over his head it hides neither him nor what he could run into

    private SceneObject? m_from, m_to;

    protected override void OnCreated()
    {
        if (!m_from.Exists() || !m_to.Exists()) Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!m_from.Exists() || !m_to.Exists())
        {
            ResetMe();
            return;
        }
        Vector3 way = m_to.Position - m_from.Position;
        Object.Angle = MathF.Atan2(way.Y, way.X) * 180f / MathF.PI;
        Object.Position = m_from.Position + OVER;
    }

    public void AddIndicator(SceneObject from, SceneObject to)
    {
        (m_from, m_to) = (from, to);
        Object.SetActive(true);
    }

    public void ResetMe()
    {
        Object.SetActive(false);
        m_from = m_to = null;
    }

    public SceneObject? GetCurrTarget() => m_to.Exists() ? m_to : null;
    public bool HaveTarget() => m_to.Exists();
    public bool IsCurrTarget(SceneObject t) => m_to == t;
}
