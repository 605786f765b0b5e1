namespace Halvanes;

// The hero's way to the next level.
public sealed partial class MapHandler
{
    private const float WALK_SPEED = 1.75f;          // ways per second, however long they are
    private const float THERE = 4f;                  // canvas units
    private const float NEW_LEVEL_SCALE = 1.1f;
    private const float NEW_LEVEL_TIME = 0.5f;       // seconds

    private static readonly PerWorld<int> s_rateCounter = new(() => 2);    // chances until it asks

    private Vector2 m_posLevelTarget, m_posLevelStart;
    private bool m_isMoveTarget;
    private bool m_passesBy;                         // no card at the end: keys walk on
    private float m_moveTimer;                       // seconds

    /// <summary>Opens the level's card if the hero is there, else sends him.</summary>
    public void SetPosSelectLevel(LevelLocation levelLocation)
    {
        levelLocation.Object.SetActive(true);
        if (!m_isMoveTarget && levelLocation == m_currLoc && LoadDataForLevel.m_levelSelected.IsSame(levelLocation.m_info)) OpenCard();
        else WalkTo(levelLocation, passesBy: false);
    }

    /// <summary>Puts him there without a walk.</summary>
    public void SetAvataFirstTime(LevelLocation levelLocation)
    {
        m_isMoveTarget = false;
        Put(m_avata.Object, levelLocation, Vector2.Zero);
        m_posLevelTarget = m_posLevelStart = PlaceOf(levelLocation);
        Put(m_locationCurrentEffect, levelLocation, Vector2.Zero, place: 0);
    }

    private void ShowNewLevel(LevelLocation previous, LevelLocation opened)
    {
        SetAvataFirstTime(previous);
        m_locationUnlock.Object.SetParent(opened.Object, stay: false);
        m_locationUnlock.UnlockNewLevel();
        opened.Object.LocalScale = new Vector2(NEW_LEVEL_SCALE);
        SceneObject info = opened.Object.Find("InfoButton")!;
        info.SetActive(false);    // it would stick out from under the lid
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/AppearNewLevel");
        After(NEW_LEVEL_TIME, () =>
        {
            info.SetActive(true);
            SetPosSelectLevel(opened);
        });
    }

    private void WalkTo(LevelLocation location, bool passesBy)
    {
        SetInterAllBtn(false);
        m_avata.Object.SetParent(location.GetParentObject());
        m_posLevelStart = PlaceOf(m_avata.Object);    // on the new map's own scale, from wherever he came
        m_posLevelTarget = PlaceOf(location);
        (m_currLoc, m_isMoveTarget, m_passesBy, m_moveTimer) = (location, true, passesBy, 0f);
    }

    private void Walk()
    {
        if (MissionHandler.HAVE_MISSION_COMPLETE || UITutorialHandler.Instance.IsShowing()) return;    // that comes first
        if (!m_isMoveTarget)
        {
            Steer();
            return;
        }
        if (!m_locationUnlock.IsFinished() || m_mapOverlayUI.HasMenuOverlay()) return;    // a prompt comes first
        if (m_moveTimer == 0f) m_avata.StartMov(m_posLevelTarget.X < m_posLevelStart.X);
        m_moveTimer += Delta;
        Vector2 place = m_typeMove switch
        {
            TypeMoveSmooth.Lerp or TypeMoveSmooth.Slerp => Vector2.Lerp(PlaceOf(m_avata.Object), m_posLevelTarget, m_speedMove),
            _ => Vector2.Lerp(m_posLevelStart, m_posLevelTarget, MathF.Min(m_moveTimer * WALK_SPEED, 1f)),
        };
        MoveTo(m_avata.Object, place);
        if (Vector2.Distance(place, m_posLevelTarget) < THERE) Arrive(m_currLoc!);
    }

    private void Arrive(LevelLocation location)
    {
        SoundManager.PlaySoundEvent("event:/ui/SelectLevel");
        LoadDataForLevel.m_levelSelected.GetInfo(location.m_info);
        SetAvataFirstTime(location);
        SetInterAllBtn(true);
        m_avata.EndMov();
        if (!m_passesBy) OpenCard();
        if (NEW_UNLOCK) CheckRateUs();
        NEW_UNLOCK = false;
    }

    /// <summary>Asks how the player likes the game: at the second chance in a run, and then at every fifth, until he has said it.</summary>
    public void CheckRateUs()
    {
        PlayerSaveData player = UserStorageHandler.Instance.GetPlayerData();
        if (--s_rateCounter.Value > 0 || !player.m_forceUpgrade || !player.m_forceUnlock || UITutorialHandler.Instance.IsShowing()) return;
        if (!AppInfo.HasStore || World.Prefs.Int(UIRateUsPage.RATE_US) != 0) return;
        s_rateCounter.Value = 5;
        UIHandler.I?.GotoMenu(typeof(UIRateUsPage));
    }

    /// <summary>Of the level where the hero stands. Whoever has no key left can get one first.</summary>
    public void OpenCard()
    {
        LEADS_BACK = false;    // fulfilled, or he was quicker
        if (UIMapPage.IsFrozen(GetInfoLevelCurrent())) return;
        if (UserStorageHandler.Instance.HaveEnoughKeys(1))
        {
            UIHandler.I?.GotoMenu(typeof(UIMapPlayPopup));
            return;
        }
        m_mapOverlayUI.Enable(false);
        UIHandler.I?.GotoMenu(m_staminaUI, false);
    }

    /// <summary>Arrow keys walk from level to level, Enter opens the card. Up and down lead to the buttons around.</summary>
    private void Steer()
    {
        if (!m_mapOverlayUI.IsEnabled() || !m_mapOverlayUI.IsOnTopUI()) return;
        if (LEADS_BACK)
        {
            if (!UserStorageHandler.Instance.HaveEnoughKeys(1)) m_staminaUI.BuyKey();    // it was in the price that he has agreed to
            OpenCard();
            if (UIHandler.I?.GetMenu<UIMapPlayPopup>() is { } card && card.IsEnabled()) card.Object.Get<Steering>()!.Main[0].Click();
            return;
        }
        Steering keys = m_mapOverlayUI.Object.Get<Steering>()!;
        keys.Home = m_currLoc?.Object;
        if (keys.Chosen is not null) return;
        int way = (World.Input.WentDown(Key.Right) ? 1 : 0) - (World.Input.WentDown(Key.Left) ? 1 : 0);
        int next = Array.IndexOf(m_locations, m_currLoc) + way;
        if (way != 0 && next >= 0 && next < m_locations.Length && m_locations[next].IsUnlock())
        {
            WalkTo(m_locations[next], passesBy: true);
            ScrollTo(m_locations[next]);
        }
        else if (World.Input.Take(Key.Enter) || World.Input.Take(Key.Space)) SetPosSelectLevel(m_currLoc!);
    }
}
