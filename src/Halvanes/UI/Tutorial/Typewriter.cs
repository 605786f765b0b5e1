namespace Halvanes;

/// <summary>Types a text into a label, to the clatter of keys.</summary>
public sealed class Typewriter
{
    private const string KEYS = "event:/gameplay/Effect/ConsoleCU";

    private Sound? mKeyPress;

    /// <summary>Nothing is typed at the moment.</summary>
    public bool IsDone { get; private set; } = true;

    /// <param name="letters">Each step.</param>
    public IEnumerator<Wait> Type(Label label, string text, int letters)
    {
        IsDone = false;
        label.Text = text;
        label.Shown = 0;
        StartSound();
        while (label.Shown < text.Length)
        {
            label.Shown += letters;
            yield return Wait.Frame;
        }
        Finish(label);
    }

    /// <summary>All of the text shows at once, and its routine ends by itself.</summary>
    public static void Hurry(Label label) => label.Shown = label.Text.Length;

    /// <summary>All of the text shows at once. Its routine must have been stopped.</summary>
    public void Finish(Label label)
    {
        label.Shown = int.MaxValue;
        IsDone = true;
        StopSound();
    }

    public void StopSound()
    {
        mKeyPress?.Stop();
        mKeyPress = null;
    }

    private void StartSound()
    {
        StopSound();
        if (!SoundManager.ON || IntroManager.m_skipped) return;
        mKeyPress = World.Current.Sounds.Create(KEYS);
        mKeyPress?.Start();
    }
}
