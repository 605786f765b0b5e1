namespace Halvanes;

/// <summary>A fight in waves, each as soon as the one before is down. Then a heart.</summary>
public sealed class WaveBeat : Beat
{
    public override int Difficulty => 4;

    public override void Build(Road road)
    {
        road.Floor(24f);
        Element fight = road.Marker("FightWave", 6f);
        List<string> names = [];
        Element? wave = null;
        float x = 0f;
        foreach (string who in Who)
        {
            if (who == "/")
            {
                wave = null;
                continue;
            }
            if (wave is null)
            {
                names.Add($"Wave{road.Things.Count}");
                wave = road.New("Object", ("name", names[^1]));
                road.Add(wave, "EnemyWave", ("timeInitByStep", 0.5f));
                road.Things.Add(wave);
            }
            x = (x + 5f) % 13f;    // from all sides
            Element enemy = road.Put(who, 7f + x, 0f);
            road.Things.Remove(enemy);
            wave.Children.Add(enemy);
            road.Add(enemy, "EnemyOverrideSettings", ("ENEMY_WAVE", true));
            road.Add(enemy, "EnemyStart");
        }
        road.Add(fight, "FightWaveHandler", ("isShowTextFight", true), ("waves", string.Join(' ', names)));
        road.Put("HeartCrate", 21f, 0f);
    }
}
