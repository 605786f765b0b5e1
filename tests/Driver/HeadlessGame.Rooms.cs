namespace Halvanes.Tests;

// A place to try something in.
public sealed partial class HeadlessGame
{
    /// <summary>A level of one flat floor, 40 units wide. The hero has landed at 10, unhurt.</summary>
    /// <param name="inside">Elements of a content file.</param>
    public static HeadlessGame OpenRoom(string inside, Action<UserStorageHandler>? save = null, int seed = 1)
    {
        HeadlessGame game = OpenLevel($"""
            <Object>
              <LevelPlatform rootPlatforms="Room"/>
              <Object name="Room">
                <RootPlatform normalTiled="Ground"/>
                <Ground limitRight="40" size="40,4" offset="20,-2"/>
                <Marker at="0.5,0" point="Begin"/> <Marker at="10,0" point="PlayerPosition"/> <Marker at="39.5,0" point="End"/>
                {inside}
              </Object>
            </Object>
            """, save, seed);
        game.StepUntil(() => game.Find<Player>() is { } hero && hero.IsRealOnGround());
        return game;
    }
}
