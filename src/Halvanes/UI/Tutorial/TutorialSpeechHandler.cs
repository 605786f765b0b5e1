namespace Halvanes;

/// <summary>A speech in the level.</summary>
public class TutorialSpeechHandler : Component
{
    public TutorialSpeech GetTutorial() => null!;
}
