namespace Halvanes;

/// <summary>A step of a combo that is shown: one button, pressed so often.</summary>
public sealed class ButtonPreview
{
    public ButtonBehaviour m_btnBehaviour;
    public int m_amount;
    public Sprite? m_none, m_active;    // at rest and lit, where the button's own picture would not say what strikes
}
