namespace Halvanes;

/// <summary>What lies behind a map. The next one's sky fades in while the road goes there.</summary>
public sealed class MapSky : Component
{
    private const float FADE_BEGIN = 768f, FADE_END = 368f;    // canvas units that its map still has to go
    private const float FAR_SPEED = 0.4f, MID_SPEED = 0.75f;   // of the road's

    public int m_map;                        // from 1
    public SceneObject? m_strip;             // holds the roads of all maps; without one it stands still
    public SceneObject m_far = null!, m_mid = null!;

    public SceneObject? m_night;             // lies over the coin of the last map until that is won

    private Group m_group = null!;
    private Vector3 m_farPlace, m_midPlace;

    protected override void OnCreated()
    {
        m_group = Object.Get<Group>()!;
        (m_farPlace, m_midPlace) = (m_far.LocalPosition, m_mid.LocalPosition);
        m_night?.SetActive(!UserStorageHandler.Instance.IsLevelFinished(new LevelInfo(0, m_map - 1, 0)));
    }

    protected override void OnLateFrame()
    {
        if (m_strip is null) return;
        float way = m_strip.Position.X + (m_map - 1) * MapHandler.MAP_WIDTH - (World.Screen.CanvasSize.X - MapHandler.MAP_WIDTH) / 2f;
        m_group.Alpha = way <= -FADE_BEGIN ? 0f : Math.Clamp((FADE_BEGIN - way) / (FADE_BEGIN - FADE_END), 0f, 1f);
        if (m_group.Alpha == 0f) return;
        m_far.LocalPosition = m_farPlace + new Vector3(way * FAR_SPEED, 0f, 0f);
        m_mid.LocalPosition = m_midPlace + new Vector3(way * MID_SPEED, 0f, 0f);
    }
}
