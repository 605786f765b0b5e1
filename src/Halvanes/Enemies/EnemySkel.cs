namespace Halvanes;

/// <summary>What one sees of an enemy: one state at a time, a clip for each, and what follows it. Kinds bring their own rows.</summary>
public partial class EnemySkel : Entity
{
    public enum State
    {
        Invalid = -1, Intro = 0, Idle, Walk, WalkBackForward, SeeTarget, Run, RunStop, PreJump, JumpLoop, PreDown, DownLoop, PreGround,
        PreAttack, PreIdleAttack, PreAttackGun, PreIdleAttackGun, Attack, AttackGun, Damage, DamageBig, Dead, attackLoop,
        PreIdleAttackPush, PreAttackPush, AttackPush, Poke, AttackGunRocket, PreDefence, Defence, AfterDefence,
        PreAttackSkill_01, AttackSkill_01, PreAttackSkill_02, AttackSkill_02, PreAttackSkill_03, AttackSkill_03,
        PreAttackSkill_04, AttackSkill_04, PreAttackSkill_05, AttackSkill_05, Outro, Count,
    }

    private const float CORPSE_TIME = 1f;       // seconds that it lies there
    private const float STANDS = 0.01f;         // units per second; slower is no walk
    private const float PACE = 0.6f;            // units per second for each pixel a step
    private const float SLOWEST = 0.5f, FASTEST = 2f;    // times a loop's own speed
    private const string NONE = "NotConfig";    // a state that only some kinds have

    /// <summary>A state's clip, and what follows when that has ended. Without one it stays.</summary>
    protected static readonly (string Clip, State Next)[] BASIC =
    [
        ("Intro", State.Idle), ("IdleLoop", State.Invalid), ("WalkLoop", State.Invalid), ("WalkBackLoop", State.Invalid),
        ("SeePlayer", State.Run), ("RunLoop", State.Invalid), ("RunStop", State.Idle),
        ("PreJump", State.JumpLoop), ("JumpLoop", State.Invalid), ("PreDown", State.DownLoop), ("DownLoop", State.Invalid), ("PreGround", State.Invalid),
        ("PreAttack", State.Attack), ("PreIdleAttack", State.Attack), ("PreAttackGun", State.AttackGun), ("PreIdleAttackGun", State.AttackGun),
        ("Attack", State.Idle), ("AttackGun", State.Idle), ("Damage", State.Invalid), ("DamageBig", State.Invalid), ("Dead", State.Invalid),
        ("attackLoop", State.Invalid), ("PreIdleAttackGun", State.AttackPush), ("PreAttackPush", State.AttackPush), ("AttackPushLoop", State.Idle),
        ("IdlePoke", State.Idle), ("AttackGunRocket", State.Idle), (NONE, State.Defence), (NONE, State.AfterDefence), (NONE, State.Invalid),
        ("PreSkill1", State.AttackSkill_01), ("Attackboss", State.Idle), ("PreSkill2", State.AttackSkill_02), ("Attackboss2", State.Idle), ("PreSkill3", State.AttackSkill_03),
        ("Skill3", State.Idle), ("PreSkill4", State.AttackSkill_04), ("Skill4", State.Idle), ("PreSkill5", State.AttackSkill_05), ("Skill5", State.Idle), ("Outro", State.Invalid),
    ];

    public EnemyCfg m_desc = null!;
    public float m_walkPace, m_runPace;            // pixels that the feet of its loops go back each step; 0: it has none
    public float m_warnPace = 1f;                  // times the speed of its warnings: big ones take longer

    protected Enemy m_owned = null!;
    protected State m_state = State.Invalid;
    protected State m_oldState = State.Invalid;    // whose clip was started last
    protected float m_stateTimer;                  // seconds that it lies there; for the living it runs twice as fast
    protected bool m_wasShot;

    private bool m_firstLand = true;

    /// <summary>Its rows; a kind with other clips or consequences has a table of its own.</summary>
    protected virtual (string Clip, State Next)[] Table => BASIC;

    /// <summary>Its blows have no clip before them: they hold the warning.</summary>
    protected virtual bool WarnsInBlow => false;

    public bool IsReady { get; private set; }

    protected override void OnCreated()
    {
        OnValidate();
        m_onShot = OnShotNew;
    }

