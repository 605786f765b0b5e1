namespace Halvanes;

/// <summary>The step of the hero's states: what ends, what follows, what a held button begins.</summary>
public partial class PlayerSkel
{
    private const float REVIVE_SPEED_UP = 0.35f;    // of full speed, each second
    private const float NARROW_TIME = 0.25f;        // seconds that the view stays narrow after a charge
    private const float NARROW_VIEW = -2f;          // degrees
    private const float BLINK = 0.3f;               // seconds from one flash of a full charge to the next

    private float m_preSkillTimer;                  // how long he has charged
    private float m_releaseTimer;                   // since he let go of a full charge
    private float m_narrowTimer;
    private bool m_activatingSkill;                 // a charge is turning into a blow

    public bool IsActivatingSkill() => m_activatingSkill;
    public float GetPreSkillTimer() => m_preSkillTimer;

    /// <summary>How full a charge is, up to 1.</summary>
    public float Power => MathF.Min(m_preSkillTimer / ChargeTime, 1f);

    private float ChargeTime => GameCfg.I?.TIME_FOR_ACTIVATE_SKILL ?? 0.5f;
    private bool IsHeadLost => m_player.GetCurrSkillPartHidden() is Player.SkillPart.Head or Player.SkillPart.Foot;
    private PlayerInput? Buttons => m_player.GetInput();

    /// <summary>After a jump, and after a blow in the air that he has not learned.</summary>
    private bool MayFall => m_state == State.JumpLoop || (m_state == State.Invalid && !m_player.IsOnGround());

    public void OnUpdate()
    {
        if (IsAny(Trait.Passive)) return;
        SwingQueued();
        if (MayFall && m_player.Vel.Y <= 0f) SetAnimation(State.PreDown, false);
        m_stateTimer += Delta;
        if (!EndDash())
        {
            if (m_activatingSkill && m_state == State.PreSkill) m_activatingSkill = false;
            GatherPower();
            if (m_activatingSkill) StepActivation();
            else if (!Decide()) return;
        }
        UpdateAttackPos(null);
    }

    /// <summary>A dash has its length and its time.</summary>
    private bool EndDash()
    {
        if (!m_pushAttack && !IsAny(Trait.Dash)) return false;
        float length = m_state == State.Skill2 ? PUSH_SKILL_LENGTH : DASH_LENGTH;
        if (MathF.Abs(m_player.Object.Position.X - m_startPos.X) >= length || m_stateTimer > DASH_TIME)
        {
            ClearAnim();
            m_state = State.Invalid;
            m_pushAttack = false;
        }
        return true;
    }

    private void GatherPower()
    {
        m_narrowTimer -= Delta;
        if (m_activatingSkill || (m_state == State.PreSkillLoop && m_preSkillTimer >= ChargeTime)) m_narrowTimer = NARROW_TIME;
        CameraFollow.I?.SetHeroFieldOfView(m_narrowTimer > 0f && !m_player.m_isLockCamera ? NARROW_VIEW : 0f);
        if (m_activatingSkill) return;
        if (m_state != State.PreSkillLoop)
        {
            m_preSkillTimer = 0f;
            return;
        }
        bool ready = m_preSkillTimer >= ChargeTime;
        m_preSkillTimer += Delta;
        m_player.ShowPower();
        if (!ready && m_preSkillTimer >= ChargeTime) m_player.OnSkillReady();
        else if (ready && m_preSkillTimer % BLINK < Delta) m_skel.Flash();    // as long as he holds it
    }

    /// <returns>False when a charge was let go: then even the striking box rests.</returns>
    private bool Decide()
    {
        bool running = m_skel.IsAnimationRunning;
        if (m_player.IsOnGround() && !IsAny(Trait.Leaves))
        {
            if (IsAny(Trait.Charge) && m_preSkillTimer >= ChargeTime && Buttons is { } buttons && buttons.AttackButton?.IsDown() != true)
            {
                BeginActivation();
                return false;
            }
            if (m_state != State.PreGround || !running) DecideOnGround(running);
        }
        if (!m_skel.IsAnimationRunning && !IsAny(Trait.Lasts | Trait.Blow)) SetAnimation(NextState(), false);
        return true;
    }

