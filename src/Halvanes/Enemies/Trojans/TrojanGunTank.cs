namespace Halvanes;

/// <summary>A wind-up horse with a gun in its mouth. The big one also lets rockets go, from afar.</summary>
public class TrojanGunTank : GroundEnemy
{
    private const float FAR = 3.5f;           // units from which rockets pay
    private const float SALVO_TIME = 1.5f;    // seconds

    private bool m_rocketShooting;

    protected override bool StopsAtWalls => false;

    protected override bool IsBusy()
    {
        if (m_rocketShooting) m_directionalInput.X = m_speed = Desc.SPEED_STAND;
        return m_rocketShooting;
    }

    protected override void Attack()
    {
        bool far = GetPlayer() is { } hero && GetDistanceTo(hero.GetCurrentPos()).X > FAR;
        if (far && IsBigEnemy() && World.Dice.Int(0, 2) == 0) StartRoutine(RocketShot());
        else base.Attack();
        RandomTypeAttack();
    }

    private IEnumerator<Wait> RocketShot()
    {
        StandForAttack();
        m_rocketShooting = true;
        try
        {
            m_skelHanlder.SetAnimation(EnemySkel.State.AttackGunRocket);
            yield return Wait.Seconds(SALVO_TIME);
            if (!IsDeath()) SetAIState(AIState.Patrol);
        }
        finally
        {
            m_rocketShooting = false;    // also when its segment is hidden meanwhile
        }
    }
}
