namespace Halvanes;

/// <summary>Striking: who asks for it, and whom it reaches.</summary>
public partial class Player
{
    private const float DOUBLE_TAP = 0.5f;        // seconds for the second tap, and for the blow after it
    private const float BACK_REACH = 0.75f;       // of his body's width, behind him

    private float m_currDamage = 5f;
    private Entity.FaceDir m_faceDirAttackRange;
    private int m_countInputMove;
    private float m_countTimeAttackRange;         // left of the open window; 0 when none is open
    private float m_countTimeActiveSkill;         // left to strike; 0 when the dash is not armed

    /// <summary>A double tap has armed the dash.</summary>
    public bool IsRangeAttackArmed => m_countTimeActiveSkill > 0f;

    public void OnAttackInputDown()
    {
        if (!CanAction() || State == PlayerSkel.State.FollowingTarget || IsBusyWithSkill()) return;
        if (!m_skelHanlder.IsInHoldState()) m_skelHanlder.SetAttack();
        else if (m_skelHanlder.EscapeHold(false)) OnEscapedHold();
    }

    public void OnAttackInputUp() { }

    /// <summary>A press now is answered by a blow of its own.</summary>
    public bool CanStrike() => CanAction() && !IsBusyWithSkill() && (IsOnGround() || m_canAttackOnAir) && !Is(PlayerSkel.Trait.Waits);

    public void ShowPower()
    {
        if (m_powerFill is not null) m_powerFill.LocalScale = new Vector2(m_skelHanlder.Power, 1f);
    }

    /// <summary>A charge is full.</summary>
    public void OnSkillReady()
    {
        m_skillReadyEffect?.Restart(default, m_centerPos);
        m_skelHanlder.m_skel.Flash();
        SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerPowerFull");
    }

    public int GetCurrDamage() => Math.Max((int)m_currDamage, GameDef.DAMAGE_AMOUNT);
    public void SetCurrDamage(float d) => m_currDamage = d;
    public void ResetCombo() => m_skelHanlder.ResetCombo();
    public bool HaveNextCombo() => m_skelHanlder.HaveNextCombo;

    public bool AttackEnemy(Enemy e) => StrikesBody(e.m_skelHanlder, e.m_boxHelper);
    public bool AttackBox2(Box b) => StrikesBody(b.m_skelHandler, b.m_boxHelper);

    public bool AttackBoss(BossEntity b)
    {
        if (!m_skelHanlder.IsAttackActived() || b.m_skelHanlder.IsAttackedBy(m_skelHanlder.GetAttackID()) || b.IsAttacking()) return false;
        Bounds blow = m_skelHanlder.GetAttackColliderBounds();
        foreach (BoxCollider box in b.GetColliderList())
            if (box.Bounds.Touches(blow)) return true;
        return false;
    }

    public bool AttackBox(Trap trap) =>
        trap is { m_isCanDestroy: true, m_skelHandler: { } skel, m_info.m_boxCollider2D: { } box }
        && m_skelHanlder.IsAttackActived() && !skel.IsAttackedBy(m_skelHanlder.GetAttackID())
        && box.Bounds.Touches(m_skelHanlder.GetAttackColliderBounds());

    public bool EnemyAttack(Entity e) => e.IsAttackActived() && m_immortalTimer <= 0f && e.GetAttackColliderBounds().Touches(m_bounds);

    /// <summary>His fist or his whole body: a blow never passes through somebody who stands too close.</summary>
    private bool StrikesBody(Entity skel, BoxHelper box)
    {
        if (!m_skelHanlder.IsAttackActived() || skel.IsAttackedBy(m_skelHanlder.GetAttackID())) return false;
        if (m_skelHanlder.GetAttackBoxHelper().IsOverlap(box)) return true;
        Vector3 own = m_boxHelper.GetCenterPos(), other = box.GetCenterPos();
        bool ahead = (other.X >= own.X ? 1f : -1f) == GetDirection();
        if (!m_boxHelper.IsOverlapPercentage(box, ahead ? 1f : BACK_REACH)) return false;
        m_skelHanlder.m_attackPoint.Object.Position = (own + other) * 0.5f;
        return true;
    }

    private void CountDoubleTap(Entity.FaceDir dir)
    {
        m_countTimeActiveSkill = 0f;
        if (dir != m_faceDirAttackRange)
        {
            m_faceDirAttackRange = dir;
            m_countTimeAttackRange = DOUBLE_TAP;
        }
        else if (m_countTimeAttackRange <= 0f)
        {
            m_countTimeAttackRange = DOUBLE_TAP;
            m_countInputMove = 1;
        }
        else if (++m_countInputMove >= 2)
        {
            m_countTimeActiveSkill = DOUBLE_TAP;
            if (IsOnGround() && m_skelHanlder.CanAttackRange()) Level.I?.m_effectHandler.GroundingEffect(Object.Position, null);    // he digs his heels in: the next blow is a dash
        }
    }

    private void UpdateDoubleTap()
    {
        m_countTimeAttackRange -= Delta;
        m_countTimeActiveSkill -= Delta;
    }
}
