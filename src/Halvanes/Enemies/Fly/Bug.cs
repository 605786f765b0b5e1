namespace Halvanes;

/// <summary>A fly with a sting. It hovers over the hero, eyes him and dives at him.</summary>
public class Bug : EnemyFly
{
    public float m_distanceMoveNear = 7f;        // units to the hero's middle that are near enough for a dive
    public float m_timeWait = 0.5f;              // seconds between two dives, at least
    public float m_speedMoveNearBug = 7f;        // units per second of the dive

    private static readonly Vector3 BITE_PLACE = new(1.1f, -0.2f, 0f);    // from the hero's middle: beside him, where he sees it and his fist reaches it

    private float m_ctWait;
    private float m_countTimeDontMoveNear, m_timeDontMoveNear = 1.5f;    // seconds that he may be out of reach before it gives up

    public Bug()
    {
        m_offsetTrack = new Vector3(0f, 5f, 0f);
        m_timeMoveNear = 0.8f;
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        m_countTimeMoveNear = m_countTimeSeePlayer = 0f;
        return base.TakeDamage(nDamage, dir, bigOverride, false);
    }

    protected override void VoiceTakeDamageHit() { }    // it has none

    private Vector3 BitePlace => HeroBelow + Beside(HeroBelow, BITE_PLACE);

    /// <summary>It doesn't sit on him while it waits for its turn.</summary>
    protected override void AttackMeleeState()
    {
        if (!m_skelHanlder.IsInAttackState()) FlyTo(BitePlace, m_speedTrack);
        base.AttackMeleeState();
    }

    protected override bool ShouldAttackMelee() => GetDistancePlayer() < Desc.DISTANCE_ATTACK_MELEE;

    protected override void TrackState()
    {
        if (IsTimeToLook()) m_posTarget = HoverPlace;
        bool mayDive = m_ctWait >= m_timeWait;
        if (!mayDive) m_ctWait += Delta;
        if (!mayDive || Distance(GetPlayerCenter()) >= m_distanceMoveNear)
        {
            m_countTimeMoveNear = 0f;
            FlyTo(m_posTarget, m_speedTrack);
        }
        else if ((m_countTimeMoveNear += Delta) > m_timeMoveNear)
        {
            m_countTimeMoveNear = m_countTimeSeePlayer = m_ctWait = 0f;
            SetState(AIState.Close);
        }
        if (!ShouldTrack()) SetState(AIState.Idle);
    }

    protected override void CloseState()
    {
        if (IsEyeing()) return;
        FlyTo(BitePlace, m_speedMoveNearBug);
        if (ShouldAttackMelee())
        {
            m_countTimeDontMoveNear = 0f;
            SetState(AIState.AttackMelee);
        }
        if (Distance(GetPlayerCenter()) > m_distanceMoveNear && (m_countTimeDontMoveNear += Delta) > m_timeDontMoveNear)
        {
            m_timeDontMoveNear = World.Dice.Float(1f, 1.5f);
            m_countTimeDontMoveNear = 0f;
            SetState(AIState.Trace);
        }
        if (!ShouldTrack()) SetState(AIState.Idle);
    }
}
