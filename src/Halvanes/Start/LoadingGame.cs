namespace Halvanes;

/// <summary>The first scene: a bar that fills while the next one is read. The story comes first, and later the home page.</summary>
public sealed class LoadingGame : Component
{
    private const float m_fLoadingTime = 1.25f;    // seconds that the bar takes at least, nearly
    private const float NEARLY_DONE = 0.85f;       // of the load: a held one rests a little above it
    private const float FULL = 0.99f;              // of the bar
    private const float MAX_STEP = 0.5f;
    private const float EASE = 0.15f;              // part of the way that the bar goes each step
    private const float FIRST_PICTURE = 0.05f;     // seconds: nothing may keep that waiting

    public Slider m_meter = null!;

    private SceneLoad? m_async;
    private float m_fTimer;

    protected override void OnFrame()
    {
        m_fTimer += Delta;
        if (m_fTimer < FIRST_PICTURE) return;
        m_async ??= LoadNext();
        float read = m_async.Progress / NEARLY_DONE;
        float shown = Math.Clamp(m_fTimer / m_fLoadingTime, 0f, 1f);
        float desired = (read + shown) / 2f;
        m_meter.Value += KVO.Math.StepToDesiredValue(m_meter.Value, desired, MAX_STEP) * EASE;
        if (desired >= FULL && m_async.Progress >= NEARLY_DONE) m_async.AllowActivation = true;
    }

    private SceneLoad LoadNext()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        bool isFirstRun = store.GetRunAppNumber() < 2;
        store.GetPlayerData().m_tutFinished = !isFirstRun;
        SceneLoad next = World.Scenes.LoadAsync((isFirstRun ? SceneEnum.IntroScene : SceneEnum.HomeScene).ToString());
        next.AllowActivation = false;
        return next;
    }
}
