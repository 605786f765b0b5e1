namespace Halvanes;

/// <summary>A text of a story. It types itself when its turn has come.</summary>
public sealed class TUTDialog : Component
{
    private const float BREATH = 0.15f;        // seconds before it begins

    public string m_dialogString = "";         // its text's id

    private readonly Typewriter m_typewriter = new();
    private Label m_textSpeech = null!;
    private float m_time;                      // seconds since it was shown
    private bool m_actived, m_isTyping, m_finished;

    protected override void OnCreated() => m_textSpeech = Object.Get<Label>()!;

    protected override void OnFrame()
    {
        if (!m_actived) return;
        m_time += Delta;
        if (m_isTyping || m_time < BREATH) return;
        m_isTyping = true;
        StartRoutine(Type());
    }

    protected override void OnDeactivated() => m_typewriter.StopSound();

    public void ShowDialog()
    {
        Object.SetActive(true);
        ResetMe();
        m_actived = true;
    }

    /// <summary>The whole text stands there at once.</summary>
    public void StopTyping()
    {
        StopRoutines();
        m_isTyping = m_finished = true;
        m_textSpeech.Text = RemoveNameSpeech(theLocalizer.GetText(m_dialogString));
        m_typewriter.Finish(m_textSpeech);
    }

    public void ResetMe()
    {
        m_actived = m_isTyping = m_finished = false;
        m_time = 0f;
        m_typewriter.StopSound();
    }

    public bool IsActived() => m_actived;
    public bool IsFinished() => m_finished;

    /// <summary>Without its speaker's tag.</summary>
    public static string RemoveNameSpeech(string text)
    {
        SpeakerTag.TakeFrom(ref text);
        return text;
    }

    private IEnumerator<Wait> Type()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.For(m_typewriter.Type(m_textSpeech, RemoveNameSpeech(theLocalizer.GetText(m_dialogString)), 1));
        m_finished = true;
    }
}
