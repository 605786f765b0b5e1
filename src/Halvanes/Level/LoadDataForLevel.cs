namespace Halvanes;

/// <summary>The loading scene of a level: prepares it while a combo is shown.</summary>
public class LoadDataForLevel : Component
{
    private static readonly PerWorld<LevelInfo> s_levelSelected = new(() => new LevelInfo());
    private static readonly PerWorld<LevelPlatform?> s_levelPlatformCurrent = new();

    /// <summary>The level that is loaded next.</summary>
    public static LevelInfo m_levelSelected { get => s_levelSelected.Value; set => s_levelSelected.Value = value; }
    public static LevelPlatform? m_levelPlatformCurrent { get => s_levelPlatformCurrent.Value; set => s_levelPlatformCurrent.Value = value; }

    /// <summary>Each map has a loading scene of its own.</summary>
    public static SceneEnum GetLoadLevelSceneFromLevelInfo(LevelInfo info) =>
        info.IsArenaLevel ? SceneEnum.LoadLevelArenaScene : SceneEnum.LoadLevelMap01Scene + Math.Max(info.m_mapID, 0);
}
