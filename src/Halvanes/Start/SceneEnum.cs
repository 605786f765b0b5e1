namespace Halvanes;

/// <summary>The scenes; each is loaded by its name here.</summary>
public enum SceneEnum
{
    LoadingScene = 0,
    IntroScene = 1,
    EndScene = 2,
    HomeScene = 3,
    IngameScene = 4,
    IngameSceneIntro = 5,
    LuckySpin = 6,
    ArenaScene = 7,
    Stage001Scene = 8,
    LoadLevelArenaScene = 9,
    LoadLevelMap01Scene = 10,
    LoadLevelMap02Scene = 11,
    LoadLevelMap03Scene = 12,
    LoadLevelMap04Scene = 13,
    LoadLevelMap05Scene = 14,
    LoadLevelMap06Scene = 15,
    LoadLevelMap07Scene = 16,
}
