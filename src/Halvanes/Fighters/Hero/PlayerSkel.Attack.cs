namespace Halvanes;

/// <summary>Which blow comes next, and what it is worth.</summary>
public partial class PlayerSkel
{
    private const int COMBO_LEVELS = 3;

    private Combo[,] m_combos = new Combo[0, 0];    // by level and combo
    private ComboEnum m_currCombo = ComboEnum.INVALID;
    private int m_pressAttackCount;                 // presses during a blow
    private bool m_attackFlag, m_rangeAttack;

    public ComboEnum GetCurrCombo() => m_currCombo;

    /// <summary>The last blow has hit, and there is time for the next.</summary>
    public bool HaveNextCombo => m_goodAttack && SinceAttack < GameDef.COMBO_DELTA_TIMER;

    /// <summary>The next blow on the ground becomes a dash.</summary>
    public void SetRangeAttack() => m_rangeAttack = true;

    public override bool SetGoodAttack()
    {
        if (!base.SetGoodAttack()) return false;
        SoundManager.PlayRandomSoundEvent(m_comboCounter == GameDef.COMBO_MAX
            ? "event:/gameplay/player/PlayerMeleeImpactStrong" : "event:/gameplay/player/PlayerMeleeImpact", 3);
        return true;
    }

    public bool ComboAvailable(ComboEnum combo) =>
        m_player.m_fullSkill || IStage.I?.ShownLevel is not null || UserStorageHandler.Instance.IsComboUnlock((int)combo);

    /// <summary>Never more than there are clips for.</summary>
    public int GetComboLevelForAnim(ComboEnum com)
    {
        int level = UserStorageHandler.Instance.GetComboLevel((int)com);
        if (IStage.I?.ShownLevel is { } shown) level = shown;
        else if (m_player.m_fullSkill) level = (int)(GameCfg.I?.ComboSettings[(int)com].m_maxLevel ?? 0f);
        level = Math.Clamp(level, 0, COMBO_LEVELS - 1);
        while (level > 0 && m_combos[level, (int)com] is null) level--;
        return level;
    }

    public bool CanAttackRange() => AttackOf(State.AttackRange) is { } combo && ComboAvailable(combo);

    public void SetAttack()
    {
        if (m_state == State.Attack)
        {
            m_pressAttackCount++;
            return;
        }
        m_pressAttackCount = 0;
        m_attackFlag = true;
        Attack();
    }

    /// <summary>Answers a press, if there is one.</summary>
    public void Attack()
    {
        if (!m_attackFlag) return;
        m_attackFlag = false;
        if (IsAny(Trait.Ignores)) return;
        if (m_player.IsOnGround())
        {
            if (m_state == State.Attack && (!m_goodAttack || m_lastCombo)) return;
            m_oldState = State.Invalid;
            SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerAttackShort", 4);
            if (HaveNextCombo && Level.I?.IsCanCombo() != false) Combo();
            else ResetCombo();
            StampAttack();
            bool dash = m_rangeAttack || (Level.I is not null && m_player.IsRangeAttackArmed && CanAttackRange());
            m_rangeAttack = false;
            SetAnimation(dash ? State.AttackRange : State.Attack, false);
        }
        else if (m_player.CanAttackOnAir)
        {
            m_player.CanAttackOnAir = false;
            ResetCombo();
            SetAnimation(State.AirAttack, false);
        }
    }

    /// <summary>A press during a blow that has hit becomes the next one.</summary>
    private void SwingQueued()
    {
        if (m_state != State.Attack)
        {
            m_pressAttackCount = 0;
        }
        else if (m_pressAttackCount > 0 && !m_skel.IsAnimationRunning && m_goodAttack)
        {
            m_pressAttackCount--;
            m_attackFlag = true;
        }
        Attack();
    }

