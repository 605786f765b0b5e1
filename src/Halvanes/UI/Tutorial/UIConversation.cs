namespace Halvanes;

/// <summary>A talk between the hero and one of the great: whoever speaks stands behind the box, alone. A press anywhere brings the next line.</summary>
public sealed class UIConversation : UIPage
{
    private const float NARRATOR_TIME = 2f;    // seconds until he has come up
    private const float SLIDE = 60f, SLIDE_TIME = 0.2f;    // canvas units and seconds in which a speaker comes in
    private const float BOB = 4f, BOB_SPEED = 12.6f;       // of the arrow: canvas units; radians per second
    private const int SPEED = 2;               // letters each step

    public List<SkeletonInfo> m_listSkeleton = [];
    public Puppet m_speaker = null!;
    public Label m_tmpSpeech = null!;
    public SceneObject m_nextArrow = null!;

    public TutorialSpeech m_speech = new();
    public float m_side = 1f;                  // where all of them stand: 1 is right, -1 left

    private readonly Typewriter m_typewriter = new();
    private SkeletonInfo? m_current;
    private float m_time, m_since;             // seconds that it is open, and since somebody else began

    protected override void OnFrame()
    {
        base.OnFrame();
        m_time += Delta;
        m_since += Delta;
        m_nextArrow.Get<Area>()!.At = new Vector2(0f, m_typewriter.IsDone ? BOB * MathF.Sin(m_time * BOB_SPEED) : 0f);
        if (m_current is not null) PlaceSpeaker(m_current);
        if (!m_enabled || m_time < SLIDE_TIME || !IsNextPressed()) return;
        World.Input.Take(Key.Space);    // it is no blow
        if (m_typewriter.IsDone) StartRoutine(NextSpeech());
        else Typewriter.Hurry(m_tmpSpeech);    // the next press goes on
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        m_time = 0f;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        StopTypingSound();
    }

    public IEnumerator<Wait> ShowTutorialSpeech(List<string> lines, float timeWait)
    {
        Enable(true);
        (TutorialManager.Instance.m_isShow, TutorialManager.Instance.m_isFinish) = (true, false);
        if (timeWait > 0f) yield return Wait.Seconds(timeWait);
        if (lines.Exists(static line => line.Contains(SpeakerTag.NARRATOR, StringComparison.Ordinal)) && UITutorialPage.instance is { } page)
        {
            page.ShowTutSpeechWithASH();
            yield return Wait.Seconds(NARRATOR_TIME);
        }
        ShowSpeech(lines, false);
    }

    /// <summary>The line is taken out of the list.</summary>
    public void ShowSpeech(List<string> lines, bool canNext)
    {
        if (lines.Count == 0) return;
        m_speech.m_listSpeeches = lines;
        string line = lines[0];
        lines.RemoveAt(0);
        if (line.Length > 0) ShowPanelSpeech(line);
    }

    public void ShowPanelSpeech(string line)
    {
        HideAllAvatar();
        ShowAvatar(SpeakerOf(line));
        SpeakerTag.TakeFrom(ref line);
        StopRoutines();
        StartRoutine(TypeDialogue(line));
    }

    public void HideAllAvatar() => m_speaker.Object.SetActive(false);

    public IEnumerator<Wait> TypeDialogue(string line) => m_typewriter.Type(m_tmpSpeech, line, SPEED);

    public IEnumerator<Wait> NextSpeech()
    {
        yield return Wait.Frame;
        Level.I?.m_player.GetInput()?.EnableAllButtons();
        if (m_speech.m_listSpeeches.Count > 0) ShowSpeech(m_speech.m_listSpeeches, false);
        else StartRoutine(FinishTutSpeech());
    }

    public IEnumerator<Wait> FinishTutSpeech()
    {
        StopTypingSound();
        yield return Wait.EndOfFrame;
        Enable(false);
        TutorialManager.Instance.Finish();
    }

    public void StopTypingSound() => m_typewriter.StopSound();

    /// <summary>Escape ends it at once.</summary>
    public override void OnBackButtonDown()
    {
        SoundManager.Click();
        StopRoutines();
        StartRoutine(FinishTutSpeech());
    }

    private SkeletonInfo? SpeakerOf(string line)
    {
        string tag = SpeakerTag.TakeFrom(ref line);
        return m_listSkeleton.Find(speaker => speaker.m_name == tag);
    }

    private void ShowAvatar(SkeletonInfo? speaker)
    {
        if (speaker != m_current) m_since = 0f;
        m_current = speaker;
        if (speaker is null) return;
        m_speaker.Data = World.Content.Puppet(speaker.m_puppet);
        m_speaker.Skin = speaker.m_name == SpeakerTag.HERO ? HeroPortrait.CurrentSkin : "";
        PlaceSpeaker(speaker);    // this step's picture already shows him
        m_speaker.Object.SetActive(true);
        m_speaker.Play(speaker.m_clip, loop: true);
    }

    /// <summary>He comes in from the edge, and looks to the middle.</summary>
    private void PlaceSpeaker(SkeletonInfo speaker)
    {
        float way = SLIDE * MathF.Pow(MathF.Max(1f - m_since / SLIDE_TIME, 0f), 2f);
        m_speaker.Object.LocalPosition = new Vector3(m_side * (speaker.m_place.X + way), speaker.m_place.Y, 0f);
        m_speaker.Object.LocalScale = new Vector2(m_side * speaker.m_scale, MathF.Abs(speaker.m_scale));
    }

    private bool IsNextPressed() => IsRaycasterEnable() && World.Input.WantsToGoOn;
}
