namespace Halvanes;

/// <summary>A lesson about one button.</summary>
public class TutorialButtonHandler : Component
{
    public enum TutPressButton { None = -1 }

    public TutPressButton m_tutPressButton = TutPressButton.None;
}
