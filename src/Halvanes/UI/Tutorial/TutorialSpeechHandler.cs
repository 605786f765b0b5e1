using System.Globalization;

namespace Halvanes;

/// <summary>Here somebody speaks to the hero.</summary>
public sealed class TutorialSpeechHandler : TutorialHandler
{
    public TutorialSpeech m_tutorialSpeech = new();

    private string m_tag = "";    // what the lines were read for

    public TutorialSpeechHandler() => m_tutorialType = TutorialType.Speech;

    protected override void OnActivated()
    {
        if (m_tutorialSpeech.m_nameTutorial.Length == 0) m_tutorialSpeech.m_nameTutorial = m_tutorialName;
        LoadText();
    }

    /// <summary>Up to the first gap in the numbers.</summary>
    public void LoadText()
    {
        if (m_tutorialSpeech.m_nameTutorial.Length == 0) return;
        List<string> lines = m_tutorialSpeech.m_listSpeeches;
        lines.Clear();
        m_tag = m_tutorialSpeech.m_nameTutorial;
        while (GetTextByIndex(lines.Count) is { Length: > 0 } line) lines.Add(line);
    }

    public string GetTextByIndex(int index) => theLocalizer.GetText(string.Create(CultureInfo.InvariantCulture, $"{m_tag}_{index}"));

    /// <summary>All its lines again, if they were said.</summary>
    public TutorialSpeech GetTutorial()
    {
        if (m_tutorialSpeech.m_listSpeeches.Count == 0) LoadText();
        return m_tutorialSpeech;
    }
}
