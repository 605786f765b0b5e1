namespace Halvanes;

/// <summary>Takes over the level that the loading scene has prepared.</summary>
public class PlatformHandler : Component
{
    public LevelPlatform m_levelPlatform = null!;

    public void LoadLevelPlatform() { }
}
