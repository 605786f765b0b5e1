namespace Halvanes.Tests;

// A place to try something in.
public sealed partial class HeadlessGame
{
    /// <summary>A level of one flat floor, 40 units wide. The hero has landed, unhurt.</summary>
    /// <param name="inside">Elements of a content file.</param>
    /// <param name="hero">Where he comes in.</param>
    /// <param name="level">Attributes of the level itself.</param>
    public static HeadlessGame OpenRoom(string inside, Action<UserStorageHandler>? save = null, int seed = 1, string hero = "10,0", string level = "", Setup? setup = null)
    {
        HeadlessGame game = OpenLevel($"""
            <Object>
              <LevelPlatform {level} rootPlatforms="Room"/>
              <Object name="Room">
                <RootPlatform normalTiled="Ground"/>
                <Ground limitRight="40" size="40,4" offset="20,-2"/>
                <Marker at="0.5,0" point="Begin"/> <Marker at="{hero}" point="PlayerPosition"/> <Marker at="39.5,0" point="End"/>
                {inside}
              </Object>
            </Object>
            """, save, seed, setup: setup);
        game.StepUntil(() => game.Find<Player>() is { } hero && hero.IsRealOnGround());
        return game;
    }
}
