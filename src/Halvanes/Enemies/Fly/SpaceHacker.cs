namespace Halvanes;

/// <summary>A flyer with patience. It hovers over the hero, comes down beside him and gives him a shock, again and again.</summary>
public class SpaceHacker : EnemyFly
{
    private const float ROOM = 1f;               // units beyond its reach that the hero must get away

    public float m_speedClose = 7f;              // units per second when it comes down
    public float m_distanceMoveNear = 8f;        // units to the hero's middle that are near enough
    public float m_timeWait = 1.5f;              // seconds over him before it may come down
    public float m_timeDontMoveNear = 2f;        // seconds that he may be out of reach
    public float m_timeAttack = 0.5f;            // seconds beside him before the first shock
    public float m_offsetY = 1.2f;               // units that it stays above his middle

    private float m_countTimeAttack, m_countTimeDontMoveNear, m_countTimeWait;

    public SpaceHacker()
    {
        m_speedTrack = 4f;
        m_offsetTrack = new Vector3(0f, 5f, 0f);
        m_timeMoveNear = 0.5f;
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        m_countTimeMoveNear = m_countTimeAttack = 0f;
        SetState(AIState.Idle);
        return base.TakeDamage(nDamage, dir, bigOverride, false);
    }

    public Vector3 GetPosCloseAttack()
    {
        Vector3 hero = GetPlayerCenter();
        return hero + Beside(hero, new Vector3(Desc.DISTANCE_ATTACK_MELEE, m_offsetY, 0f));
    }

    protected override void VoiceTakeDamageHit() { }    // he has none

    protected override bool ShouldAttackMelee()
    {
        if (Distance(GetPosCloseAttack()) >= Desc.DISTANCE_ATTACK_MELEE || (m_countTimeAttack += Delta) <= m_timeAttack) return false;
        m_countTimeAttack = 0f;
        return true;
    }

    protected override void TrackState()
    {
        if (IsTimeToLook()) m_posTarget = HeroBelow + m_offsetTrack;
        bool mayClose = m_countTimeWait >= m_timeWait;
        if (!mayClose) m_countTimeWait += Delta;
        if (!mayClose || Distance(GetPlayerCenter()) >= m_distanceMoveNear)
        {
            m_countTimeMoveNear = 0f;
            FlyTo(m_posTarget, m_speedTrack);
        }
        else if ((m_countTimeMoveNear += Delta) > m_timeMoveNear)
        {
            m_countTimeMoveNear = m_countTimeSeePlayer = m_countTimeWait = 0f;
            SetState(AIState.Close);
        }
        if (!ShouldTrack()) SetState(AIState.Idle);
    }

    protected override void CloseState()
    {
        if (IsEyeing()) return;
        FlyTo(GetPosCloseAttack(), m_speedClose);
        if (ShouldAttackMelee())
        {
            m_countTimeDontMoveNear = 0f;
            SetState(AIState.AttackMelee);
        }
        float distance = Distance(GetPosCloseAttack());
        if (distance > m_distanceMoveNear && (m_countTimeDontMoveNear += Delta) > m_timeDontMoveNear)
        {
            m_timeDontMoveNear = World.Dice.Float(0.5f, 1.5f);
            m_countTimeDontMoveNear = 0f;
            SetState(AIState.Trace);
        }
        if (distance > m_distanceTrack) SetState(AIState.Idle);
    }

    protected override void AttackMeleeState()
    {
        if ((m_countTimeAttack += Delta) > Desc.TIME_EACH_ATTACK && MayStrike())
        {
            m_countTimeAttack = 0f;
            SetState(AIState.AttackMelee);
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/ElectricFieldOff");
        }
        if (Distance(GetPlayerCenter()) <= Desc.DISTANCE_ATTACK_MELEE + ROOM || m_skelHanlder.IsInAttackState()) return;
        m_countTimeAttack = 0f;
        SetState(AIState.Trace);
    }
}
