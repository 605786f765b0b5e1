namespace Halvanes;

/// <summary>They come from ahead and from behind when one is in the middle.</summary>
public sealed class PincerBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(14f);
        Element fight = road.Marker("FightWave", 7f);
        string name = $"Pincer{road.Things.Count}";
        Element wave = road.New("Object", ("name", name));
        road.Add(wave, "EnemyWave", ("timeInitByStep", 0.1f));
        for (int i = 0; i < Who.Length; i++)
        {
            Element enemy = road.Put(Who[i], i % 2 == 0 ? 11f - i / 2 : 1.5f + i / 2, 0f);
            road.Things.Remove(enemy);
            wave.Children.Add(enemy);
            road.Add(enemy, "EnemyOverrideSettings", ("ENEMY_WAVE", true));
            road.Add(enemy, "EnemyStart");
        }
        road.Things.Add(wave);
        road.Add(fight, "FightWaveHandler", ("waves", name));
    }
}
