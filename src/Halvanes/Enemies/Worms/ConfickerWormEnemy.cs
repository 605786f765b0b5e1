namespace Halvanes;

/// <summary>A worm that lives in sockets. It sleeps until the hero comes near, dives, comes up beside him and holds him. Jump when the ground moves.</summary>
public class ConfickerWormEnemy : GroundEnemy
{
    private const float BESIDE = 1.75f;            // units from where he was that it comes up
    private const float NEAR = 0.75f;              // of its range: nearer it only strikes, and comes for that
    private const float SLEEP_TIME = 0.1f;         // seconds before it looks for him

    public float m_holdAtackInterval = 0.367f;     // seconds between two shocks
    public float m_activeHoldAtackTime = 0.2f;     // seconds longer than that, and it lets go
    public bool m_hasCrazzyAttack;                 // a blow from near may become a grab
    public float m_chanceToCrazzyAttack = 0.5f;

    private bool m_isSinking, m_isJumping, m_isHolding, m_hold, m_inHoldState;
    private float m_damageTimeTick, m_resetTimeTick;
    private Vector3 m_sinkToPos;

    private ConfickerWormSkel Skel => (ConfickerWormSkel)m_skelHanlder;

    public override void OnStart()
    {
        base.OnStart();
        m_holdAttackDamage = 0;    // its own shocks do that
        SetAIState(AIState.Sleep);
        m_skelHanlder.SetAnimation(EnemySkel.State.Intro);
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        if (m_aiState == AIState.Sink) return false;
        if (m_isHolding) OnUnhold();
        return base.TakeDamage(nDamage, dir, bigOverride, isDamageWeapon);
    }

    /// <summary>The jaws close.</summary>
    public override void OnAnimTrigger(EnemySkel.State state, Playing trackEntry, ClipEvent e)
    {
        if (e.Name != "hold" || state != EnemySkel.State.PreAttackSkill_03) return;
        Skel.ActiveAttack();
        bool caught = GetPlayer() is { } hero && hero.IsVisible() && m_skelHanlder.GetAttackColliderBounds().Touches(hero.GetColliderBounds());
        if (caught)
        {
            m_hold = m_holdWhenAttack = true;
            m_damageTimeTick = 0f;
            m_skelHanlder.SetAnimation(EnemySkel.State.AttackSkill_03);
            Skel.ActiveAttack();
        }
        else
        {
            OnUnhold();
        }
    }

    protected override void VoiceTakeDamageHit() { }    // it has none

    protected override bool IsBusy()
    {
        switch (m_aiState)
        {
            case AIState.Sleep: Sleeping(); break;
            case AIState.Sink: Sinking(); break;
            case AIState.Hold: Holding(); break;
            default: return false;
        }
        m_stateTimer += Delta;
        m_directionalInput.X = m_speed = 0f;
        return true;
    }

    protected override bool IsInReach(Vector2 distance)
    {
        if (distance.X >= NEAR * GetDistanceRangeAttactX()) return base.IsInReach(distance);
        return distance.X < GetDistanceMeleeAttactX() && distance.Y < Desc.DISTANCE_ATTACK_Y
            && GetPlayer()?.GetController().IsSameGround(m_controller.collisions.GroundBox, false) == true;
    }

    /// <summary>From afar it dives.</summary>
    protected override void Attack()
    {
        if (m_skelHanlder.IsInAttackState()) return;
        m_countTimeAttack = m_cfg._TIME_EACH_ATTACK;
        SetAIState(AIState.Sink);
    }

    protected override void AttackMelee()
    {
        if (m_hasCrazzyAttack && World.Dice.Float(0f, 1f) <= m_chanceToCrazzyAttack) SetAIState(AIState.Hold);
        else base.AttackMelee();
    }

    private void Sleeping()
    {
        if (m_stateTimer <= SLEEP_TIME || GetPlayer() is not { } hero) return;
        Vector2 distance = GetDistanceTo(hero.GetCurrentPos());
        if (distance.X > m_cfg._DISTANCE_DETECT_X || distance.Y >= Desc.DISTANCE_DETECT_Y) return;
        UpdateDir();
        SetAIState(AIState.Sink);
    }

    private void Sinking()
    {
        if (!m_isSinking && !m_isJumping)
        {
            m_isSinking = true;
            m_sinkToPos = GetPlayer()?.GetCurrentPos() ?? Object.Position;    // whoever runs on isn't there any more
            m_skelHanlder.SetAnimation(EnemySkel.State.Outro);
        }
        else if (m_isSinking && HasEnded(EnemySkel.State.Outro))
        {
            m_isSinking = false;
            m_isJumping = true;
            ComeUp();
            m_skelHanlder.SetAnimation(EnemySkel.State.PreAttackSkill_02);
        }
        else if (m_isJumping && HasEnded(EnemySkel.State.PreAttackSkill_02))
        {
            m_isJumping = false;
            SetAIState(AIState.Hold);
        }
    }

    /// <summary>Also when something has stopped it: nobody could hurt a worm that never comes up.</summary>
    private bool HasEnded(EnemySkel.State state) => m_skelHanlder.GetState() != state || !m_skelHanlder.IsAnimating();

    private void ComeUp()
    {
        if (GetPlayer() is not { } hero) return;
        CheckLimitOnGround();
        float way = m_sinkToPos.X - Object.Position.X;
        float x = m_sinkToPos.X - MathF.CopySign(MathF.Min(MathF.Abs(way), BESIDE), way);
        if (!hero.IsRealOnGround() || hero.GetController().IsSameGround(m_controller.collisions.GroundBox, false))
            x = Math.Clamp(x, m_limitLeft, MathF.Max(m_limitLeft, m_limitRight));
        Object.Position = new Vector3(x, hero.IsRealOnGround() ? m_sinkToPos.Y : Object.Position.Y, Object.Position.Z);
        m_groundTiled = null;
        UpdateDir();
    }

    private void Holding()
    {
        if (!m_isHolding)
        {
            m_isHolding = true;
            m_resetTimeTick = 0f;
            m_skelHanlder.SetAnimation(EnemySkel.State.PreAttackSkill_03);
            return;
        }
        if (!m_hold) return;
        bool held = GetPlayer()?.m_skelHanlder.IsInHoldState() == true;
        m_inHoldState |= held;
        m_damageTimeTick += LevelDelta;
        if (m_damageTimeTick >= m_holdAtackInterval)
        {
            m_damageTimeTick = m_resetTimeTick = 0f;
            Skel.ActiveAttack();
        }
        if (m_inHoldState)
        {
            if (!held) OnUnhold();
        }
        else if ((m_resetTimeTick += LevelDelta) >= m_activeHoldAtackTime + m_holdAtackInterval)
        {
            OnUnhold();
        }
    }

    private void OnUnhold()
    {
        m_inHoldState = m_holdWhenAttack = m_isHolding = m_hold = false;
        GetPlayer()?.RemoveHoldAttackEnemy(this);
        m_skelHanlder.ResetAttackBone();
        m_skelHanlder.SetAnimation(EnemySkel.State.Idle);
        SetAIState(AIState.Idle);
    }
}
