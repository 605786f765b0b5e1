using System.Linq;

namespace Halvanes.Tests;

/// <summary>A level makes no garbage once it runs. An object a step would be 24 bytes each.</summary>
public class SteadyStepTests
{
    private const int STEPS = 600;

    private const string MACHINES = """
        <Press at="10,0"/> <LightBeam at="13,4.5"/> <LightGate at="16,0"/> <Fan at="18,3"/> <Eye at="19,3"/> <ShopSign at="12,6"/> <Pendulum at="14,9"/> <Turret at="12,0" fixedDirection="true" attackDir="0,1"/>
        <Belt at="2,4"/> <Scale at="3,6"/> <Scrap at="20,0"/> <Tray at="0,7" localWaypoints="0,0 9,0 9,2 0,2"/> <ShortcutVirus at="55,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>
        """;

    [Test]
    public void ACrowdedLevelMakesNoGarbage() => Measure(string.Concat(Enumerable.Range(0, 30).Select(i => $"<ShortcutVirus at=\"{20 + i},0\"><EnemyOverrideSettings DONT_MOVE=\"{i % 2 == 0}\"/></ShortcutVirus><PCoin at=\"{20 + i},4\"/><CoinCrate at=\"{20.5f + i},0\"/>")));

    /// <summary>A clip that begins is an object, and some machine begins one every few steps. An object a step would still show.</summary>
    [Test]
    public void MachinesMakeNoGarbage() => Measure(MACHINES, 24);

    /// <param name="most">Bytes a step.</param>
    private static void Measure(string crowd, int most = 10)
    {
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
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(STEPS * most));
    }
}
