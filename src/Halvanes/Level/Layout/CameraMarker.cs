namespace Halvanes;

/// <summary>A place where something begins, ends or happens.</summary>
public class CameraMarker : Component
{
    public enum PointType
    {
        None = -1, Begin, End, CheckPoint, PlayerPosition, Story, Tutorial, ExtraLevel, Fight, ShowFeature, Outro, FightWave,
    }

    public PointType point = PointType.None;
    public string m_storyName = "";    // the pictures that an outro shows

    public bool IsType(PointType t) => point == t;
    public TutorialHandler? GetTutorialHandler() => point == PointType.Tutorial ? Object.Get<TutorialHandler>() : null;
}
