namespace Halvanes;

/// <summary>His arena: a table that sinks, belts in its place, and a way up that comes out of nothing.</summary>
public partial class FinalBoss
{
    public TiledInfo m_mainSubTile = null!;                  // the table; his beat lays it
    public List<ConveyorPlatform> m_conveyors = [];
    public DummyMovePlatform m_dummyPlf = null!;             // carries the hero up with the belts
    public SceneObject m_massTraps = null!;                  // presses over them
    public WaveTrap m_fireTrap = null!;
    public SceneObject m_fireLook = null!;                   // its surface
    public SceneObject m_newPlfPos = null!;                  // how high he flies
    public List<SceneObject> m_monos = [];                   // floors, in the order in which they come

    /// <summary>One that stands still carries nobody.</summary>
    public void EnableConveyor(bool isEnable)
    {
        foreach (ConveyorPlatform belt in m_conveyors) belt.Enabled = belt.m_collider.Enabled = isEnable;
    }

    public void EnableConveyorAnim(bool isEnable)
    {
        foreach (ConveyorPlatform belt in m_conveyors) belt.Object.GetBelow<Flipbook>()!.Enabled = isEnable;
    }

    public void ActiveMainPlf(bool isActive) => m_mainSubTile.Object.SetActive(isActive);
    public void ActiveDummyPlf(bool isActive) => m_dummyPlf.Object.SetActive(isActive);

    public void ActiveMassTrap(bool isActive) => m_massTraps.SetActive(isActive);

    public void EnabelCC(bool isEnable)
    {
        foreach (SceneObject floors in m_monos) floors.SetActive(isEnable);
    }

    /// <summary>Nobody leaves. The wide picture never passes his arena's marker by itself.</summary>
    private void CloseArena()
    {
        LevelPlatform road = Level.I!.m_LevelPlatform;
        while (road.GetNextBeginMarker() is { } begin && begin.m_platformIndex <= m_platformIndex) road.SetNextBeginMarker();
    }

    /// <summary>The whole table is in the picture.</summary>
    private static void ShowArena()
    {
        if (CameraFollow.I is not { } camera) return;
        camera.verticalOffset = FIGHT_HEIGHT;
        camera.Fix43Screen();
        Level.I!.m_bossHealthUI?.MoveUp();    // below, it covers the hero's feet
    }

    /// <summary>Above the edges of its shaft it runs out over the land.</summary>
    private void RaiseFire(float way)
    {
        const float SHAFT = 26f, LAND = 70f;                 // units
        const float SPILL = 3f;                              // units of its way on which it runs out
        m_fireTrap.Object.Move(new Vector2(0f, way));
        m_fireLook.SetActive(true);
        float width = float.Lerp(SHAFT, LAND, Math.Clamp((m_fireTrap.Object.Position.Y - m_mainSubTile.m_orgPos.Y) / SPILL, 0f, 1f));
        foreach (SceneObject part in m_fireLook.Children)
            if (part.Get<Area>() is { } area) area.Size = area.Size with { X = width };
    }

    /// <summary>What the fire has reached holds nobody.</summary>
    private void BurnBelts()
    {
        foreach (ConveyorPlatform belt in m_conveyors)
            if (belt.Object.IsOn && belt.Object.Position.Y < m_fireTrap.Object.Position.Y) belt.Object.SetActive(false);
    }
}
