namespace Halvanes;

/// <summary>Plays a puppet's clips by name and knows whether the last one still runs.</summary>
public class SkelHelper : Component
{
    private const float FROZEN_START = 0.35f;    // the speed of a clip that begins while frozen
    private const int FLASH_STEPS = 3;           // the first passes in the step of the hit
    private const int STILL_STEPS = 4;           // so does the first of these

    public Puppet m_skel = null!;
    public List<SkelAnimInfos> m_skelAnimInfos = [];

    private Colour m_color, m_orgColor;
    private Vector2 m_orgScale;
    private bool m_freeze, m_prepared;
    private float m_timeScalerLastest = 1f;
    private string m_lastAnimName = "";
    private Playing? m_trackEntry;
    private int m_flashSteps;                    // left in which it is white
    private int m_stillSteps;                    // left in which it stands still

    /// <summary>The last clip has not ended, or runs round.</summary>
    public bool IsAnimationRunning { get; private set; }
    public bool IsAnimationPlayedOnce { get; private set; }

    /// <summary>A heavy hit has just landed: its body waits, too.</summary>
    public bool StandsStill => m_stillSteps > 0;

    /// <summary>It is white.</summary>
    public bool Flashes => m_flashSteps > 0;

    /// <summary>Nobody watches this: work is never skipped for it.</summary>
    public bool IsOutSideCamera => false;

    protected override void OnCreated()
    {
        m_orgScale = Object.LocalScale;
        Prepare();
    }

    protected override void OnFrame()
    {
        if (m_flashSteps > 0 && --m_flashSteps == 0) m_skel.Flash = false;
        if (m_stillSteps > 0 && --m_stillSteps == 0) m_skel.Still = false;
    }

    protected override void OnDestroyed()
    {
        if (m_prepared && m_skel.Exists()) m_skel.Completed -= HandleEnd;
    }

    public Puppet GetSkel() => m_skel ??= Object.Get<Puppet>()!;

    /// <summary>It was hit: one sees it before it moves.</summary>
    public void Flash()
    {
        m_flashSteps = FLASH_STEPS;
        GetSkel().Flash = true;
    }

    /// <summary>For a moment, so that a blow has weight.</summary>
    public void StandStill()
    {
        m_stillSteps = STILL_STEPS;
        GetSkel().Still = true;
    }

    public void SetAnimation(int trackIndex, string animationName, bool loop)
    {
        Prepare();
        SkelAnimInfos? info = GetAnimInfo(animationName);
        if (info is { m_extraCounter: > 0 }) animationName = ChooseVariant(info);
        m_timeScalerLastest = info?.m_timeScaler ?? 1f;
        m_skel.TimeScale = m_freeze ? m_timeScalerLastest * FROZEN_START : m_timeScalerLastest;
        IsAnimationRunning = true;
        IsAnimationPlayedOnce = false;
        m_lastAnimName = animationName;
        m_trackEntry = m_skel.Play(animationName, loop);
    }

    /// <summary>Plays it when the current one has ended.</summary>
    public void AddAnimation(int trackIndex, string animationName, bool loop, float delay)
    {
        Prepare();
        m_skel.Queue(animationName, loop, delay);
        IsAnimationRunning = true;
    }

    public bool IsLastAnimation(string s) => m_lastAnimName == s;

    public SkelAnimInfos? GetAnimInfo(string anim)
    {
        foreach (SkelAnimInfos info in m_skelAnimInfos)
            if (info.m_anim == anim) return info;
        return null;
    }

    public float GetAnimTimeScaler(string anim) => GetAnimInfo(anim)?.m_timeScaler ?? 1f;

    public void OnFreeze(float timeScale)
    {
        if (!m_freeze) m_timeScalerLastest = GetSkel().TimeScale;
        m_freeze = true;
        m_skel.TimeScale = m_timeScalerLastest * timeScale;
    }

    public void OnUnFreeze()
    {
        m_freeze = false;
        GetSkel().TimeScale = m_timeScalerLastest;
    }

    /// <param name="isUseForAllState">False: only for the clip that plays now.</param>
    public void AddHandleEventListener(Action<Playing, ClipEvent> handler, bool isUseForAllState)
    {
        if (isUseForAllState) GetSkel().Event += handler;
        else if (GetSkel().Current is { } entry) entry.Event += e => handler(entry, e);
    }

    public void RemoveHandleEventListener(Action<Playing, ClipEvent> handler) => GetSkel().Event -= handler;
    public void AddHandleEndListener(Action<Playing> handler) => GetSkel().Completed += handler;
    public void RemoveHandleEndListener(Action<Playing> handler) => GetSkel().Completed -= handler;

    public void SetColor(Colour c) => GetSkel().Colour = m_color = c;
    public Colour GetColor() => m_color;
    public Colour GetOrgColor() => m_orgColor;
    public void ResetColor() => GetSkel().Colour = m_orgColor;

    public void SetScale(Vector2 vScale) => Object.LocalScale = vScale;
    public Vector2 GetOrgScale() => m_orgScale;

    /// <summary>Others may ask for a clip before this object has ever been active.</summary>
    private void Prepare()
    {
        if (m_prepared) return;
        m_prepared = true;
        m_color = m_orgColor = GetSkel().Colour;
        m_skel.Completed += HandleEnd;
    }

    private string ChooseVariant(SkelAnimInfos info)
    {
        if (World.Dice.Float(0f, 1f) >= info.m_extraChance) return info.m_anim;
        int variant = World.Dice.Int(0, info.m_extraCounter + 1);
        return variant == 0 ? info.m_anim : $"{info.m_anim}{variant + 1}";
    }

    private void HandleEnd(Playing entry)
    {
        if (entry != m_trackEntry) return;
        if (!entry.Loop) IsAnimationRunning = false;
        IsAnimationPlayedOnce = true;
    }
}
