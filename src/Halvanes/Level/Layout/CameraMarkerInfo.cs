namespace Halvanes;

/// <summary>A marker and the segment that it stands in.</summary>
public class CameraMarkerInfo
{
    public CameraMarker? m_marker;
    public int m_platformIndex = -1;
}
