namespace Halvanes;

/// <summary>A megaphone with wings. It hovers over the hero, shouts an advert down at him, and is empty. It hurts nobody.</summary>
public class ADWare : EnemyFly
{
    private const float SHOUT_TIME = 0.7f;       // seconds from the wind-up until it is gone

    public float m_distanceDetectShot = 8f;      // units to the hero's middle that are near enough

    public ADWare()
    {
        m_speedTrack = 4f;
        m_offsetTrack = new Vector3(0f, 6f, 0f);
    }

    public override bool AlwaysPays => true;

    public override void OnStart()
    {
        m_timeMoveNear = 1f;
        base.OnStart();
        m_shouldRewardCoin = false;
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        m_countTimeMoveNear = 0f;
        return base.TakeDamage(nDamage, dir, bigOverride, false);
    }

    protected override void TrackState()
    {
        if (IsTimeToLook()) m_posTarget = GetPlayerTarget() + m_offsetTrack;
        if (Distance(GetPlayerCenter()) >= m_distanceDetectShot)
        {
            FlyTo(m_posTarget, m_speedTrack);
            m_countTimeMoveNear = 0f;
        }
        else if ((m_countTimeMoveNear += Delta) > m_timeMoveNear)
        {
            m_countTimeMoveNear = m_countTimeSeePlayer = 0f;
            SetState(AIState.AttackRange);
            return;
        }
        if (!ShouldTrack()) SetState(AIState.Idle);
    }

    protected override void AttackRangeState()
    {
        m_countTimePreShot += Delta;
        if (m_countTimePreShot <= SHOUT_TIME) return;
        m_countTimePreShot = 0f;
        SoundManager.PlaySoundEvent("event:/gameplay/Enemy/EnemyFlySee");
        SoundManager.PlaySoundEvent("event:/gameplay/Enemy/AdWareShot");
        if (Level.I is { } level) level.OnEnemyDeath(this, false);    // nobody has killed it: no mission counts it
        else SetDead();
    }
}
