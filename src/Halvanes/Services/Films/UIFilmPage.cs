using System.Globalization;

namespace Halvanes;

/// <summary>Shows a film of the house over everything. The game stands still meanwhile.</summary>
public sealed class UIFilmPage : Component
{
    private const float TURN = 360f;             // degrees of the countdown's hand, a second
    private const string CAPTION = "caption";    // an event of its clips: 1 shows the words at a place, 0 hides them

    private static readonly Colour INK = new(0x1c, 0x16, 0x38), PAPER = new(0xff, 0xf3, 0xdc);

    public Puppet m_film = null!;
    public SceneObject m_caption = null!, m_tick = null!, m_hand = null!, m_hint = null!;
    public Label m_title = null!, m_text = null!, m_seconds = null!;
    public Picture m_closeFace = null!;
    public Sprite m_closeDone = null!;           // the button's face once it has paid

    private Action<AdsClient.Step>? m_told;
    private bool m_isOver;

    /// <param name="pays">Whether its end is worth something.</param>
    /// <param name="told">Hears what becomes of it. The end comes before the closing, always.</param>
    /// <returns>False: there is no such film, or another one runs.</returns>
    public static bool Show(Film film, bool pays, Action<AdsClient.Step> told)
    {
        World world = World.Current;
        if (world.Find<UIFilmPage>().Exists() || world.Content.Puppet("films")?.HasClip(film.Clip) != true) return false;
        if (world.Content.Template("UIFilmPage")?.Create().GetBelow<UIFilmPage>() is not { } page) return false;
        page.Begin(film, pays, told);
        return true;
    }

    public void OnCloseButtonClicked()
    {
        World.Clock.Stopped = false;
        World.Sounds.Muted = false;
        World.Destroy(Object);
        m_told?.Invoke(AdsClient.Step.Closed);
    }

    protected override void OnFrame()
    {
        if (World.Input.Take(Key.Escape))
        {
            OnCloseButtonClicked();
            return;
        }
        float left = m_film.Current is { IsDone: false } clip ? clip.Duration - clip.Time : 0f;
        m_seconds.Text = left > 0f ? MathF.Ceiling(left).ToString(CultureInfo.InvariantCulture) : "";
        m_hand.LocalAngle = left * TURN;
        if (left <= 0f && !m_isOver) End();
    }

    protected override void OnDestroyed() => World.Clock.Stopped = false;

    private void Begin(Film film, bool pays, Action<AdsClient.Step> told)
    {
        m_told = told;
        Object.Clock = World.RealClock;
        Object.Keep();
        World.Clock.Stopped = true;
        World.Sounds.Muted = true;
        (m_title.Text, m_text.Text) = (film.Title, film.Text);
        m_hint.SetActive(pays);
        m_caption.SetActive(false);
        m_tick.SetActive(false);
        m_title.Colour = m_text.Colour = film.Clip == "Energy" ? PAPER : INK;
        m_film.Event += (_, due) => ShowCaption(due);
        m_film.Play(film.Clip);
        told(AdsClient.Step.Opened);
        told(AdsClient.Step.Started);
    }

    private void ShowCaption(ClipEvent due)
    {
        if (due.Name != CAPTION) return;
        m_caption.SetActive(due.Int == 1);
        if (due.Text.Split(',') is [string x, string y])
            m_caption.LocalPosition = new Vector3(float.Parse(x, CultureInfo.InvariantCulture), -float.Parse(y, CultureInfo.InvariantCulture), 0f);
    }

    private void End()
    {
        m_isOver = true;
        m_tick.SetActive(true);
        m_hand.SetActive(false);
        m_closeFace.Sprite = m_closeDone;
        m_told?.Invoke(AdsClient.Step.Rewarded);
    }
}
