namespace Halvanes;

/// <summary>The scroll beside it rattles on long ways. At both ends it stands still.</summary>
public sealed class ScrollTick : Component
{
    private const float NOISE = 60f;      // so much scrolling makes a sound

    private Scroll m_scrollRect = null!;
    private float m_countSoundScroll;

    protected override void OnFirstFrame()
    {
        m_scrollRect = Object.Get<Scroll>()!;
        m_scrollRect.Moved += ScrollValueChange;
    }

    public void ScrollValueChange()
    {
        if (m_scrollRect.Position is 0f or 1f) return;
        m_countSoundScroll += (int)MathF.Abs(m_scrollRect.Velocity) / 200f;
        if (m_countSoundScroll <= NOISE) return;
        m_countSoundScroll = 0f;
        SoundManager.PlaySoundEvent("event:/ui/Scroll");
    }
}
