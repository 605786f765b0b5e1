namespace Halvanes;

/// <summary>A gun and how its bullets fly.</summary>
public sealed class GunDesc : Record
{
    public const float POWER_DAMAGE = 1.5f;

    public string m_name => Name;
    public string m_bulletName = "";    // its template and pool
    public float m_speed = 10f;         // units per second
    public float m_speedDelta;
    public int m_damage = 5;            // at level 0
    public float m_stepDamage;          // share that each level adds
    public bool m_player;               // the hero fires it
    public bool m_target;               // it aims
    public float m_gravity;
    public float m_dirY;                // upward part of the direction
    public bool m_doneCheckCollide;
    public bool m_isMissle;
    public bool m_isExplodeBeforeCollide;
    public Sprite? m_icon;              // on the weapon bar

    public int GetDamage(int lvl, bool power) => (int)(Growth.Compound(m_damage, m_stepDamage, lvl) * (power ? POWER_DAMAGE : 1f));
}
