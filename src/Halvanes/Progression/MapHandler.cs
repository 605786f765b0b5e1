namespace Halvanes;

/// <summary>The world map: shows what is open, and walks the hero to the level that the player picks.</summary>
public sealed partial class MapHandler : PreSet
{
    public enum TypeMoveSmooth { Lerp = 0, Slerp = 1, Normal = 2 }

    public const float MAP_WIDTH = 1136f;            // canvas units
    private const float LIGHT_SPEED = 200f;           // canvas units per second

    private static readonly PerWorld<bool> s_newUnlock = new(), s_leadsBack = new();
    private static readonly Vector2 FLAG_PLACE = new(-60f, 60f);    // of the check point's flag, seen from its level

    public UIMapPage m_mapUI = null!;
    public UIMapOverlayPage m_mapOverlayUI = null!;
    public UIStaminaPage m_staminaUI = null!;
    public LevelLocation[] m_locations = [];          // in the order of the road
    public AvataMap m_avata = null!;
    public float m_speedMove = 0.1f;                  // share of the way, each step
    public TypeMoveSmooth m_typeMove = TypeMoveSmooth.Normal;
    public SceneObject m_pointSave = null!;
    public SceneObject m_mapHolder = null!;
    public LevelLocationUnlock m_locationUnlock = null!;
    public Scroll m_scrollRect = null!;
    public SceneObject m_locationCurrentEffect = null!;

    private MapRoad[] m_roads = [];
    private float m_openLength, m_litLength;          // of all roads together, as far as levels are open; the light runs there
    private LevelLocation? m_currLoc;

    /// <summary>Null on every other scene.</summary>
    public static MapHandler? I { get => Only<MapHandler>.One; private set => Only<MapHandler>.One = value; }

    /// <summary>A level was won for the first time: the map shows what it opens.</summary>
    public static bool NEW_UNLOCK { get => s_newUnlock.Value; set => s_newUnlock.Value = value; }

    /// <summary>Whoever has fallen wants to go on, from his flag or from the start: the map doesn't keep him.</summary>
    public static bool LEADS_BACK { get => s_leadsBack.Value; set => s_leadsBack.Value = value; }

    /// <summary>Where the hero stands or walks to.</summary>
    public LevelInfo GetInfoLevelCurrent() => m_currLoc!.m_info;

    protected override void OnCreated()
    {
        base.OnCreated();
        I = this;
    }

    protected override void OnFirstFrame()
    {
        m_mapUI.Enable(true);
        m_mapOverlayUI.Enable(true);
        SetUp(true);
        UpdateLocStatus();
        KVOAdsHandler.Instance.RequestInterstitial();
        KVOAdsHandler.Instance.RequestRewaredVideo();
        Facebook.FacebookManager.Instance.FetchData();
        UIHandler.I?.HideAllMenus();
        DetectPointSave();
        MissionHandler.I.OnValidate();    // a new map has missions of its own
        UISelectCharacterPage.AskOnce();
        HAnalytics.SetCurrentScreen("MapScreen");
    }

    protected override void OnFrame()
    {
        Facebook.FacebookManager.Instance.OnUpdate();
        GameManager.I.CheckReward();
        if (m_litLength < m_openLength)
        {
            m_litLength = MathF.Min(m_litLength + LIGHT_SPEED * Delta, m_openLength);
            LightRoads();
        }
        Walk();
    }

    protected override void OnDeactivated()
    {
        LEADS_BACK = false;    // a wish for one visit
        if (I == this) I = null;
    }

