using System.Linq;

namespace Halvanes.Tests;

/// <summary>A fight must not stutter: blows, numbers and sounds make no garbage.</summary>
public class SteadyFightTests
{
    private const int STEPS = 1200;
    private const int CLIPS = 150;    // bytes a step: each clip that begins is an object

    private static readonly string[] KINDS = ["ShortcutVirus", "Spyware", "Bug", "ShySpyware", "ClingySpyware", "BigShortcutVirus", "Trojan", "Watchdog", "ShieldTrojan", "MacroVirus", "RocketWorm", "TrojanTank"];

    [Test]
    public void OnlyNewClipsTakeMemory()
    {
        string crowd = string.Concat(Enumerable.Range(0, 60).Select(i => $"<{KINDS[i % KINDS.Length]} at=\"{4f + i * 0.4f},{(KINDS[i % KINDS.Length] == "Bug" ? 4f : 0f)}\"/>"));
        using HeadlessGame game = HeadlessGame.OpenRoom(crowd);
        Player hero = game.Find<Player>()!;
        Fight();    // pools and lists grow
        long before = GC.GetAllocatedBytesForCurrentThread();
        Fight();
        long taken = (GC.GetAllocatedBytesForCurrentThread() - before) / STEPS;
        Assert.That(taken, Is.LessThan(CLIPS));

        void Fight()
        {
            for (int i = 0; i < STEPS; i++)
            {
                hero.m_skelHanlder.m_health.Reset(1f);    // nobody wins
                game.Step();
            }
        }
    }
}
