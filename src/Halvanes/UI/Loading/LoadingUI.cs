using System.Linq;

namespace Halvanes;

/// <summary>How far a scene is read, and dots that show it goes on.</summary>
public sealed class LoadingUI : Component
{
    private const int DOTS = 3;
    private const float PATIENCE = 0.35f;   // seconds until half of the bar is full

    public Picture? m_imgPercentLoading;
    public Label m_tmpLoadingText = null!;
    public float m_timeStep = 0.4f;    // seconds between two dots

    private string[] m_captions = [];    // without a dot, with one ...
    private float m_count, m_time;    // seconds
    private int m_dots;

    public static LoadingUI? I { get => Only<LoadingUI>.One; private set => Only<LoadingUI>.One = value; }

    protected override void OnCreated()
    {
        if (!I.Exists()) I = this;
    }

    protected override void OnActivated() => ShowProgress(0f);

    protected override void OnFirstFrame()
    {
        string text = theLocalizer.GetText("MENU_LOADING2");
        m_captions = [.. Enumerable.Range(0, DOTS + 1).Select(dots => text + new string('.', dots))];
        m_tmpLoadingText.Text = text;
        m_count = m_timeStep;
    }

    protected override void OnFrame()
    {
        m_time += Delta;
        ShowProgress(Share());
        m_count -= Delta;
        if (m_count >= 0f) return;
        m_count = m_timeStep;
        m_tmpLoadingText.Text = m_captions[m_dots];
        m_dots = (m_dots + 1) % m_captions.Length;
    }

    protected override void OnDeactivated()
    {
        if (I == this) I = null;
    }

    /// <summary>Before a level is read, the hero shows a move. Nobody knows how long that takes, so the bar goes ever slower, and it is nearly full when the level comes.</summary>
    private float Share()
    {
        float read = SceneManagerControl.I.GetPercentLoading();
        return LoadDataForLevel.I.Exists() ? MathF.Max(read, m_time / (m_time + PATIENCE)) : read;
    }

    private void ShowProgress(float share)
    {
        if (m_imgPercentLoading.Exists()) m_imgPercentLoading.Fill = share;
    }
}
