namespace Halvanes;

/// <summary>A spearman who comes spinning, if there is room for it.</summary>
public class TrojanSpearsLv2 : GroundEnemy
{
    private const float SPEED = 0.8f;     // of the hero's
    private const float LONGEST = 1f;     // seconds

    public float m_rangeSpin = 3f;        // units

    private Vector3 m_posSpinTarget;
    private bool m_isSpining;
    private float m_spinTime;

    protected override bool StopsAtWalls => false;

    public bool ShouldSpin() => GetDirection() > 0f ? Object.Position.X + m_rangeSpin <= m_limitRight : Object.Position.X - m_rangeSpin >= m_limitLeft;

    /// <summary>It has hit him, or there is no more room.</summary>
    public override void StopAttackPush()
    {
        if (!m_isSpining) return;
        m_isSpining = false;
        m_directionalInput.X = m_speed = 0f;
        m_skelHanlder.SetState(EnemySkel.State.Invalid);
        SetAIState(AIState.Patrol);
    }

    protected override void Attack()
    {
        UpdateDir();
        if (!ShouldSpin()) return;
        StandForAttack();
        m_isSpining = true;
        m_spinTime = 0f;
        m_posSpinTarget = Object.Position + new Vector3(GetDirection() * m_rangeSpin, 0f, 0f);
        m_skelHanlder.SetAnimation(EnemySkel.State.PreIdleAttackPush);
    }

    protected override bool IsBusy()
    {
        if (!m_isSpining) return false;
        if (m_skelHanlder.IsState(EnemySkel.State.PreIdleAttackPush)) return true;    // it winds up
        m_spinTime += Delta;
        m_directionalInput.X = GetDirection() * SPEED;
        bool there = (m_posSpinTarget.X - Object.Position.X) * GetDirection() <= 0f;
        bool stopped = m_controller.collisions.left || m_controller.collisions.right || IsTouchLimit() || !m_skelHanlder.IsState(EnemySkel.State.AttackPush);
        if (there || stopped || m_spinTime >= LONGEST) StopAttackPush();
        return true;
    }
}
