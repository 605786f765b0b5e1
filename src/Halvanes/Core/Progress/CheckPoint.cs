namespace Halvanes;

/// <summary>Where a lost run can go on. -1 in any field: nowhere. Saved: the fields keep their order.</summary>
public class CheckPoint
{
    public int m_state;    // the stage
    public int m_map;
    public int m_level;
    public int m_segment;

    public void ResetCheckPoint() => m_state = m_map = m_level = m_segment = -1;

    public bool IsValid() => m_state != -1 && m_map != -1 && m_level != -1 && m_segment != -1;

    /// <summary>-1 when the check point is another level's. A level and its second half share it.</summary>
    public int GetCheckPointSeg(LevelInfo info) =>
        IsValid() && m_state == info.m_stageID && m_map == info.m_mapID && m_level == info.m_levelID ? m_segment : -1;

    public bool IsCurrCheckPoint(LevelInfo info) => GetCheckPointSeg(info) != -1;
}
