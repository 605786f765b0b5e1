namespace Halvanes;

/// <summary>Says for a moment that a mission is done. The next one waits for its turn.</summary>
public sealed class MissionComplete : UIPage
{
    private const float GONE = 0.1f;    // so far out that the next one may come

    public Picture m_imgIcon = null!;
    public Label m_tmpDesc = null!;
    public SceneObject m_objTick = null!;
    public UIMovHelper m_holder = null!;    // moves it in and out
    public float m_timeLive = 3f;       // seconds

    private readonly List<MissionDesc> m_pendingList = [];
    private MissionDesc? m_currDesc;    // on show
    private float m_countTimeLive;

    public void ShowMission(MissionDesc desc)
    {
        if (m_currDesc is not null)
        {
            m_pendingList.Add(desc);
            return;
        }
        m_currDesc = desc;
        m_tmpDesc.Text = desc.GetDesc();
        m_imgIcon.Sprite = desc.GetIcon();
        Enable(true);
        m_countTimeLive = m_timeLive;
        StartRoutine(AnimPopup.Popup(m_objTick, 0f, 1f, 30f, 10f));
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectPlayerLvUp");
    }

    protected override void OnFrame()
    {
        if (!IsEnabled() && m_fTransitionFactor < GONE && m_pendingList.Count > 0)
        {
            m_currDesc = null;
            MissionDesc next = m_pendingList[0];
            m_pendingList.RemoveAt(0);
            ShowMission(next);
        }
        base.OnFrame();
        if (!IsEnabled()) return;
        bool waits = TutorialManager.Instance.IsShowing()
            || UITutorialHandler.Instance.IsShowing()
            || TextPopupHandler.I?.m_textNotifi.Object.IsActive == true;    // what is said stands there, too
        m_holder.SetParentStatus(waits);
        if (waits) return;
        m_countTimeLive -= Delta;
        if (m_countTimeLive < 0f) Hide();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_currDesc = null;
    }

    public void Hide()
    {
        Enable(false);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ReciveReward");
        SoundManager.UIMoveOut();
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (IsButtonClicked(button, "MissionElement")) Hide();
    }

    /// <summary>It only tells: the page below leads back.</summary>
    public override void OnBackButtonDown() { }
}
