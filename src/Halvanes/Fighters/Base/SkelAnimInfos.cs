namespace Halvanes;

/// <summary>How a skeleton plays one of its clips.</summary>
public class SkelAnimInfos
{
    public string m_anim = "";
    public float m_timeScaler = 1f;
    public int m_extraCounter;            // numbered variants beside the clip itself: "Idle2", "Idle3" ...
    public float m_extraChance = 0.5f;    // of trying one of them
}
