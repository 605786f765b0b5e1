namespace Halvanes;

/// <summary>What is said, line by line.</summary>
public class TutorialSpeech
{
    public List<string> m_listSpeeches = [];
}
