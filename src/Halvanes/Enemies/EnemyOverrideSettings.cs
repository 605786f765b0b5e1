namespace Halvanes;

/// <summary>What a single enemy does differently from its kind.</summary>
public class EnemyOverrideSettings : Component
{
    public bool FIGHT_WHEN_MEET_PLAYER;
    public SceneObject? FIGHT_MARKER;
}
