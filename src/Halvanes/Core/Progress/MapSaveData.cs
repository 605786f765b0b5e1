namespace Halvanes;

/// <summary>What is remembered of a map. Saved: the fields keep their order.</summary>
public class MapSaveData : IHasId
{
    public int m_id = -1;
    public bool m_finised;
    public List<LevelSaveInfo> m_infos = [];

    int IHasId.Id { get => m_id; set => m_id = value; }

    public LevelSaveInfo? GetLevel(int index, bool createNewIfNot) => createNewIfNot ? m_infos.GetOrAdd(index) : m_infos.Find(index);
    public LevelSaveInfo? GetLastLevel() => m_infos.Last();
}
