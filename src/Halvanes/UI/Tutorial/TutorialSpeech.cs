namespace Halvanes;

/// <summary>What is said, line by line: a text's id without its number.</summary>
public class TutorialSpeech
{
    public string m_tutorialName = "";
}
