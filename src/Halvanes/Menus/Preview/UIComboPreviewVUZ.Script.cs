namespace Halvanes;

/// <summary>Which button is pressed when.</summary>
public sealed partial class UIComboPreviewVUZ
{
    private const float READY_TIME = 1f;            // seconds that both stand still first
    private const float BLOW_GAP = 0.15f;           // seconds between two blows, at least
    private const float MISSED_TIME = 3f;           // seconds: a blow has missed, and no other will follow
    private const float SECOND_TAP = 0.25f, DASH = 0.5f;    // seconds after the tap before
    private const float RISE_TIME = 0.1f;           // seconds after the jump
    private const float HOLD_ON = 0.5f;             // seconds that a full charge is held on
    private const float TAP = 0.05f;                // seconds that a button is held
    private const float NOT_YET = -1000000f;        // the end is still to come

    private bool m_isAttackRange;                   // tapped twice

    private PlayerSkel Skel => m_player.m_skelHanlder;
    private bool IsFalling => m_player.Vel.Y <= 0f;

    private void UpdateScript()
    {
        m_stateTimer += Delta;
        if (m_finished)
        {
            if (m_stateTimer > REPLAY_TIME && !m_playOnce && !m_enemy.IsInvisible()) SetCurrCombo(m_currCombo, false);
            return;
        }
        switch (m_currCombo)
        {
            case >= ComboEnum.COMBO_H_HE_F and <= ComboEnum.COMBO_F: PlayGround(); break;
            case >= ComboEnum.COMBO_RANGE_01 and <= ComboEnum.COMBO_RANGE_03: PlayDash(); break;
            case ComboEnum.COMBO_HIGH_KICK: PlayAir(Key.Up); break;
            case ComboEnum.COMBO_AIR: PlayAir(Key.Space); break;
            case >= ComboEnum.COMBO_HE_SKILL and <= ComboEnum.COMBO_JUMP_SKILL: PlaySkill(); break;
        }
    }

    /// <summary>Every blow that has hit is followed by the next.</summary>
    private void PlayGround()
    {
        if (!m_started)
        {
            Begin(Key.Space);
            return;
        }
        if (m_stateTimer > MISSED_TIME) SetFinished();
        if (!Skel.m_goodAttack) return;
        float now = (float)m_player.Object.Clock.Now;
        if (Skel.GetComboCounter() == GameDef.COMBO_MAX) SetFinished();
        else if (now - Skel.m_sinceAttackedTimer >= BLOW_GAP)
        {
            Skel.m_sinceAttackedTimer = now;
            Press(Key.Space);
        }
    }

    private void PlayDash()
    {
        if (!m_started)
        {
            m_isAttackRange = false;
            Begin(Key.Right);
        }
        else if (!m_isAttackRange && IsFalling && m_stateTimer > SECOND_TAP)
        {
            m_isAttackRange = true;
            m_stateTimer = 0f;
            Press(Key.Right);
        }
        else if (m_isAttackRange && m_stateTimer > DASH)
        {
            Skel.SetRangeAttack();
            Press(Key.Space);
            SetFinished();
        }
    }

    private void PlayAir(Key attack)
    {
        if (!m_started)
        {
            Begin(Key.Up);
        }
        else if (IsFalling && m_stateTimer > RISE_TIME)
        {
            Skel.m_sinceAttackedTimer = (float)m_player.Object.Clock.Now;
            Press(attack);
            SetFinished();
        }
    }

    /// <summary>The attack is held until it is charged; two of the three end with another button.</summary>
    private void PlaySkill()
    {
        PlayerInput input = m_player.GetInput()!;
        if (!m_started)
        {
            if (m_stateTimer <= READY_TIME) return;
            m_started = true;
            m_stateTimer = 0f;
            input.OnKeyDown(Key.Space);
            ActiveNextButton();
            return;
        }
        bool push = m_currCombo == ComboEnum.COMBO_PUSH_SKILL;
        if (Skel.GetPreSkillTimer() <= (GameCfg.I?.TIME_FOR_ACTIVATE_SKILL ?? 0f) + (push ? 0f : HOLD_ON)) return;
        if ((push ? input.MoveRightButton : m_currCombo == ComboEnum.COMBO_JUMP_SKILL ? input.JumpButton : null)?.IsDown() == true) return;
        input.OnKeyUp(Key.Space);
        SetFinished();
        if (m_currCombo == ComboEnum.COMBO_HE_SKILL) return;
        m_stateTimer = NOT_YET;
        ActiveNextButton();
        StartRoutine(FollowUp(push ? Key.Right : Key.Up));
    }

    private IEnumerator<Wait> FollowUp(Key key)
    {
        while (!Skel.IsActivatingSkill()) yield return Wait.Frame;
        m_player.GetInput()!.OnKeyDown(key);
        yield return Wait.Seconds(TAP);
        m_player.GetInput()!.OnKeyUp(key);
        SetFinished();
    }

    private void Begin(Key key)
    {
        if (m_stateTimer <= READY_TIME) return;
        m_started = true;
        m_stateTimer = 0f;
        Press(key);
    }

    private void Press(Key key)
    {
        m_player.GetInput()!.OnKeyDown(key);
        m_player.GetInput()!.OnKeyUp(key);
        ActiveNextButton();
    }
}
