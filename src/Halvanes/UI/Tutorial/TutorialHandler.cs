namespace Halvanes;

/// <summary>A lesson or speech of a level.</summary>
public class TutorialHandler : Component
{
    public enum TutorialType { PressButton, Speech }

    public TutorialType m_tutorialType;
    public string m_tutorialName = "";

    public string GetTutorialName() => m_tutorialName;
}