    /// <summary>What he has lost decides what he strikes with.</summary>
    private ComboEnum? AttackOf(State s)
    {
        Player.SkillPart lost = m_player.GetCurrSkillPartHidden();
        return s switch
        {
            State.Attack or State.AttackRange when lost == Player.SkillPart.Foot => null,
            State.Attack => ComboEnum.COMBO_H_HE_F + (int)lost + 1,
            State.AttackRange => ComboEnum.COMBO_RANGE_01 + (int)lost + 1,
            State.Skill => ComboEnum.COMBO_HE_SKILL,
            State.Skill2 => ComboEnum.COMBO_PUSH_SKILL,
            State.Skill3 => ComboEnum.COMBO_JUMP_SKILL,
            State.AirAttack => ComboEnum.COMBO_AIR,
            _ => ComboEnum.COMBO_HIGH_KICK,
        };
    }

    /// <returns>The clip, or nothing when the move is not his yet.</returns>
    private string ChooseAttack(State s, ref bool trail)
    {
        trail = s == State.AttackRange;
        if (AttackOf(s) is not { } combo || !ComboAvailable(combo)) return "";
        m_currCombo = combo;
        int level = GetComboLevelForAnim(combo);
        int step = (m_comboCounter - 1) % GameDef.COMBO_MAX;
        string name = m_combos[level, (int)combo].GetAnim(ref step);
        if (GameCfg.I is { } cfg) m_player.SetCurrDamage(cfg.ComboSettings[(int)combo].GetComboValue(level, step));
        m_lastCombo = s == State.Attack && step == GameDef.COMBO_MAX - 1;
        trail |= s == State.AirAttack && level > 0;
        PlayAttackSound(s);
        return name;
    }

    private static void PlayAttackSound(State s)
    {
        switch (s)
        {
            case State.Skill:
                SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerWhooshLong", 3);
                SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerShout");
                break;
            case State.Skill2:
                SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerPowerAttackPush");
                break;
            case State.Skill3:
                SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerJump");
                SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerJumpEffect");
                break;
            case State.AirAttack:
                SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerDownJumpKick");
                SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerAttackShort", 4);
                break;
            case State.HighKickAttack:
                SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerFlyingKick", 3);
                SoundManager.PlayRandomSoundEvent("event:/gameplay/player/PlayerAttackShort", 4);
                break;
        }
    }

    /// <summary>Steps are set apart by commas, clips to choose from by strokes.</summary>
    private void FillCombos()
    {
        m_combos = new Combo[COMBO_LEVELS, (int)ComboEnum.COUNT];
        Fill(ComboEnum.COMBO_H_HE_F, "AttackHand1,AttackHead1,AttackFoot1", "AttackHand1,AttackFoot3,AttackHead3Push", "AttackHand1,AttackHead3,AttackFoot4Push");
        Fill(ComboEnum.COMBO_HE_F, "AttackFoot2,AttackFoot3,AttackHead1", "AttackFoot2|AttackFoot3,AttackHead1,AttackFoot5Push", "AttackFoot2,AttackHead3,AttackFoot4Push");
        Fill(ComboEnum.COMBO_F, "AttackFoot2,AttackFoot3,AttackFoot5", "AttackFoot2,AttackFoot1,AttackFoot4", "AttackFoot2,AttackFoot1,AttackFoot4Push");
        Fill(ComboEnum.COMBO_RANGE_01, "AttackHand4Push|AttackFoot5Push|AttackHead2Push");
        Fill(ComboEnum.COMBO_RANGE_02, "AttackFoot5Push|AttackHead2Push");
        Fill(ComboEnum.COMBO_RANGE_03, "AttackFoot5Push");
        Fill(ComboEnum.COMBO_HIGH_KICK, "AttackFoot1", "AttackFootLv3");
        Fill(ComboEnum.COMBO_AIR, "AirAttackGround", "AirAttackGround2", "AirAttackGround3");
        Fill(ComboEnum.COMBO_HE_SKILL, "Skill");
        Fill(ComboEnum.COMBO_PUSH_SKILL, "SkillUpgradeLoop");
        Fill(ComboEnum.COMBO_JUMP_SKILL, "JumpAttackSkill");
    }

    private void Fill(ComboEnum combo, params string[] levels)
    {
        for (int level = 0; level < levels.Length; level++)
        {
            Combo moves = m_combos[level, (int)combo] = new Combo();
            foreach (string step in levels[level].Split(','))
            {
                ComboDesc clips = new();
                clips.m_list.AddRange(step.Split('|'));
                moves.m_desc.Add(clips);
            }
        }
    }
}
