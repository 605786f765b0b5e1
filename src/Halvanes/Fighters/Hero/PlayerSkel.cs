namespace Halvanes;

/// <summary>What one sees of the hero: one state at a time, a clip for each, and what may follow it.</summary>
public partial class PlayerSkel : Entity
{
    public enum DamageType { Normal = 0, Big = 1, Hold = 2 }

    private const float SETTLE_TIME = 0.1f;             // seconds after a blow until he may settle
    private const float LONG_PRESS = 0.5f;              // seconds of holding that begin a charge
    private const float DASH_TIME = 0.5f;               // seconds
    private const float DASH_LENGTH = 4f, PUSH_SKILL_LENGTH = 5.5f;    // units
    private const float IDLE_TIME = 6f;                 // seconds until he does something else
    private const int IDLE_VARIANTS = 3;                // "IdleLoop2" to "IdleLoop4"
    private const float IDLE_VARIANT_CHANCE = 0.75f;
    private const float DIVE_ANGLE = -56f;              // degrees

    public PlayerHideSlots[] m_hideSlots = [];
    public SkelSkin? m_hatSkin;
    public EntityEffect? m_trailEffect;
    public float m_comboAttackTimeScaler = 2f;    // how fast blows on the ground play

    public Player m_player = null!;

    private CharacterDesc? m_desc;
    private State m_state = State.Invalid;
    private State m_oldState = State.Invalid;     // whose clip was started last
    private float m_stateTimer;
    private Vector3 m_startPos;                   // where the body was when the state began
    private bool m_pushAttack, m_lastCombo;
    private int m_attackTapCounter;

    /// <summary>While false he can't act, and only forced changes count.</summary>
    public bool IsReady { get; set; }

    /// <summary>The blow carries him forward.</summary>
    public bool IsPushAttack => m_pushAttack;

    public override void OnStart()
    {
        if (m_combos.Length > 0) return;
        base.OnStart();
        Puppet puppet = m_skel.GetSkel();
        foreach (PlayerHideSlots slots in m_hideSlots) slots.GetSlotFromSkel(puppet);
        FillCombos();
        Intro();
        m_hatSkin?.AttachToSkel(puppet);
    }

    public override void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        base.HandleEvent(trackEntry, e);
        if (e.Name == EVENT_ATTACK && m_isAttackActived) m_player.m_effHandler.PowerEffect(m_state, GetAttackingPos(), m_player.m_centerPos);
    }

    public CharacterDesc GetDesc() => m_desc ??= Object.Get<CharacterDesc>()!;
    public float GetStateTimer() => m_stateTimer;
    public void ResetStateTimer() => m_stateTimer = 0f;
    public bool IsDamageHoldState() => m_state == State.DamageHold;
    public bool IsInHoldState() => IsAny(Trait.Held);
    public bool IsGroundAttacking() => m_state == State.Attack;
    public bool IsRangeAttacking() => m_state == State.AttackRange;
    public bool IsAirAttacking() => m_state == State.AirAttack;
    public bool IsLastCombo() => m_lastCombo;

    /// <summary>The third blow of a row, or a charged hit.</summary>
    public bool StrikesHard => m_lastCombo || IsAny(Trait.Skill);

    /// <summary>The next request plays its clip, even if it is the same state.</summary>
    public void ClearState() => m_state = m_oldState = State.Invalid;
    public void ClearAnim() => m_skel.GetSkel().Clear();

    /// <returns>False when it changed nothing that one sees.</returns>
    /// <param name="reset">Also while he is not ready.</param>
    public bool SetAnimation(State s, bool reset)
    {
        if (!IsReady && !reset) return false;
        m_state = s;
        if (s == m_oldState) return false;
        m_oldState = s;
        if (s == State.Invalid) return false;

        m_lastCombo = false;
        bool trail = false, isBlow = Has(s, Trait.Blow | Trait.Skill);
        string name = isBlow ? ChooseAttack(s, ref trail) : GetAnimFromState(s);
        m_startPos = m_player.Object.Position;
        m_pushAttack = name.Contains("Push", StringComparison.Ordinal);
        if (m_pushAttack)
        {
            SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerWhooshLong", 3);
            SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerAttackLong", 2);
            trail = true;
        }
        if (name.Length > 0)
        {
            PlayClip(s, name);
        }
        else if (isBlow)
        {
            ClearState();
            trail = false;
        }

        ResetAttackBone();
        m_stateTimer = 0f;
        m_attackTapCounter = 0;
        ShowTrail(trail);
        m_player.OnSkelChanged(m_state);
        return true;
    }

    public void Intro()
    {
        m_state = State.Intro;
        m_oldState = State.Invalid;
        m_pushAttack = false;
        m_skel.SetAnimation(0, "Intro", false);
        IsReady = true;
    }

    public void Revive()
    {
        m_state = State.Revive;
        m_oldState = State.Invalid;
        IsReady = true;
        m_skel.SetAnimation(0, "JumpAttackSkill", false);
        m_stateTimer = 0f;
    }

    /// <param name="jumpCount">1: from the ground.</param>
    public void Jump(int jumpCount)
    {
        if (jumpCount == 1)
        {
            SetAnimation(State.PreJump, false);
        }
        else
        {
            if (!m_player.CanAttackOnAir) return;
            m_player.CanAttackOnAir = false;
            SetAnimation(State.HighKickAttack, false);
        }
        ResetCombo();
    }

    public void Grounding()
    {
        if (!m_player.IsDeath() && !IsAny(Trait.Hurt)) Force(State.PreGround);
        Level.I?.m_effectHandler.GroundingEffect(Object.Position, null);
    }

    public void Dead() => Force(State.Dead);

    public void TakeTrapDamage()
    {
        Force(State.DamageTrap);
        SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerHurt");
    }

    public void TakeDamage(DamageType type) => Force(type switch
    {
        DamageType.Big => State.DamageBig,
        DamageType.Hold => State.DamageHold,
        _ => State.Damage,
    });

    /// <summary>A tap against whoever holds him; the tenth one frees him.</summary>
    /// <param name="reset">They have let go.</param>
    public bool EscapeHold(bool reset)
    {
        if (m_state != State.DamageHold) return false;
        if (++m_attackTapCounter < GameCfg.TAP_ESCAPE_HOLD_COUNT && !reset) return false;
        SetAnimation(State.EscapeHold, false);
        return true;
    }

    /// <summary>Cuts an idle pose short: he is about to shoot.</summary>
    public void StopFunnyAnim()
    {
        if (m_state != State.Idle || m_skel.IsLastAnimation("IdleLoop")) return;
        m_skel.SetAnimation(0, "IdleLoop", true);
        m_stateTimer = 0f;
    }

    /// <summary>Hits and falls don't ask whether he is ready; but then only the state changes, not the picture.</summary>
    private void Force(State s)
    {
        m_state = s;
        SetAnimation(s, false);
    }

    private void PlayClip(State s, string name)
    {
        m_skel.GetSkel().Clear();
        m_skel.SetAnimation(0, name, name.Contains("Loop", StringComparison.Ordinal));
        if (s == State.Attack) m_skel.GetSkel().TimeScale = m_lastCombo ? (m_comboAttackTimeScaler + 1f) * 0.5f : m_comboAttackTimeScaler;
    }

    private void ShowTrail(bool on)
    {
        if (!m_trailEffect.Exists()) return;
        m_trailEffect.Stop(true);
        if (!on) return;
        m_trailEffect.Object.LocalAngle = m_state == State.AirAttack ? DIVE_ANGLE : 0f;
        m_trailEffect.Play(default, m_player.m_centerPos);
    }
}
