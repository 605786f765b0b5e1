namespace Halvanes;

/// <summary>Goes from scene to scene.</summary>
public sealed class SceneManagerControl : Singleton<SceneManagerControl>
{
    private const float NEARLY_DONE = 0.85f;

    private SceneEnum m_sceneCurrent;    // asked for last
    private float m_percentLoading;
    private SceneLoad? m_aSyn;

    public static SceneManagerControl I => Instance;

    public void LoadScene(SceneEnum sceneIn)
    {
        m_sceneCurrent = sceneIn;
        World.Scenes.Load(sceneIn.ToString());
    }

    public void LoadScene(string sceneName) => World.Scenes.Load(sceneName);

    public void LoadSynInGame() => StartRoutine(LoadSynScene(SceneEnum.IngameScene));
    public void LoadSynMap() => StartRoutine(LoadSynScene(SceneEnum.Stage001Scene));

    public IEnumerator<Wait> LoadSynScene(SceneEnum sceneIn)
    {
        m_percentLoading = 0f;
        m_sceneCurrent = sceneIn;
        m_aSyn = World.Scenes.LoadAsync(sceneIn.ToString());
        while (m_aSyn.Progress <= NEARLY_DONE)
        {
            if (m_aSyn.Error != null) yield break;
            m_percentLoading = m_aSyn.Progress;
            yield return Wait.Frame;
        }
        m_percentLoading = 1f;
    }

    public SceneEnum GetSceneCurrent() => m_sceneCurrent;

    /// <summary>0 to 1: loading screens show it.</summary>
    public float GetPercentLoading() => m_percentLoading;
    public void ResetPercentLoading() => m_percentLoading = 0f;

    /// <summary>The scene that is open now.</summary>
    public string GetSceneCurrentRealy() => World.Scenes.Active;
}
