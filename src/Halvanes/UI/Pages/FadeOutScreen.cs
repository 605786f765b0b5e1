namespace Halvanes;

/// <summary>Dark before and after a scene change.</summary>
public sealed class FadeOutScreen : Singleton<FadeOutScreen>
{
    private const float m_fFadeSpeed = 1f;    // of the whole way, each second
    private const float NEARLY_READY = 0.9f;  // how far a load comes that is held back
    private const int DARKER = 1, CLEARER = -1;

    private static readonly Colour INK = new(0x1c, 0x16, 0x38);

    private Picture m_dark = null!;
    private float m_fAlpha = 1f;
    private int m_nFadeDir = CLEARER;
    private float m_fSpeedFactor = 1f;
    private string? m_loadingScene;           // waits for the dark
    private SceneLoad? m_async;

    /// <summary>The scene changes in the dark. While one is loaded, others are not heard.</summary>
    /// <param name="speedFactor">2: half a second until it is dark.</param>
    public static void LoadSceneAsync(string sScene, float speedFactor)
    {
        if (!Initialized) ResetMe(0f, DARKER);    // nobody has faded yet: it is light
        if (Instance.m_async != null) return;
        Instance.m_loadingScene = sScene;
        BeginFade(DARKER, speedFactor);
    }

    /// <summary>At once.</summary>
    public static void LoadScene(string sScene) => Instance.World.Scenes.Load(sScene);

    /// <param name="fAlpla">1 is dark.</param>
    /// <param name="dir">1: it gets dark, -1: it clears.</param>
    public static void ResetMe(float fAlpla, int dir)
    {
        Instance.m_fAlpha = fAlpla;
        Instance.m_nFadeDir = dir;
        Instance.Show();    // it begins dark: the first fade of all would flash
    }

    /// <returns>The seconds that it takes at factor 1.</returns>
    public static float BeginFade(int direction, float fSpeedFactor)
    {
        Instance.m_nFadeDir = direction;
        Instance.m_fSpeedFactor = fSpeedFactor;
        return 1f / m_fFadeSpeed;
    }

    public static bool IsDir(int nDir) => Instance.m_nFadeDir == nDir;
    public static bool IsFinished(int nDir) => nDir == CLEARER ? Instance.m_fAlpha <= 0.001f : Instance.m_fAlpha >= 0.999f;
    public static bool IsLoadingScene() => Instance.m_async != null || Instance.m_loadingScene != null;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (IsSpare) return;
        Object.Clock = World.RealClock;    // slow motion must not hold it
        Object.Add<Area>().Fill = Fill.Both;
        Object.Add<Canvas>().Order = int.MaxValue;
        m_dark = Object.Add<Picture>();
        m_dark.Sprite = World.Content.Sprite("ui/white");
        m_dark.Solid = m_dark.Shades = true;
        World.Scenes.Loaded += Clear;
        Show();
    }

    protected override void OnLateFrame()
    {
        m_fAlpha = Math.Clamp(m_fAlpha + m_nFadeDir * m_fFadeSpeed * m_fSpeedFactor * Delta, 0f, 1f);
        Show();
        if (m_async?.Error != null) Clear("");    // the old scene is still there
        else if (m_async is { Progress: >= NEARLY_READY }) m_async.AllowActivation = true;

        if (m_loadingScene == null || m_fAlpha < 1f) return;
        m_async = World.Scenes.LoadAsync(m_loadingScene);
        m_async.AllowActivation = false;
        m_loadingScene = null;
        SoundManager.PlaySoundEvent("event:/ui/ui_loading_out");
    }

    protected override void OnDestroyed()
    {
        World.Scenes.Loaded -= Clear;
        base.OnDestroyed();
    }

    private void Clear(string scene)
    {
        m_async = null;
        m_fAlpha = 1f;
        BeginFade(CLEARER, 1f);
    }

    private void Show()
    {
        m_dark.Enabled = m_fAlpha > 0f;
        m_dark.Colour = INK with { A = (byte)(m_fAlpha * byte.MaxValue) };
    }
}
