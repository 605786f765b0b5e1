namespace Halvanes;

/// <summary>The ring around a blast: exactly as wide as its reach.</summary>
public class ExplosionRing : Component
{
    public Picture? m_ringSprite;
    public float m_explosionTimer = 0.4f;    // seconds to its full size
    public float m_startRadius;              // units
    public float m_maxRadius = 2.5f;

    private Colour m_color;
    private float m_stateTime, m_currSize = -1f;
    private bool m_actived;

    public float GetCurrSize() => m_currSize;
    public bool IsActived() => m_actived;

    public void Explosion(Vector3 pos)
    {
        m_ringSprite ??= Object.Get<Picture>()!;
        if (m_currSize < 0f && m_color.A == 0) m_color = m_ringSprite.Colour;
        m_stateTime = 0f;
        m_actived = true;
        Object.Position = pos;
        Object.SetActive(true);
        Show(0f);
    }

    /// <returns>True when it is over, or never began.</returns>
    public bool OnUpdate()
    {
        if (!m_actived) return true;
        if (m_stateTime >= m_explosionTimer)    // its full size has counted for a step
        {
            ResetMe();
            return true;
        }
        m_stateTime += Delta;
        float part = MathF.Min(m_stateTime / m_explosionTimer, 1f);
        Show(part * part * part);
        return false;
    }

    public void ResetMe()
    {
        m_actived = false;
        m_currSize = -1f;
        Object.SetActive(false);
    }

    private void Show(float part)
    {
        m_currSize = m_startRadius + part * (m_maxRadius - m_startRadius);
        float width = m_ringSprite!.Sprite?.Size.X ?? 1f;
        Object.LocalScale = new Vector2(2f * m_currSize / width);
        m_ringSprite.Colour = m_color with { A = (byte)(m_color.A * (1f - part)) };
    }
}
