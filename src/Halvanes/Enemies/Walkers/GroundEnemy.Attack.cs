namespace Halvanes;

/// <summary>When it strikes: he is in reach, and it is its turn.</summary>
public partial class GroundEnemy
{
    protected float m_countTimeAttack = 0.5f;    // seconds until it may strike

    public void SetCountTimeAttack(float time) => m_countTimeAttack = time;

    protected virtual void AttackState()
    {
        if (m_skelHanlder.IsAttacking() || GetPlayer() is not { } hero) return;
        m_traced = false;
        Vector2 distance = GetDistanceTo(hero.GetCurrentPos());
        if (!IsInReach(distance))
        {
            StopRunTarget();
            return;
        }
        m_countTimeAttack -= Delta;
        if (!m_skelHanlder.IsGroundAttacking()) UpdateDir();
        if (m_countTimeAttack < 0f) Strike(distance.X);
    }

    protected void Strike(float distanceX)
    {
        if (CanAttackRange(distanceX)) Attack();
        else if (MayStrike()) AttackMelee();
        else WaitForTurn();
    }

    protected virtual void Attack() => BeginStrike(true);
    protected virtual void AttackMelee() => BeginStrike(false);

    protected void BeginStrike(bool gun)
    {
        StandForAttack();
        m_skelHanlder.Attack(gun);
    }

    /// <summary>It stands before him and asks again in each step.</summary>
    private void WaitForTurn()
    {
        StandForAttack();
        m_skelHanlder.StopRun();
        m_countTimeAttack = 0f;
    }

    protected void StandForAttack()
    {
        m_directionalInput.X = m_speed = Desc.SPEED_STAND;
        m_countTimeAttack = m_cfg._TIME_EACH_ATTACK;
        SetAIState(AIState.Attack);
    }

    protected virtual void StopRunTarget()
    {
        m_directionalInput.X = m_speed = Desc.SPEED_STAND;
        m_skelHanlder.StopRun();
        SetAIState(AIState.Patrol);
    }

    protected virtual bool ShouldAttackPlayer(Vector3 playerPos)
    {
        if (m_dontMove || m_skelHanlder.IsInAttackState() || GetPlayer() is not { } hero || !IsRealOnGround() || !hero.IsRealOnGround()) return false;
        if (!m_isRange && !IsOnFloorOf(hero)) return false;
        return IsInReach(GetDistanceTo(playerPos));
    }

    protected virtual bool IsInReach(Vector2 distance) => distance.X < GetDistanceAttactX() && distance.Y < Desc.DISTANCE_ATTACK_Y;
}
