namespace Halvanes;

/// <summary>A row that shows one mission: how far it is, and what it pays.</summary>
public sealed class UIMissionElement : Component
{
    public int m_index;                         // among the rows of its page
    public Picture m_imgIcon = null!;
    public Slider? m_slide;
    public Picture? m_bar;                      // its fill
    public Sprite? m_barDone;                   // instead, once it is full
    public SceneObject? m_objTick;
    public Button? m_btnSkip;
    public SceneObject? m_objStarGroup;
    public SceneObject m_objHolder = null!;     // all that a real mission shows
    public Label m_tmpDesc = null!, m_tmpRemain = null!;
    public Label? m_tmpPrice;
    public SceneObject? m_tmpUnvailable;        // in place of all that
    public bool m_isShowBtnSkip;

    private MissionDesc? m_mission;
    private float m_shownValue = -1f;

    protected override void OnActivated() => UpdateInfo();

    /// <summary>The mission may come nearer while it is shown.</summary>
    protected override void OnFrame()
    {
        if (m_mission is not null && m_mission.CurrentValue != m_shownValue) UpdateInfo();
    }

    public void UpdateMisison(MissionDesc? desc)
    {
        if (desc is null) return;
        m_mission = desc;
        UpdateInfo();
    }

    public MissionDesc? GetCurrMissionDesc() => m_mission;
    public bool IsFinish() => m_mission?.IsMissionFinished() == true;
    public int GetAmountStar() => m_mission?.IsValid() == true ? m_mission.STAR : 0;
    public void SetIndex(int index) => m_index = index;
    public int GetIndex() => m_index;
    public void ShowButtonSkip(bool isShow) => m_btnSkip?.Object.SetActive(isShow);

    /// <summary>Its stars, from the left.</summary>
    public SceneObject GetStar(int index) => m_objStarGroup!.Children[index];

    /// <summary>A film may take the place of the mission.</summary>
    public void AskForSkip()
    {
        if (MissionBar.I is { } page && page.IsEnabled() && !page.IsCanSkip()) return;
        SoundManager.Click();
        if (!RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.SKIP_MISSION, default, OnWatched)) UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
    }

    /// <summary>On the missions' own page its stars leave at once.</summary>
    public void SkipMissionByVideoSuccess()
    {
        m_mission?.SetFinished();
        UserStorageHandler.Instance.Save();
        UpdateInfo();
        if (MissionBar.I is { } page && page.IsEnabled()) page.PayStars();
    }

    public void OnWatched(bool toTheEnd)
    {
        if (toTheEnd) SkipMissionByVideoSuccess();
    }

    private void UpdateInfo()
    {
        if (MissionManager.I is not { } all || m_mission is null) return;
        m_shownValue = m_mission.CurrentValue;
        bool real = m_mission.IsValid() && !m_mission.IsNoMission();
        m_objHolder.SetActive(real);
        m_tmpUnvailable?.SetActive(!real);
        ShowButtonSkip(real && m_isShowBtnSkip && !m_mission.IsFinished && KVOAdsHandler.Instance.HasNetwork);
        if (!real) return;
        m_tmpDesc.Text = m_mission.GetDesc();
        bool waits = Level.I is { m_LevelPlatform.m_info.IsNormalLevel: false };
        m_tmpRemain.Text = waits
            ? theLocalizer.GetText("MENU_MISSION_WAITS")
            : $"{theLocalizer.GetText("MENU_REMAIN")} {MathF.Min(m_mission.CurrentValue, m_mission.VALUE)}/{m_mission.VALUE}";
        if (m_slide is not null) m_slide.Value = m_mission.GetPercentage();
        if (m_bar is not null) m_bar.Instead = m_mission.IsFinished ? m_barDone : null;
        m_objTick?.SetActive(m_mission.IsFinished);
        m_imgIcon.Sprite = m_mission.GetIcon();
        for (int i = 0; i < m_objStarGroup?.Children.Count; i++) GetStar(i).SetActive(i < m_mission.STAR);
        if (m_tmpPrice is not null) m_tmpPrice.Text = theLocalizer.Format("MENU_PRICE_TEXT", all.m_missionCfg.SKIP_COINS * m_mission.STAR);
    }
}
