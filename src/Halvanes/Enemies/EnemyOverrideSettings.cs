namespace Halvanes;

/// <summary>What a single enemy does differently from its kind.</summary>
public class EnemyOverrideSettings : Component
{
    public bool m_secretArea, SECRET_AREA;     // either: it guards a secret area
    public bool DONT_NEED_TO_KILL;             // the way opens without it
    public bool FIGHT_WHEN_MEET_PLAYER;        // comes when the hero has passed it
    public SceneObject? FIGHT_MARKER;          // comes when the hero has passed this
    public bool DONT_MOVE;
    public bool ENEMY_WAVE;                    // comes with its wave

    public bool IsSecretArea => m_secretArea || SECRET_AREA;
    public bool IsHeldBack => FIGHT_WHEN_MEET_PLAYER || ENEMY_WAVE || FIGHT_MARKER.Exists();
}
