namespace Halvanes;

/// <summary>A small meter over an enemy that was hit. It slides to what the enemy has left.</summary>
public class EnemyHealthBar : Component
{
    private const float SPEED_FACTOR = 1f;                   // full widths a second
    private static readonly Vector2 SHAPE = new(1f, 1.8f);   // of the bar in a level

    public SceneObject m_healthMeter = null!;

    private Enemy? m_owned;
    private Vector2 m_scale = Vector2.One;

    protected override void OnFrame() => OnUpdate();
    protected override void OnDestroyed() => m_owned = null;

    public void SetOwned(Enemy e)
    {
        m_owned = e;
        ResetMe();
    }

    public void ResetMe()
    {
        m_scale = new Vector2(Health, 1f);
        m_healthMeter.LocalScale = m_scale;
    }

    public void SetupScale() => Object.LocalScale = SHAPE;
    public void Show() => Object.SetActive(true);
    public void Hide() => Object.SetActive(false);

    public void OnUpdate()
    {
        if (!m_owned.Exists() || m_scale.X == Health) return;
        m_scale.X += Math.Clamp(Health - m_scale.X, -SPEED_FACTOR * Delta, SPEED_FACTOR * Delta);
        m_healthMeter.LocalScale = m_scale;
    }

    private float Health => m_owned.Exists() ? m_owned.m_skelHanlder.m_health.GetPercentage() : 1f;
}
