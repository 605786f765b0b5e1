namespace Halvanes;

/// <summary>A fight in several waves.</summary>
public class FightWaveHandler : Component
{
    public void OnStart() { }
    public void OnEnemyDeath(Enemy e) { }
    public bool OnUpdate() => false;
}
