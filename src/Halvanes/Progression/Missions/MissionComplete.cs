namespace Halvanes;

/// <summary>Says for a moment that a mission is done. The next one waits for its turn.</summary>
public sealed class MissionComplete : SlidingNote
{
    private const float GONE = 0.1f;    // so far out that the next one may come
    private const float READ = 1f;      // seconds after which it needn't come again

    public Picture m_imgIcon = null!;
    public Label m_tmpDesc = null!;
    public SceneObject m_objTick = null!;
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
        m_holder.SetParentStatus(true);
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
        bool comes = m_holder.IsParentHide();
        if (!Stands())
        {
            if (m_countTimeLive < m_timeLive - READ) Enable(false);
            return;
        }
        if (comes)
        {
            StartRoutine(AnimPopup.Popup(m_objTick, 0f, 1f, 30f, 10f));
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectPlayerLvUp");
        }
        m_countTimeLive -= Delta;
        if (m_countTimeLive < 0f) Hide();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_currDesc = null;
        m_pendingList.Clear();    // the run is over: the missions' page pays them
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
}
