namespace Halvanes;

/// <summary>The drone that fights beside the hero. It flies through walls; its fan shows how much of its time is left.</summary>
public class PlayerHelper : Entity
{
    public enum State { Invalid = -1, Following, PreAttack, Attacking, PreDead, Dead, Count }

    private const string FAN_SOUND = "event:/gameplay/Supporter/FanRotation";
    private const float FOLLOW_TIME = 0.15f, ATTACK_TIME = 0.025f;    // seconds to where it wants to be, about
    private const float SWAY = 0.15f, BOB = 0.5f;       // units
    private const float TILT = 7.5f;                    // degrees
    private const float TILT_KEPT = 0.8f;               // per step of an attack
    private const int STAGES = 3;                       // of its decay
    private const float SIGHT_X = 6.5f, SIGHT_Y = 3f;   // units: from itself, and from the hero
    private const float STRIKE_DISTANCE = 0.75f;        // units beside its target
    private const float ARRIVED = 0.2f, AT_HERO = 0.1f; // units
    private const float GRAVITY = 50f;                  // units per second, each second
    private const float BOTTOM = -10f;                  // units; below every level

    private static readonly string[] l_animNames = ["IdleLoop", "PreAttack", "AttackLoop", "PreDead", "Dead"];

    /// <summary>What the fan does when a third of the time is over, and what after that.</summary>
    private static readonly (string Sound, string Clip, string? Loop)[] DECAY =
    [
        ("event:/gameplay/Supporter/SupporterSmash00", "PreBroken01", "Broken01Loop"),
        ("event:/gameplay/Supporter/SupporterSmash01", "PreBroken02", "Broken02Loop"),
        ("event:/gameplay/Supporter/SupporterSmash02", "Broken03End", null),
    ];

    public Vector3 m_offset = new(-1.2f, 1.8f, 0f);     // from the hero; x is behind him
    public SkelHelper m_fanSkel = null!;
    public EntityEffect? m_effect;

    private Vector3 m_pos, m_velocity, m_vel;           // m_vel: of its fall, which grows from one to the next
    private State m_state, m_oldState;
    private Enemy? m_target;
    private float m_attackDir2 = 1f;                    // the side from which it attacks
    private float m_oldPercentage;                      // of its time, in the last step beside the hero
    private int m_brokenLevel;

    /// <summary>The drone of this level.</summary>
    public static PlayerHelper? I { get => Only<PlayerHelper>.One; private set => Only<PlayerHelper>.One = value; }

    protected override void OnCreated()
    {
        I = this;
        Deactive();
    }

