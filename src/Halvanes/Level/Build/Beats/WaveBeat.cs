using System.Globalization;

namespace Halvanes;

/// <summary>A fight in waves, each as soon as the one before is down. Then a heart.</summary>
public sealed class WaveBeat : Beat
{
    public const float WIDTH = 24f;    // units

    public override int Difficulty => 4;

    public override void Build(Road road)
    {
        road.Floor(WIDTH);
        Fight(road, Who, 6f);
        road.Put("HeartCrate", 21f, 0f);
    }

    /// <summary>On whatever floor lies there. "Bug@8" and "Bug@8,3" say where one comes in; else they come from both sides.</summary>
    /// <param name="begin">Where the hero starts it.</param>
    /// <param name="all">They come after him together, not one by one.</param>
    /// <param name="announced">One sees beforehand where somebody comes in: he does so also right beside the hero.</param>
    public static void Fight(Road road, string[] who, float begin, bool all = false, bool announced = false)
    {
        const float CALL = 0.9f, EVERY = 0.5f;    // seconds
        Element fight = road.Marker("FightWave", begin);
        List<string> names = [];
        Element? wave = null;
        int count = 0;
        foreach (string one in who)
        {
            if (one == "/")
            {
                wave = null;
                continue;
            }
            if (wave is null)
            {
                count = 0;
                names.Add($"Wave{road.Things.Count}");
                wave = road.New("Object", ("name", names[^1]));
                Element rule = road.Add(wave, "EnemyWave", ("timeInitByStep", announced ? 2f * EVERY : EVERY));
                if (announced) road.Set(rule, "isAnnounced", true);
                if (announced) road.Set(rule, "delayTimer", CALL);
                road.Things.Add(wave);
            }
            string[] parts = one.Split('@', ',');
            float x = parts.Length > 1 ? Number(parts[1]) : count % 2 == 0 ? 12f + count : 2f + count / 2f;
            Element enemy = road.Put(parts[0], x, parts.Length > 2 ? Number(parts[2]) : 0f);
            count++;
            road.Things.Remove(enemy);
            wave.Children.Add(enemy);
            road.Add(enemy, "EnemyOverrideSettings", ("ENEMY_WAVE", true));
            road.Add(enemy, "EnemyStart");
        }
        Element waves = road.Add(fight, "FightWaveHandler", ("isShowTextFight", names.Count > 1), ("waves", string.Join(' ', names)));
        if (!all) return;
        road.Set(waves, "minEnemyFollow", who.Length);
        road.Set(waves, "maxEnemyFollow", who.Length);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
