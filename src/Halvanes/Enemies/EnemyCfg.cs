namespace Halvanes;

/// <summary>An enemy's numbers.</summary>
public class EnemyCfg : Record
{
    public EnemyType m_enemyType;
    public string TUT_NAME = "";
    public float m_attackDamage = 5f;
    public bool DONT_PUSH_PLAYER_WHEN_ATTACK, SECRET;
}
