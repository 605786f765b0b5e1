namespace Halvanes;

/// <summary>A padlock on four legs. From afar it leaps at the hero, so far that he can walk under it; from near it bites and holds on.</summary>
public class Dog : GroundEnemy
{
    private const float LOWEST = 0.6f;           // of a full jump
    private const float ABOVE = 2f, LOOKS_DOWN = 1f;    // units over the hero, and seconds there, after which it comes down from a branch
    private const float MOUTH = 2.2f, HANGS = 1f;       // units to the side and in height: farther away nobody is held
    private const float HEIGHT = 0.1f, SPEED = 0.25f;    // of its jump, and of the hero's speed, for each unit of the way

    public float m_timeDelayJump = 0.567f;       // seconds that it crouches before a leap

    private float m_speedJump, m_crouch;
    private bool m_crouches;

    public override void OnAwake()
    {
        base.OnAwake();
        m_holdWhenAttack = true;
    }

    public override void HoldTarget()
    {
        base.HoldTarget();
        SetAIState(AIState.Hold);
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        m_crouches = false;
        Say("event:/gameplay/Enemy/DogeHurt", 4);
        return base.TakeDamage(nDamage, dir, bigOverride, isDamageWeapon);
    }

    public override void SoundJump() => Say("event:/gameplay/Enemy/DogeJump");

    protected override void VoiceTakeDamageHit() { }    // it yelps instead
    protected override void VoiceDeath() => Say("event:/gameplay/Enemy/DogDie");

    protected override bool IsBusy()
    {
        if (m_aiState == AIState.Hold)
        {
            m_directionalInput.X = 0f;
            if (GetPlayer() is { } held && !held.IsDeath() && held.m_skelHanlder.IsInHoldState())
            {
                Vector3 way = Vector3.Abs(held.Object.Position - Object.Position);
                if (!held.IsRealOnGround() || (way.X < MOUTH && way.Y < (IsRealOnGround() ? HANGS : MOUTH)))    // a leap takes both down
                {
                    m_skelHanlder.Hold();    // a landing has changed its pose
                    return true;
                }
                held.RemoveHoldAttackEnemy(this);    // he has fallen out of its mouth
            }
            m_skelHanlder.ClearState();
            SetAIState(AIState.Idle);
            return true;
        }
        if (!m_crouches) return false;
        m_directionalInput.X = 0f;
        m_crouch -= Delta;
        if (m_crouch > 0f) return true;
        m_crouches = false;
        if (GetPlayer() is { } hero) JumpToTarget(hero.GetCurrentPos());
        return true;
    }

    protected override void Attack()
    {
        StandForAttack();
        UpdateDir();
        m_crouches = true;
        m_crouch = m_timeDelayJump;
        m_skelHanlder.WarningJump();
    }

    protected override void AttackMelee()
    {
        base.AttackMelee();
        Say("event:/gameplay/Enemy/DogeAttack");
    }

    /// <summary>A leap may have ended on a branch: nobody below would ever reach it.</summary>
    protected override void UpdatePatrol()
    {
        bool comesDown = !m_dontMove && m_stateTimer > LOOKS_DOWN && GetPlayer() is { } hero && hero.IsRealOnGround() && Object.Position.Y - hero.Object.Position.Y > ABOVE;
        m_directionalInput.Y = comesDown ? -1f : 0f;
        base.UpdatePatrol();
    }

    protected override void Movement()
    {
        if (m_aiState == AIState.Jump) m_speed = m_speedJump;
        base.Movement();
    }

    private void JumpToTarget(Vector3 target)
    {
        UpdateDir();
        float way = MathF.Abs(target.X - Object.Position.X);
        m_skelHanlder.ClearState();
        SetAIState(AIState.Jump);
        m_speed = m_speedJump = way * SPEED;
        m_directionalInput.X = GetDirection() * m_speed;
        OnJumpInputDown(MathF.Max(way * HEIGHT, LOWEST));
    }

    private void Say(string sound, int variants = 0)
    {
        if (m_skelHanlder.SoundIsDisableRuntime()) return;
        if (variants == 0) SoundManager.PlaySoundEvent(sound, 1f, Object);
        else SoundManager.PlayRandomSoundEvent(sound, variants, 1f, Object);
    }
}