    /// <summary>With "editor" it collects the levels of all maps.</summary>
    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        if (!editor) return;
        List<LevelLocation> found = [];
        m_mapHolder.GetAllBelow(found);
        found.Sort(LocCompare);
        m_locations = [.. found];
        List<MapRoad> roads = [];
        m_mapHolder.GetAllBelow(roads);
        m_roads = [.. roads];
    }

    public static int LocCompare(LevelLocation l1, LevelLocation l2)
    {
        int stage = l1.m_info.m_stageID.CompareTo(l2.m_info.m_stageID), map = l1.m_info.m_mapID.CompareTo(l2.m_info.m_mapID);
        return stage != 0 ? stage : map != 0 ? map : l1.m_info.m_levelID.CompareTo(l2.m_info.m_levelID);
    }

    /// <summary>Shows all that is open. What a win has just opened breaks its lid, and the hero walks there.</summary>
    public void UpdateLocStatus()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        LevelLocation? previous = null, flag = null;
        m_currLoc = null;
        foreach (LevelLocation location in m_locations)
        {
            location.SetUnlock(store.IsLevelUnlock(location.m_info));
            if (!location.IsUnlock()) continue;
            (previous, m_currLoc) = (m_currLoc, location);
            if (store.GetCheckPointData().IsCurrCheckPoint(location.m_info)) flag = location;
        }
        m_locationUnlock.ResetMe();
        m_openLength = m_litLength = LengthTo(m_currLoc!);
        NEW_UNLOCK &= previous is null || !store.IsLevelFinished(m_currLoc!.m_info);    // the last level of all opens none
        if (NEW_UNLOCK && previous is not null)
        {
            m_litLength = LengthTo(previous);
            ShowNewLevel(previous, m_currLoc!);
            NEW_UNLOCK = false;
        }
        else
        {
            m_currLoc = GetLevelLoc(LoadDataForLevel.m_levelSelected) is { } last && last.IsUnlock() ? last : flag ?? m_currLoc;
            SetAvataFirstTime(m_currLoc!);
        }
        ScrollTo(m_currLoc!);
        LightRoads();
    }

    /// <summary>The flag stands beside the level that keeps the check point.</summary>
    public void DetectPointSave()
    {
        CheckPoint point = UserStorageHandler.Instance.GetCheckPointData();
        LevelLocation? location = point.IsValid() ? GetLevelLoc(point.m_state, point.m_map, point.m_level) : null;
        m_pointSave.SetActive(location is { } kept && kept.IsUnlock());
        if (location is not null) Put(m_pointSave, location, FLAG_PLACE);
    }

    public void SetInterAllBtn(bool b)
    {
        foreach (LevelLocation location in m_locations) location.SetInteractable(b);
    }

    public LevelLocation? GetLevelLoc(LevelInfo info) => Array.Find(m_locations, location => location.m_info.IsSame(info));
    public LevelLocation? GetLevelLoc(int stage, int map, int level) => GetLevelLoc(new LevelInfo(stage, map, level));

    /// <summary>The level comes to the middle of the window, as far as the strip reaches.</summary>
    private void ScrollTo(LevelLocation location)
    {
        float window = m_scrollRect.Object.Get<Area>()!.Extent.X, strip = m_mapHolder.Get<Area>()!.Size.X;
        float middle = location.m_info.m_mapID * MAP_WIDTH + PlaceOf(location).X;
        m_scrollRect.Position = (middle - window / 2f) / MathF.Max(strip - window, 1f);
    }

    private float LengthTo(LevelLocation location)
    {
        float length = 0f;
        for (int i = 0; i < location.m_info.m_mapID; i++) length += m_roads[i].Length;
        return length + m_roads[location.m_info.m_mapID].LengthTo(PlaceOf(location));
    }

    private void LightRoads()
    {
        float rest = m_litLength;
        foreach (MapRoad road in m_roads)
        {
            road.Light(rest);
            rest -= road.Length;
        }
    }

    private static Vector2 PlaceOf(LevelLocation location) => PlaceOf(location.Object);
    private static Vector2 PlaceOf(SceneObject target) => new(target.LocalPosition.X, target.LocalPosition.Y);

    /// <param name="place">Among all that stands on the location's map: 0 is behind everything.</param>
    private static void Put(SceneObject target, LevelLocation location, Vector2 way, int place = -1)
    {
        target.SetParent(location.GetParentObject(), place: place);
        MoveTo(target, PlaceOf(location) + way);
    }

    private static void MoveTo(SceneObject target, Vector2 place) => target.LocalPosition = new Vector3(place, 0f);
}
