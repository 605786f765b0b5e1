namespace Halvanes;

/// <summary>The numbers of a kind of enemy. Speeds are parts of the hero's.</summary>
public class EnemyCfg : Record
{
    public EnemyType m_enemyType = EnemyType.Invalid;
    public bool SECRET;                              // big: guards vaults, no black hole takes it
    public float m_health = 50f;
    public bool m_canJump, m_isRange;
    public bool m_isPower;                           // has a ramming attack, and chooses anew each time
    public bool ForceTrace;                          // always after the hero
    public float DISTANCE_ATTACK_Y = 2f;             // units
    public float DISTANCE_DETECT_X = 7f, DISTANCE_DETECT_X_RAN;
    public float DISTANCE_DETECT_Y = 1f;
    public float SPEED_WALK = 0.2f, SPEED_WALK_RAN;
    public float SPEED_RUN = 0.85f, SPEED_RUN_RAN;
    public float SPEED_STAND;
    public float TIME_EACH_ATTACK = 0.5f, TIME_EACH_ATTACK_RAN;    // seconds
    public float DISTANCE_ATTACK_RANGE = 5f, DISTANCE_ATTACK_RANGE_RAN;
    public float DISTANCE_ATTACK_MELEE = 2f, DISTANCE_ATTACK_MELEE_RAN;
    public float m_attackDamage = 5f;
    public bool DONT_PUSH_PLAYER_WHEN_ATTACK;
    public float ENEMY_HEALTH_OFFSET = 1.7f;         // units from its feet to its health bar
    public float ENEMY_HEALTH_SCALE = 1f;
    public string TUT_NAME = "";                     // what is said when it is first met
}