    protected override void OnFrame()
    {
        m_skel.GetSkel().Order = IsDeadState() ? -1 : IsInAttackState() ? 1 : 0;    // nobody hides a blow that is coming, and the beaten hide nobody
        if (m_skel.StandsStill) return;
        m_stateTimer += Delta;
        if (!IsDeadState()) return;
        m_owned.FallDead();
        RemoveCorpse();
    }

    /// <summary>The body's call, once in each of its steps.</summary>
    public virtual void OnUpdate()
    {
        m_stateTimer += Delta;
        if (IsDeadState()) return;
        if (IsJumping() && m_owned.Vel.Y <= 0f) Enter(State.PreDown);
        if (m_owned.IsOnGround() && MaySettle()) Settle();
        if (!IsAnimating() && m_state is not (State.Idle or State.Walk or State.WalkBackForward or State.Run or State.Poke)) GetNextState(m_state);
        KeepPace();
        UpdateAttackPos(null);
    }

    public EnemyCfg GetDesc() => m_desc;
    public Enemy GetOwned() => m_owned;
    public void SetOwned(Enemy owned) => m_owned = owned;
    public State GetState() => m_state;
    public void SetState(State s) => m_state = s;
    public bool IsState(State s) => m_state == s;
    public void ClearState() => m_state = m_oldState = State.Invalid;
    public bool WasShot() => m_wasShot;
    public bool IsAnimating() => m_skel.IsAnimationRunning;

    public virtual bool IsDeadState() => m_state == State.Dead;
    public virtual bool IsGroundAttacking() => m_state is State.SeeTarget or State.Run or State.RunStop || IsInAttackState();
    public virtual bool IsAttacking() => IsGroundAttacking();

    public virtual bool IsInAttackState() => m_state
        is >= State.PreAttack and <= State.AttackGun
        or >= State.PreIdleAttackPush and <= State.AttackPush
        or >= State.PreAttackSkill_01 and <= State.AttackSkill_05;

    public virtual bool IsDefending() => m_state is >= State.PreDefence and <= State.AfterDefence;
    public virtual bool IsDamageState() => m_state is State.Damage or State.DamageBig;
    public virtual bool IsJumping() => m_state == State.JumpLoop;
    public virtual bool IsPreJumping() => m_state == State.PreJump;
    public virtual bool IsFalling() => m_state is State.PreDown or State.DownLoop;
    public virtual string GetAnimFromState(State s) => Table[(int)s].Clip;

    public override bool SetGoodAttack()
    {
        if (!base.SetGoodAttack()) return false;
        if (!m_disableSoundRuntime) SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/EnemyMeleeWeaponImpact", 3, 1f, Object);
        return true;
    }

    /// <summary>It has seen the hero: he hears it before it comes. What flies has a call of its own.</summary>
    protected void CallOut()
    {
        if (!m_disableSoundRuntime && m_owned is not EnemyFly) SoundManager.PlaySoundEvent(Variants.Next("event:/gameplay/Enemy/EnemySee", 4), 1f, Object);
    }

    public virtual void SetAnimation(State s)
    {
        if (!IsReady) return;
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        if (Table[(int)s] is { Clip: NONE } missing)
        {
            SetAnimation(missing.Next == State.Invalid ? State.Idle : missing.Next);
            return;
        }
        if (s == State.Attack && !m_disableSoundRuntime) SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/EnemyAttackWhoosh", 5, 1f, Object);
        if (s == State.SeeTarget) CallOut();
        string name = GetAnimFromState(s);
        m_skel.SetAnimation(0, name, s == State.Idle || name.Contains("Loop", StringComparison.Ordinal));
        if (s is >= State.PreAttack and <= State.PreIdleAttackGun) m_skel.GetSkel().TimeScale *= m_warnPace;
        ResetAttackBone();
        m_stateTimer = 0f;
    }

    public virtual void Intro()
    {
        m_state = State.Intro;
        m_oldState = State.Invalid;
        m_skel.SetAnimation(0, GetAnimFromState(State.Intro), false);
        IsReady = m_firstLand = true;
    }

    public virtual void Dead() => Enter(State.Dead);

    public virtual void Idle() => EnterAlive(State.Idle);
    public virtual void TakeDamage(bool big) => EnterAlive(big ? State.DamageBig : State.Damage);
    public virtual void Defense() => EnterAlive(State.PreDefence);

