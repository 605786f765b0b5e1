using System.Linq;

namespace Halvanes.Tests;

/// <summary>A level makes no garbage once it runs. An object a step would be 24 bytes each.</summary>
public class SteadyStepTests
{
    private const int STEPS = 600;

    [Test]
    public void ACrowdedLevelMakesNoGarbage()
    {
        string crowd = string.Concat(Enumerable.Range(0, 30).Select(i => $"<ShortcutVirus at=\"{20 + i},0\"><EnemyOverrideSettings DONT_MOVE=\"{i % 2 == 0}\"/></ShortcutVirus><PCoin at=\"{20 + i},4\"/><CoinCrate at=\"{20.5f + i},0\"/>"));
        using HeadlessGame game = HeadlessGame.OpenLevel($"""
            <Object>
              <LevelPlatform rootPlatforms="A"/>
              <Object name="A">
                <RootPlatform normalTiled="Ground"/>
                <Ground limitLeft="0" limitRight="60" size="60,4" offset="30,-2"/>
                <Marker at="0.5,0" point="Begin"/> <Marker at="6,0" point="PlayerPosition"/> <Marker at="59,0" point="End"/>
                <Lift at="8,3" localWaypoints="0,0 4,0"/> <Branch at="12,3" size="3,0.4"/>
                {crowd}
              </Object>
            </Object>
            """);
        Level level = game.Find<Level>()!;
        game.StepUntil(() => level.m_player.Object.IsActive && level.m_player.IsRealOnGround());
        game.Step(1200);
        long before = GC.GetAllocatedBytesForCurrentThread();
        game.Step(STEPS);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(STEPS * 10));
    }
}
