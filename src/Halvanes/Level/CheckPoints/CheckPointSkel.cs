namespace Halvanes;

/// <summary>The post that marks a check point.</summary>
public class CheckPointSkel : Component
{
    public bool OpenCheckPoint(bool showAds) => false;
}
