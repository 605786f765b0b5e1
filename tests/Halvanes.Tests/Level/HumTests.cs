namespace Halvanes.Tests;

public sealed class HumTests
{
    private const string BELT = "event:/gameplay/Machine/Belt", LIFT = "event:/gameplay/Machine/Lift";

    /// <summary>Two belts and a lift that waits for him. Somebody to beat keeps the room from being won.</summary>
    [Test]
    public void MachinesAreHeardFromNearAndOnlyWhileTheyRun()
    {
        using HeadlessGame game = HeadlessGame.OpenRoom("<Belt at=\"24,0\"/><Belt at=\"32,0\"/><Lift at=\"5,0.1\" localWaypoints=\"0,0 0,3\" waitsForHero=\"true\"/><ShortcutVirus at=\"39,0\"/>");
        Assert.That((Volume(BELT), Volume(LIFT), game.HeardTimes(BELT)), Is.EqualTo((0f, 0f, 1)));
        Player.I!.Object.Position = new(20f, 0f, 0f);
        game.Step(60);
        float near = Volume(BELT);
        Assert.That(near, Is.GreaterThan(0.3f));
        Player.I!.Object.Position = new(28f, 0.1f, 0f);
        game.Step(60);
        Assert.That(Volume(BELT), Is.InRange(near, 1f), "two are no louder than one");
        Player.I!.Object.Position = new(6.5f, 0.3f, 0f);
        game.Step(60);
        Assert.That((Volume(BELT), Volume(LIFT) > 0.3f, game.HeardTimes(BELT)), Is.EqualTo((0f, true, 0)));
    }

    private static float Volume(string machine) => SoundManager.m_dic[machine].Volume;
}
