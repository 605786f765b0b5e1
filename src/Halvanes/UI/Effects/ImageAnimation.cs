namespace Halvanes;

/// <summary>A flip-book on a page. Several side by side can run a little apart.</summary>
public sealed class ImageAnimation : Component
{
    public Picture m_image = null!;
    public float m_time = 1f / 60f;          // seconds for each picture
    public float m_varTime;                  // so much it may differ, at most a quarter
    public float m_spaceTime;                // rest after the last picture
    public Sprite[] m_list = [];

    private float timeCount, m_currTime;
    private int m_currentFrame;

    protected override void OnActivated()
    {
        m_varTime = Math.Clamp(m_varTime, 0f, m_time / 4f);
        m_currTime = m_time + World.Dice.Float(-m_varTime, m_varTime);
        Show(0);
    }

    protected override void OnFrame()
    {
        timeCount -= Delta;
        if (timeCount < 0f) Show((m_currentFrame + 1) % m_list.Length);
    }

    private void Show(int frame)
    {
        m_currentFrame = frame;
        timeCount = frame == m_list.Length - 1 ? m_currTime + m_spaceTime : m_currTime;
        m_image.Instead = m_list[frame];
    }
}
