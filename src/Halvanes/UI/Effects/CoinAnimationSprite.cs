namespace Halvanes;

/// <summary>A coin that turns, and rests after each turn. The level steps it.</summary>
public sealed class CoinAnimationSprite : Component
{
    public Picture spriteRender = null!;
    public float time = 0.05f;               // seconds for each picture
    public Sprite[] listSprite = [];
    public float m_timeWait;                 // seconds of rest

    private float timeCount, m_countTimeWait;
    private int current;

    protected override void OnActivated()
    {
        m_countTimeWait = 0f;
        current = 0;
        timeCount = time;
        spriteRender.Sprite = listSprite[0];
    }

    public void OnUpdate()
    {
        if (m_countTimeWait > 0f && m_timeWait != 0f)
        {
            m_countTimeWait -= Delta;
            return;
        }
        timeCount -= Delta;
        if (timeCount >= 0f) return;
        timeCount = time;
        current++;
        if (current == listSprite.Length)
        {
            current = 0;
            m_countTimeWait = m_timeWait;
        }
        spriteRender.Sprite = listSprite[current];
    }
}