    protected override void OnDeactivated() => SoundManager.StopSoundLoop(FAN_SOUND);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (I == this) I = null;
    }

    /// <summary>Begins its time, from where it was put.</summary>
    public void Activate()
    {
        Object.SetActive(true);
        m_pos = Object.Position;
        m_velocity = default;
        SetAnimation(State.Following);
        m_fanSkel.SetAnimation(0, "FanLoop", true);
        m_oldPercentage = 100f;
        m_brokenLevel = 0;
        m_target = null;
        SoundManager.PlaySoundLoop(FAN_SOUND);
        m_effect?.Restart(m_pos);
    }

    public void Deactive()
    {
        m_effect?.Stop(true);
        m_target = null;
        Object.SetActive(false);
    }

    public void SetEnemyTarget(Enemy? e)
    {
        m_target = e;
        if (e is null)
        {
            SetAnimation(State.Following);
            return;
        }
        m_state = State.PreAttack;    // shows when it has arrived
        m_attackDir2 = e.m_boxHelper.GetCenterPos().X >= m_pos.X ? 1f : -1f;
    }

    public bool ShouldAttackEnemy(Enemy e)
    {
        if (m_target is not null || m_state is State.PreDead or State.Dead || e.IsBigEnemy() || e.IsImmrotal() || Player.I is not { } hero) return false;
        Vector3 place = e.m_boxHelper.GetCenterPos();
        return MathF.Abs(hero.Object.Position.Y - place.Y) <= SIGHT_Y && MathF.Abs(m_pos.X - place.X) <= SIGHT_X;
    }

    public bool IsAttacking() => m_state == State.Attacking;
    public bool IsAttackingEnemy(Enemy e) => m_target == e;

    public bool AttackEnemy(Enemy e) =>
        m_isAttackActived && !e.m_skelHanlder.IsAttackedBy(GetAttackID()) && GetAttackBoxHelper().IsOverlap(e.m_boxHelper);

    /// <summary>Every strike is heard.</summary>
    public override bool SetGoodAttack()
    {
        SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/EnemyMeleeWeaponImpact", 3);
        return true;
    }

    public string GetAnimFromState(State s) => l_animNames[(int)s];

    public void SetAnimation(State s)
    {
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        string name = l_animNames[(int)s];
        m_skel.SetAnimation(0, name, name.Contains("Loop", StringComparison.Ordinal));
        ResetAttackBone();
    }

    protected override void OnFrame()
    {
        float facing = 1f;
        switch (m_state)
        {
            case State.Following: facing = Follow(); break;
            case State.PreAttack or State.Attacking: facing = Attack(); break;
            case State.PreDead: if (!m_skel.IsAnimationRunning) SetAnimation(State.Dead); break;
            case State.Dead: Fall(); break;
        }
        if (m_target is { } target && (!target.Exists() || target.IsDeath())) SetEnemyTarget(null);
        Object.LocalScale = new Vector2(facing, 1f);
        UpdateAttackPos(null);
    }

    private float Follow()
    {
        if (Player.I is not { } hero) return 1f;
        Vector3 goal = hero.Object.Position + m_offset with { X = m_offset.X * hero.GetDirection() };
        m_pos = Smooth.Damp(m_pos, goal, ref m_velocity, FOLLOW_TIME, Delta);
        float time = (float)Object.Clock.Now * MathF.PI;
        float bob = MathF.Sin(time * 0.75f);
        Object.Position = m_pos + new Vector3(SWAY * MathF.Sin((time - MathF.PI) * 0.5f), BOB * (STAGES - m_brokenLevel) / STAGES * bob, 0f);
        Object.LocalAngle = TILT * bob;
        Decay(100f - hero.GetSkill(PlayerManager.Skill.MinerHunter).GetActivationPercent());
        return Vector3.Distance(m_pos, goal) < AT_HERO ? hero.GetDirection() : goal.X >= m_pos.X ? 1f : -1f;
    }

    /// <param name="left">Percents of its time.</param>
    private void Decay(float left)
    {
        const float THIRD = 100f / STAGES;
        if (m_oldPercentage >= 2f * THIRD && left < 2f * THIRD) Break(1);
        else if (m_oldPercentage >= THIRD && left < THIRD) Break(2);
        else if (left <= 0f)
        {
            Break(STAGES);
            SoundManager.StopSoundLoop(FAN_SOUND);
            SetAnimation(State.PreDead);
        }
        m_oldPercentage = left;
    }

    private void Break(int stage)
    {
        m_brokenLevel = stage;
        (string sound, string clip, string? loop) = DECAY[stage - 1];
        SoundManager.PlaySoundEvent(sound, 1f, Object);
        m_fanSkel.SetAnimation(0, clip, false);
        if (loop is not null) m_fanSkel.AddAnimation(0, loop, true, 0f);
    }

    private float Attack()
    {
        if (m_target is not { } target || !target.Exists())
        {
            SetEnemyTarget(null);
            return m_attackDir2;
        }
        Vector3 goal = target.m_boxHelper.GetCenterPos() - new Vector3(STRIKE_DISTANCE * m_attackDir2, 0f, 0f);
        m_pos = Smooth.Damp(m_pos, goal, ref m_velocity, ATTACK_TIME, Delta);
        Object.Position = m_pos;
        float tilt = Object.LocalAngle;
        Object.LocalAngle = (tilt > 180f ? tilt - 360f : tilt) * TILT_KEPT;
        if (m_state == State.PreAttack && Vector3.Distance(m_pos, goal) <= ARRIVED)
            SetAnimation(m_oldState == State.PreAttack && !m_skel.IsAnimationRunning ? State.Attacking : State.PreAttack);
        return m_attackDir2;
    }

    private void Fall()
    {
        m_vel.Y -= GRAVITY * Delta;
        m_pos += m_vel * Delta;
        Object.Position = m_pos;
        if (m_pos.Y < BOTTOM) Deactive();
    }
}
