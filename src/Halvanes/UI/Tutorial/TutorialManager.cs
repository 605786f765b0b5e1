namespace Halvanes;

/// <summary>Directs what interrupts play in a level: lessons about a button, speeches, and stories in pictures. One at a time.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    private const float NARRATOR_TIME = 2f;    // seconds that he needs to come up

    public EventButton? m_currButton;          // which the lesson waits for
    public List<string>? m_listSpeechesCurrent;
    public bool m_isShow, m_isFinish;          // levels and bosses wait for them

    private bool m_hasPaused;                  // a story has stopped the level
    private string m_line = "";                // the one that stands

    public bool IsShowing() =>
        UITutorialPage.instance?.IsEnabled() == true
        || UITUTImagePage.I?.IsEnabled() == true
        || UIHandler.I?.IsMenuEnabled(typeof(UIConversation)) == true
        || UITutorialHandler.Instance.IsShowing();

    public bool IsShowingButtonTUT() => m_currButton.Exists();

    /// <summary>The next step of a lesson: one button works, until it is pressed. A button that isn't there is left out.</summary>
    public void ShowTutBtnPress(TutPressButton tutPressBtnIn)
    {
        if (Level.I is not { } level || UITutorialPage.instance is not { } page) return;
        List<DataTutBehaviour> steps = tutPressBtnIn.m_listDataTutBehaviours;
        while (steps.Count > 0)
        {
            DataTutBehaviour step = steps[0];
            steps.RemoveAt(0);
            EventButton button = ButtonOf(level.m_hud, step.m_btnBehaviour);
            if (!button.Object.IsOn || button.IsDown()) continue;    // who holds it has understood
            m_currButton = button;
            level.m_player.GetInput()?.DisableAllButtons(button);
            page.ShowLesson(button, step);
            StartRoutine(NextTutorialButton(tutPressBtnIn));
            return;
        }
        if (page.IsEnabled()) page.HideTutorialSpeech();
    }

    /// <summary>The press also reaches the hero. It ends without one when the button goes: the weapon is empty, or the player has left.</summary>
    public IEnumerator<Wait> NextTutorialButton(TutPressButton tutPressBtnIn)
    {
        EventButton button = m_currButton!;
        int before = button.Presses;
        while (button.Exists() && button.Object.IsOn && button.Presses == before) yield return Wait.Frame;
        m_currButton = null;
        if (Level.I is not { } level) yield break;
        level.m_player.GetInput()?.EnableAllButtons();
        ShowTutBtnPress(tutPressBtnIn);
    }

    /// <summary>The lines are taken out of the list as they are shown.</summary>
    /// <param name="timeWait">Seconds before it begins.</param>
    public IEnumerator<Wait> TutorialSpeech(List<string> speeches, float timeWait)
    {
        m_isShow = true;
        m_isFinish = false;
        if (timeWait > 0f) yield return Wait.Seconds(timeWait);
        int lines = speeches.Count;
        if (UITutorialPage.instance is { } page && speeches.Exists(static line => line.Contains(SpeakerTag.NARRATOR, StringComparison.Ordinal)))
        {
            m_listSpeechesCurrent = speeches;    // a press needn't wait for him
            page.ShowTutSpeechWithASH();
            for (float time = 0f; time < NARRATOR_TIME && m_listSpeechesCurrent == speeches && speeches.Count == lines; time += Delta) yield return Wait.Frame;
            if (m_listSpeechesCurrent != speeches) yield break;
        }
        if (speeches.Count == lines) ShowTutorialSpeech(speeches, true);
    }

    public void ShowTutorialSpeech(List<string> speeches, bool canNext)
    {
        if (speeches.Count == 0) return;
        m_listSpeechesCurrent = speeches;
        m_line = speeches[0];
        speeches.RemoveAt(0);
        ShowTutorialSpeech(m_line, canNext);
    }

    /// <summary>A single line.</summary>
    public void ShowTutorialSpeech(string s, bool canNext)
    {
        if (s.Length == 0 || UITutorialPage.instance is not { } page) return;
        page.m_btnNextSpeech.SetActive(canNext);
        page.ShowSpeechBoxTypeSpeech(s);
    }

    /// <summary>The player has pressed.</summary>
    public void NextTutorialSpeech()
    {
        if (m_listSpeechesCurrent is not { } lines) return;
        if (lines.Count == 0)
        {
            HideTutorial();
            return;
        }
        SoundManager.PlaySoundEvent("event:/master/click2");
        ShowTutorialSpeech(lines, true);
    }

    /// <returns>What nobody has seen yet.</returns>
    public List<string>? BreakOff()
    {
        if (m_listSpeechesCurrent is not { } lines) return null;
        if (UITutorialPage.instance?.IsKnown == false) lines.Insert(0, m_line);
        HideTutorial();
        return lines;
    }

    public void HideTutorial()
    {
        m_listSpeechesCurrent = null;
        if (m_hasPaused && Level.I is { } level) level.m_paused = false;
        m_hasPaused = false;
        if (UITutorialPage.instance is { } page && page.IsEnabled()) page.HideTutorialSpeech();
        else Finish();
    }

    /// <summary>Whoever waits for it goes on.</summary>
    public void Finish()
    {
        m_isFinish = true;
        m_isShow = false;
    }

    /// <summary>Whoever speaks is seen, large.</summary>
    /// <param name="side">1: right, -1: left. There the picture is free.</param>
    public void ShowConversation(TutorialSpeech speech, float side = 1f)
    {
        if (UIHandler.I?.GetMenu<UIConversation>() is not { } page)
        {
            Finish();
            return;
        }
        page.m_speech = speech;
        page.m_side = side;
        page.Enable(true);
        page.StartRoutine(page.ShowTutorialSpeech(speech.m_listSpeeches, 0f));
    }

    /// <summary>The level stands still until it has been told.</summary>
    public void ShowImageStory(TUTScene? s)
    {
        if (s is null || UITUTImagePage.I is not { } page) return;
        m_isShow = true;
        m_isFinish = false;
        page.ShowStory(s.Object);
        if (Level.I is not { } level) return;
        m_hasPaused = true;
        level.m_paused = true;
        level.m_hud.Enable(false);    // comes back by itself
    }

    /// <summary>A story that stands in the level, else the file of that name. Most speeches have none.</summary>
    public static TUTScene? GetTUTScene(string? tutName)
    {
        if (string.IsNullOrEmpty(tutName)) return null;
        TutorialHandler? placed = Level.I?.m_LevelPlatform.m_stories.Find(story => story.Exists() && story.m_tutorialName == tutName);
        return placed?.Object.GetBelow<TUTScene>() is { } scene ? scene
            : World.Current.Content.Template($"stories/{tutName}")?.Create(active: false).Get<TUTScene>();
    }

    private static EventButton ButtonOf(UIHud hud, ButtonBehaviour behaviour) => behaviour switch
    {
        ButtonBehaviour.Left => hud.MoveLeftButton,
        ButtonBehaviour.Right => hud.MoveRightButton,
        ButtonBehaviour.Fight => hud.AttackButton,
        ButtonBehaviour.Jump => hud.JumpButton,
        _ => hud.PickupButton,
    };
}
