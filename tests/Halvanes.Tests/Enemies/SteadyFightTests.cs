using System.Linq;

namespace Halvanes.Tests;

/// <summary>A fight must not stutter: blows, numbers and sounds make no garbage.</summary>
public class SteadyFightTests
{
    private const int STEPS = 1200;
    private const int CLIPS = 150;    // bytes a step: each clip that begins is an object

    private static readonly string[] FLYERS = ["Bug", "LooseRocket", "SpaceHacker"];

    [TestCase(60, "ShortcutVirus Spyware Bug ShySpyware ClingySpyware BigShortcutVirus Trojan Watchdog ShieldTrojan MacroVirus RocketWorm TrojanTank")]
    [TestCase(12, "Warhorse RockingHorse FilingCabinet CableDrum CrownedWorm TrojanTank RocketWorm LooseRocket SpaceHacker Watchdog PlugWorm HammerWorm")]
    public void OnlyNewClipsTakeMemory(int count, string names)
    {
        string[] kinds = names.Split(' ');
        string crowd = string.Concat(Enumerable.Range(0, count).Select(i => $"<{kinds[i % kinds.Length]} at=\"{4f + i * 24f / count},{(FLYERS.Contains(kinds[i % kinds.Length]) ? 4f : 0f)}\"/>"));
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
