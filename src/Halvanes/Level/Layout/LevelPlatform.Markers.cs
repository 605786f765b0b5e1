namespace Halvanes;

/// <summary>Each kind of marker has a queue, left to right, and one that counts now.</summary>
public partial class LevelPlatform
{
    public readonly List<CameraMarkerInfo> m_fightMarkers = [], m_fightWaveMarkers = [];
    public CameraMarkerInfo? m_beginMarker, m_endMarker, m_checkPoint, m_Tutorial, m_ShowFeatue;
    public bool m_hasNextCheckPoint;    // it was not passed yet

    private readonly List<CameraMarkerInfo> m_beginMarkers = [], m_endMarkers = [], m_checkPoints = [], m_Tutorials = [], m_ShowFeatures = [];

    public void GetMarkers()
    {
        List<CameraMarkerInfo>[] all = [m_beginMarkers, m_endMarkers, m_checkPoints, m_Tutorials, m_ShowFeatures, m_fightMarkers, m_fightWaveMarkers];
        foreach (List<CameraMarkerInfo> queue in all) queue.Clear();
        for (int i = 0; i < m_rootPlatforms.Length; i++)
        {
            m_rootPlatforms[i].m_index = i;
            foreach (CameraMarker marker in m_rootPlatforms[i].m_cameraMarkers)
                QueueOf(marker.point)?.Add(new CameraMarkerInfo { m_marker = marker, m_platformIndex = i });
        }
        foreach (List<CameraMarkerInfo> queue in all) queue.Sort(BY_PLACE);
    }

    public CameraMarkerInfo? GetNextBeginMarker() => m_beginMarkers.Count > 0 ? m_beginMarkers[0] : null;

    public void SetNextBeginMarker()
    {
        if (Take(m_beginMarkers) is not { } next) return;
        m_beginMarker = next;
        CameraFollow.I?.SetBeginMarker(next.m_marker!.Object);
    }

    /// <param name="reset">The picture's limit jumps there.</param>
    public CameraMarkerInfo? SetNextEndMarker(bool reset)
    {
        if (Take(m_endMarkers) is not { } next) return null;
        m_endMarker = next;
        CameraFollow.I?.SetEndMarker(next.m_marker!.Object, reset);
        return next;
    }

    public bool DetectCheckPointNext() => m_checkPoints.Count > 0;

    public void SetNextCheckPoint()
    {
        if (Take(m_checkPoints) is not { } next) return;
        m_checkPoint = next;
        m_hasNextCheckPoint = true;
    }

    public bool HasTutorialPoint() => m_Tutorials.Count > 0;
    public void SetNextTutorial() => m_Tutorial = Take(m_Tutorials);
    public bool HasShowFeaturePoint() => m_ShowFeatures.Count > 0;
    public void SetNextFeature() => m_ShowFeatue = Take(m_ShowFeatures);

    /// <summary>What stands before a segment counts as passed.</summary>
    private void RemoveAllMarkers(int toSegment)
    {
        for (int i = m_endMarkers.Count - 1; i >= 0; i--)
            if (m_endMarkers[i].m_platformIndex < toSegment) Level.I?.OnMarkerEndActived(m_endMarkers[i].m_platformIndex);
        foreach (List<CameraMarkerInfo> queue in (ReadOnlySpan<List<CameraMarkerInfo>>)
            [m_beginMarkers, m_endMarkers, m_checkPoints, m_Tutorials, m_ShowFeatures, m_fightMarkers, m_fightWaveMarkers])
            queue.RemoveAll(marker => marker.m_platformIndex < toSegment);
    }

    private List<CameraMarkerInfo>? QueueOf(CameraMarker.PointType type) => type switch
    {
        CameraMarker.PointType.Begin => m_beginMarkers,
        CameraMarker.PointType.End => m_endMarkers,
        CameraMarker.PointType.CheckPoint => m_checkPoints,
        CameraMarker.PointType.Tutorial => m_Tutorials,
        CameraMarker.PointType.Fight => m_fightMarkers,
        CameraMarker.PointType.FightWave => m_fightWaveMarkers,
        CameraMarker.PointType.ShowFeature => m_ShowFeatures,
        _ => null,
    };

    private static CameraMarkerInfo? Take(List<CameraMarkerInfo> queue)
    {
        if (queue.Count == 0) return null;
        CameraMarkerInfo first = queue[0];
        queue.RemoveAt(0);
        return first;
    }
}
