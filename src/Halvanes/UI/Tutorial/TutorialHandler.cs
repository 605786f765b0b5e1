namespace Halvanes;

/// <summary>A point on the road where the hero learns or hears something.</summary>
public class TutorialHandler : Component
{
    public TutorialType m_tutorialType;
    public string m_tutorialName = "";    // its texts begin with it, and its picture story is called so

    public TutorialType GetTutorialType() => m_tutorialType;
    public void SetTutorialType(TutorialType t) => m_tutorialType = t;
    public string GetTutorialName() => m_tutorialName;
}
