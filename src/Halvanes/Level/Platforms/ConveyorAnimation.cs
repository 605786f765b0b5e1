namespace Halvanes;

/// <summary>Lets all parts of a belt run in step.</summary>
public class ConveyorAnimation : Component
{
    public List<ConveyorSpriteStruct> m_conveyorParts = [];
    public float m_timeAnimate = 0.1f;    // seconds a picture

    private float m_timeCount;
    private int m_currentIndex;

    protected override void OnActivated()
    {
        m_timeCount = m_timeAnimate;
        m_currentIndex = 0;
        Show();
    }

    protected override void OnFrame()
    {
        m_timeCount -= Delta;
        if (m_timeCount >= 0f) return;
        m_timeCount = m_timeAnimate;
        m_currentIndex++;
        Show();
    }

    private void Show()
    {
        if (m_conveyorParts.Count == 0) return;
        m_currentIndex %= m_conveyorParts[0].m_spriteAnimations.Length;
        foreach (ConveyorSpriteStruct part in m_conveyorParts) part.m_conveyorPart.Sprite = part.m_spriteAnimations[m_currentIndex];
    }
}
