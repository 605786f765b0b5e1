namespace Halvanes;

/// <summary>The numbers of ASH.</summary>
public sealed class ASHBossCfg : Record
{
    public int m_HP = 1800;
    public int m_attack1Damage = 7, m_attack2Damage = 6, m_attackHold1Damage = 8, m_attackHold2Damage = 9, m_shootDamage = 5, m_walkDamage = 10, m_stompDamage = 10;

    public float m_timeIdle = 0.75f;                               // seconds that he rests
    public float m_meleeAttackX = 3.5f, m_meleeAttackY = 2f;       // units within which his hands reach
    public float m_minMeleeAttackX = 3.5f, m_minMeleeAttackY = 2f; // nearer they don't
    public float m_rangeAttackX = 8f, m_rangeAttackY = 3f;         // and his embers
    public float m_walkSpeed = 4f;                                 // units per second

    public float m_percentHPActiveSummon = 0.5f;                   // share of his health below which he calls guests
    public float m_percentHPLost = 0.333333f;                      // share that all of them cost him, when they die
    public int m_totalEnemyCount = 25;                             // guests of a whole fight
    public int m_maxSummonEnemyOnScreen = 5;                       // at once
    public int m_minEnemyPerWave = 2, m_maxEnemyPerWave = 3;
}