    public virtual void Jump()
    {
        if (m_owned.IsDeath() || m_state == State.PreJump) return;
        Enter(State.PreJump);
        Level.I?.m_effectHandler.GroundingEffect(Object.Position, null);
    }

    /// <param name="farAway">It has just noticed him.</param>
    /// <param name="reset">Also while it attacks.</param>
    public virtual void BeginAttack(bool farAway, bool reset)
    {
        if (reset || !IsAttacking()) EnterAlive(farAway ? State.SeeTarget : State.Run);
    }

    public virtual void StopRun()
    {
        if (m_state == State.Run) EnterAlive(State.RunStop);
    }

    public virtual void Attack(bool gun)
    {
        if (m_state is State.Attack or State.AttackGun) return;
        bool runs = m_state == State.Run;
        if (WarnsInBlow) EnterAlive(gun ? State.AttackGun : State.Attack);
        else if (gun) EnterAlive(runs ? State.PreAttackGun : State.PreIdleAttackGun);
        else EnterAlive(runs ? State.PreAttack : State.PreIdleAttack);
    }

    public virtual void AttackPower()
    {
        if (m_state == State.Run) EnterAlive(State.AttackPush);
        else if (m_state is not (State.Attack or State.AttackPush)) EnterAlive(State.PreIdleAttackPush);
    }

    public virtual void Grounding()
    {
        if (m_owned.IsDeath() || IsDamageState()) return;
        Enter(State.PreGround);
        if (!m_firstLand) Level.I?.m_effectHandler.GroundingEffect(Object.Position, null);
        m_firstLand = false;
    }

    // Only some kinds do these.
    public virtual void Fly() { }
    public virtual void SeePlayer() { }
    public virtual void Walk() { }
    public virtual void WarningJump() { }
    public virtual void Hold() { }

    public virtual void BlackHoleAttacked() => m_skel.SetAnimation(0, "BlackholeLoop", true);

    /// <summary>A table for clips with other names. What follows each stays the same; a state without a clip is over at once.</summary>
    protected static (string Clip, State Next)[] Rows(string idle, params (State State, string Clip)[] own)
    {
        (string Clip, State Next)[] rows = Array.ConvertAll(BASIC, row => (NONE, row.Next));
        rows[(int)State.Idle].Clip = rows[(int)State.Intro].Clip = idle;
        foreach ((State state, string clip) in own) rows[(int)state].Clip = clip;
        return rows;
    }

    protected virtual void OnShotNew(Bullet b) => m_wasShot = true;

    protected virtual void GetNextState(State s)
    {
        if (IsDeadState() || m_owned.IsDeath() || s == State.Invalid) return;
        State next = Table[(int)s].Next;
        SetAnimation(next == State.Invalid ? s : next);
    }

    protected void Enter(State s)
    {
        m_state = s;
        SetAnimation(s);
    }

    protected void EnterAlive(State s)
    {
        if (!m_owned.IsDeath()) Enter(s);
    }

    /// <summary>Its feet go back as fast as it comes forward.</summary>
    private void KeepPace()
    {
        float pace = m_state switch { State.Run => m_runPace, State.Walk or State.WalkBackForward => m_walkPace, _ => 0f };
        if (pace <= 0f) return;
        float own = pace * PACE * MathF.Abs(Object.Scale.Y);
        m_skel.GetSkel().TimeScale = Math.Clamp(MathF.Abs(m_owned.Vel.X) / own, SLOWEST, FASTEST);
    }

    private bool MaySettle()
    {
        if (IsAttacking() || IsDefending()) return false;
        return !(IsAnimating() && (IsDamageState() || m_state is State.PreGround or State.attackLoop or State.Poke or State.AttackGunRocket));
    }

    /// <summary>Goes by the clip, not by the state: its body may have set that alone.</summary>
    private void Settle() => Enter(MathF.Abs(m_owned.Vel.X) <= STANDS ? State.Idle : m_state == State.WalkBackForward ? m_state : State.Walk);

    /// <summary>It pales to half while it lies there.</summary>
    private void RemoveCorpse()
    {
        Puppet look = m_skel.GetSkel();
        look.Colour = look.Colour with { A = (byte)(byte.MaxValue * Math.Clamp(1.5f - m_stateTimer / CORPSE_TIME, 0.5f, 1f)) };
        if (!IsAnimating() && m_stateTimer > CORPSE_TIME) Level.I?.OnEnemyDestroy(m_owned);
    }
}
