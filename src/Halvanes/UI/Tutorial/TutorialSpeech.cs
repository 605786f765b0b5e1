namespace Halvanes;

/// <summary>What is said, line by line.</summary>
public sealed class TutorialSpeech
{
    public string m_nameTutorial = "";           // its lines are the texts NAME_0, NAME_1 and so on
    public List<string> m_listSpeeches = [];     // those that are left

    /// <summary>For lists that hold ids.</summary>
    public string GetText(int index) => theLocalizer.GetText(m_listSpeeches[index]);
}
