namespace Halvanes;

/// <summary>While a level is read: what there is to do in it. Beginners have enough to read.</summary>
public sealed class MissionList : Component
{
    public UIMissionElement[] m_rows = [];

    protected override void OnFirstFrame()
    {
        List<MissionDesc> open = LoadDataForLevel.m_levelSelected.IsNormalLevel && !UserStorageHandler.Instance.IsBeginner() ? MissionHandler.I.GetOpenMissions() : [];
        for (int i = 0; i < m_rows.Length; i++)
        {
            m_rows[i].Object.SetActive(i < open.Count);
            if (i < open.Count) m_rows[i].UpdateMisison(open[i]);
        }
    }
}
