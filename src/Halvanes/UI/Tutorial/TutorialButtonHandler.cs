namespace Halvanes;

/// <summary>Here the hero learns a button.</summary>
public sealed class TutorialButtonHandler : TutorialHandler
{
    public TutPressButton m_tutPressButton = new();
}
