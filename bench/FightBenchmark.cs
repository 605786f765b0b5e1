using System.Numerics;
using System.Text;
using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>One step of a level in which sixty enemies are after the hero, and two hundred shots are in the air.</summary>
[MemoryDiagnoser]
public class FightBenchmark
{
    private const int SHOTS = 200;

    private static readonly string[] KINDS = ["ShortcutVirus", "Spyware", "Bug", "ShySpyware", "ClingySpyware", "BigShortcutVirus"];

    private static readonly string[] HEAVY =
        ["Warhorse", "RockingHorse", "FilingCabinet", "CableDrum", "CrownedWorm", "TrojanTank", "RocketWorm", "LooseRocket", "SpaceHacker", "Watchdog", "PlugWorm", "HammerWorm"];

    private readonly GunDesc m_gun = new() { Name = "Bench", m_bulletName = "MachineGunBullet", m_player = true, m_speed = 3f, m_damage = 0 };
    private HeadlessGame m_game = null!;
    private Player m_hero = null!;
    private int m_shots;

    [GlobalSetup]
    public void FillRoom() => FillRoom(KINDS, 60);

    private void FillRoom(string[] kinds, int count)
    {
        StringBuilder inside = new();
        for (int i = 0; i < count; i++)
        {
            string kind = kinds[i % kinds.Length];
            inside.Append($"<{kind} at=\"{4f + i * 24f / count},{(kind is "Bug" or "LooseRocket" or "SpaceHacker" ? 4f : 0f)}\"/>");
        }
        m_game = HeadlessGame.OpenRoom(inside.ToString());
        m_hero = m_game.Find<Player>()!;
        for (int i = 0; i < 600; i++) Step();    // pools and lists grow
    }

    [GlobalCleanup]
    public void CloseGame() => m_game.Dispose();

    [Benchmark]
    public void Step()
    {
        m_hero.m_skelHanlder.m_health.Reset(1f);    // nobody wins
        ShootHandler shots = Level.I!.m_shootHandler;
        while (shots.m_activedList.Count < SHOTS)
            shots.Shot(new Vector3(2f + m_shots++ * 7 % 20, 3f + m_shots % 5, 0f), m_shots % 2 == 0 ? Entity.FaceDir.Left : Entity.FaceDir.Right, m_gun, false);
        m_game.Step();
    }

    internal static double PartOfStep() => PartOfStep(KINDS, 60);
    internal static double PartOfHeavyStep() => PartOfStep(HEAVY, HEAVY.Length);

    private static double PartOfStep(string[] kinds, int count)
    {
        FightBenchmark fight = new();
        fight.FillRoom(kinds, count);
        double time = Budget.Time(fight.Step);
        fight.CloseGame();
        return time / Budget.STEP;
    }
}
