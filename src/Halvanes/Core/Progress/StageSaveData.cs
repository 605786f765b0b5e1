namespace Halvanes;

/// <summary>What is remembered of a stage. Saved: the fields keep their order.</summary>
public class StageSaveData : IHasId
{
    public int m_id = -1;
    public List<MapSaveData> m_maps = [];

    int IHasId.Id { get => m_id; set => m_id = value; }

    public MapSaveData? GetMap(int index, bool createNewIfNot) => createNewIfNot ? m_maps.GetOrAdd(index) : m_maps.Find(index);
    public MapSaveData? GetLastMap() => m_maps.Last();
}
