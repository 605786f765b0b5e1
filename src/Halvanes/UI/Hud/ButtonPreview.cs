namespace Halvanes;

/// <summary>A step of a combo that is shown: one button, pressed so often.</summary>
public sealed class ButtonPreview
{
    public ButtonBehaviour m_btnBehaviour;
    public int m_amount;
}