    private void DecideOnGround(bool running)
    {
        bool held = Buttons?.AttackButton?.IsDown() == true;
        bool heldLong = held && Buttons!.AttackButton!.GetDownTimer() > LONG_PRESS;
        if (IsAny(Trait.Blow | Trait.Skill) || m_pushAttack)
        {
            if (running || m_stateTimer <= SETTLE_TIME) return;
            bool skill = m_pushAttack || IsAny(Trait.Skill);
            bool charges = IsAny(Trait.AirBlow) ? held : heldLong;
            if (!skill && charges && !IsHeadLost) BeginCharge();
            else Settle();
            return;
        }

        bool maySettle = IsAny(Trait.Charge) ? !held : !running || !(IsAny(Trait.Hurt | Trait.Held) || m_state == State.Revive);
        if (m_state == State.Revive && running) m_skel.GetSkel().TimeScale = Math.Clamp(m_stateTimer * REVIVE_SPEED_UP, 0.01f, 1f);
        if (heldLong && !IsAny(Trait.Charge) && !IsHeadLost) BeginCharge();
        else if (maySettle) Settle();
    }

    private void BeginCharge()
    {
        m_activatingSkill = false;
        m_preSkillTimer = 0f;
        SetAnimation(State.PreSkill, false);
    }

    private void Settle()
    {
        if (Buttons?.IsMoveButtonDown() == true)
        {
            if (m_state != State.Run) SetAnimation(State.Run, false);
        }
        else if (m_state != State.Idle)
        {
            SetAnimation(State.Idle, false);
        }
        else if (m_stateTimer >= IDLE_TIME || !m_skel.IsAnimationRunning)
        {
            PlayIdleVariant();
        }
    }

    private void PlayIdleVariant()
    {
        int variant = World.Dice.Int(0, IDLE_VARIANTS + 1);
        bool plain = variant == 0 || World.Dice.Float(0f, 1f) >= IDLE_VARIANT_CHANCE;
        m_skel.GetSkel().Clear();
        m_skel.SetAnimation(0, plain ? "IdleLoop" : IDLE_NAMES[variant - 1], plain);
        m_stateTimer = World.Dice.Float(0f, 2f);
    }

    private static readonly string[] IDLE_NAMES = ["IdleLoop2", "IdleLoop3", "IdleLoop4"];

    private State NextState()
    {
        switch (m_state)
        {
            case State.Intro:
                IsReady = true;
                return State.Idle;
            case State.PreJump: return State.JumpLoop;
            case State.PreDown: return State.DownLoop;
            case State.PreSkill:
                m_preSkillTimer = 0f;
                return State.PreSkillLoop;
            default: return m_state;
        }
    }

    private void BeginActivation()
    {
        m_activatingSkill = true;
        m_releaseTimer = 0f;
        StepActivation();
    }

    /// <summary>For a moment a move or jump button can still give the charge another form.</summary>
    private void StepActivation()
    {
        bool charged = IsAny(Trait.Charge);
        bool move = Buttons?.IsMoveButtonDown() == true, jump = Buttons?.JumpButton?.IsDown() == true;
        bool late = m_releaseTimer >= (GameCfg.I?.TIME_WAITTING_POWER_SKILL ?? 0.15f);
        if (charged && !move && !jump && !late)
        {
            m_releaseTimer += Delta;
            return;
        }
        m_activatingSkill = false;
        if (!charged) return;
        State skill = State.Skill;
        if (!late && move && ComboAvailable(ComboEnum.COMBO_PUSH_SKILL)) skill = State.Skill2;
        else if (!late && !move && jump && ComboAvailable(ComboEnum.COMBO_JUMP_SKILL)) skill = State.Skill3;
        SetAnimation(skill, false);
        SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerAttackLong", 4);
    }
}
