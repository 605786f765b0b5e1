namespace Halvanes;

/// <summary>The dark between two scenes. It lies over everything and lives in real time.</summary>
public sealed class FadeOutScreen : Singleton<FadeOutScreen>
{
    private const float CLEAR = 0.001f, DARK = 0.999f;
    private const float LOADED = 0.9f;                  // the progress at which a held scene only waits to be shown

    private static readonly Colour INK = new(0x1c, 0x16, 0x38);

    public float m_fFadeSpeed = 1f;                     // per second

    private Picture m_picture = null!;
    private float m_fAlpha = 1f, m_fSpeedFactor = 1f;
    private int m_nFadeDir = -1;                        // 1 gets darker
    private SceneLoad? m_async;
    private string? m_loadingScene;                     // waits for the dark

    protected override void OnCreated()
    {
        base.OnCreated();
        if (IsSpare) return;
        Object.Clock = World.RealClock;
        Object.Add<Canvas>().Order = int.MaxValue;
        Object.Add<Area>().Fill = Fill.Both;
        m_picture = Object.Add<Picture>();
        m_picture.Sprite = World.Content.Sprite("ui/white");
        m_picture.Colour = INK;
        World.Scenes.Loaded += OnLoaded;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        World.Scenes.Loaded -= OnLoaded;
    }

    protected override void OnLateFrame()
    {
        m_fAlpha = Math.Clamp(m_fAlpha + m_nFadeDir * m_fFadeSpeed * Delta * m_fSpeedFactor, 0f, 1f);
        m_picture.Colour = INK with { A = (byte)(m_fAlpha * byte.MaxValue) };
        m_picture.Enabled = m_fAlpha > 0f;
        if (m_async is not null) ReleaseScene(m_async);
        else if (m_loadingScene is not null && m_fAlpha >= 1f) BeginLoading(m_loadingScene);
    }

    /// <param name="speedFactor">2 is dark after half a second.</param>
    public static void LoadSceneAsync(string sScene, float speedFactor)
    {
        if (!Initialized) ResetMe(0f, 1);    // nobody has faded yet: it begins clear
        if (Instance.m_async is not null) return;
        Instance.m_loadingScene = sScene;
        Instance.BeginFade(1, speedFactor);
    }

    /// <summary>At once, without a fade.</summary>
    public void LoadScene(string sScene) => World.Scenes.Load(sScene);

    public static void ResetMe(float fAlpla, int dir) => (Instance.m_fAlpha, Instance.m_nFadeDir) = (fAlpla, dir);

    /// <returns>The seconds that a whole fade takes at speed factor 1.</returns>
    public float BeginFade(int direction, float fSpeedFactor)
    {
        (m_nFadeDir, m_fSpeedFactor) = (direction, fSpeedFactor);
        return 1f / m_fFadeSpeed;
    }

    public bool IsDir(int nDir) => m_nFadeDir == nDir;
    public bool IsFinished(int nDir) => nDir == -1 ? m_fAlpha <= CLEAR : m_fAlpha >= DARK;
    public bool IsLoadingScene() => m_async is not null || m_loadingScene is not null;

    private void BeginLoading(string scene)
    {
        m_loadingScene = null;
        m_async = World.Scenes.LoadAsync(scene);
        m_async.AllowActivation = false;
        SoundManager.PlaySoundEvent("event:/ui/ui_loading_out");
    }

    /// <summary>Lets it in when it is ready. If it can't be read, the old scene comes back into view.</summary>
    private void ReleaseScene(SceneLoad load)
    {
        if (load.Error is null && load.Progress < LOADED) return;
        m_async = null;
        if (load.Error is null) load.AllowActivation = true;
        else BeginFade(-1, 1f);
    }

    private void OnLoaded(string scene)
    {
        m_fAlpha = 1f;
        BeginFade(-1, 1f);
    }
}
