namespace Halvanes;

/// <summary>Hands keys and on-screen buttons on to the hero. A key also presses its button, so that both look the same.</summary>
public partial class PlayerInput : Component
{
    private const int PATIENCE = 6, JUMP_PATIENCE = 9;    // steps that a press waits when it comes too early

    private static readonly Key[] KEYS = [Key.Left, Key.Right, Key.Up, Key.Space, Key.Down];

    public EventButton? m_moveLeftButton, m_moveRightButton, m_attackButton, m_jumpButton, m_pickupButton;

    private Player m_player = null!;
    private Vector2 m_directionalInput, m_lastDirectionalInput = Vector2.UnitX;
    private int m_jumpWaits, m_blowWaits, m_turnWaits;    // steps
    private int m_blowAge;                   // steps since that press
    private int m_shotWaits;                 // steps after the button is let go

    public EventButton? MoveLeftButton => m_moveLeftButton;
    public EventButton? MoveRightButton => m_moveRightButton;
    public EventButton? AttackButton => m_attackButton;
    public EventButton? JumpButton => m_jumpButton;
    public EventButton? PickupButton => m_pickupButton;

    /// <summary>-1 is left, and wins when both are down.</summary>
    private float Way => m_moveLeftButton?.IsDown() == true ? -1f : m_moveRightButton?.IsDown() == true ? 1f : 0f;

    protected override void OnCreated()
    {
        m_player = Object.Get<Player>()!;
        m_player.SetPlayerInput(this);
        m_moveLeftButton ??= MakeButton();
        m_moveRightButton ??= MakeButton();
        m_attackButton ??= MakeButton();
        m_jumpButton ??= MakeButton();
        m_pickupButton ??= MakeButton();
        foreach (EventButton? button in Buttons()) button!.m_playerInput = this;
    }

    protected override void OnFrame()
    {
        foreach (Key key in m_player.m_ingame ? KEYS : [])    // on a page he presses his buttons himself
        {
            bool again = World.Input.WentUp(key) && World.Input.IsDown(key);    // let go and pressed anew within one step
            if (again) OnKeyUp(key);
            if (World.Input.WentDown(key) && !World.Input.IsTaken(key) && IsAllowed(key)) OnKeyDown(key);
            if (World.Input.WentUp(key) && !again) OnKeyUp(key);
        }
        if (m_player.m_ingame)
        {
            FollowKeys();
            FollowFingers();
        }
        m_directionalInput.X = Way;
        m_player.SetDirectionalInput(m_directionalInput);
        if (m_player.m_skelHanlder.m_skel.StandsStill) return;    // what is pressed now counts when he goes on
        AnswerPresses();
        bool isCarried = m_player.IsInSkill || m_player.m_skelHanlder.IsPushAttack;    // by a great blow: what is pressed comes after it, however long that takes
        if (m_player.m_skelHanlder.IsState(PlayerSkel.State.Skill3)) m_jumpWaits = 0;    // that was the jump
        else if (!isCarried) m_jumpWaits--;
        if (!isCarried) m_turnWaits--;
        m_blowWaits--;
        if (m_pickupButton?.IsDown() != true) m_shotWaits--;
        m_blowAge++;
    }

    public void OnMoveLeftInputDown() => MoveDown(-1f);
    public void OnMoveRightInputDown() => MoveDown(1f);

    public void OnMoveLeftInputUp() => m_player.OnMoveLeftInputUp();
    public void OnMoveRightInputUp() => m_player.OnMoveRightInputUp();

    public void OnJumpInputDown()
    {
        m_jumpWaits = JUMP_PATIENCE;
        m_player.ExplainKick();
        AnswerPresses();
    }

    public void OnJumpInputUp() => m_player.OnJumpInputUp();

    public void OnAttackInputDown()
    {
        if (m_player.IsPushingOff()) return;
        m_blowWaits = PATIENCE;
        m_blowAge = 0;
        if (m_player.CanStrike()) AnswerPresses();
        else m_player.OnAttackInputDown();    // the next blow of a row, or a tap against whoever holds him
    }

    public void OnAttackInputUp() => m_player.OnAttackInputUp();

    public void OnSkillInputDown()
    {
        m_shotWaits = PATIENCE;
        AnswerPresses();
    }

    public void OnSkillInputUp() { }

    public void OnKeyDown(Key key)
    {
        ButtonOf(key)?.OnFakeDown();
        switch (key)
        {
            case Key.Left: OnMoveLeftInputDown(); break;
            case Key.Right: OnMoveRightInputDown(); break;
            case Key.Up: OnJumpInputDown(); break;
            case Key.Space: OnAttackInputDown(); break;
            case Key.Down: OnSkillInputDown(); break;
        }
        m_player.SetDirectionalInput(m_directionalInput);
    }

    /// <summary>Those that he can act on by now.</summary>
    private void AnswerPresses()
    {
        if (m_turnWaits > 0 && m_player.TurnTo(m_lastDirectionalInput.X < 0f ? Entity.FaceDir.Left : Entity.FaceDir.Right)) m_turnWaits = 0;
        if (m_jumpWaits > 0 && m_player.CanJump())
        {
            m_jumpWaits = m_blowWaits = 0;    // a blow from before the jump would keep him from flying on
            m_player.OnJumpInputDown();
        }
        if (m_player.m_skelHanlder.IsGroundAttacking() && m_player.m_skelHanlder.GetStateTimer() < m_blowAge * Delta) m_blowWaits = 0;    // the row has gone on with it
        if (m_blowWaits > 0 && m_player.CanStrike())
        {
            m_blowWaits = 0;
            m_player.OnAttackInputDown();
        }
        if (m_shotWaits <= 0 || !m_player.CanShoot()) return;
        m_shotWaits = 0;
        m_player.OnSkillInputDown();
    }

    public void OnKeyUp(Key key)
    {
        ButtonOf(key)?.OnFakeUp();
        switch (key)
        {
            case Key.Left: OnMoveLeftInputUp(); break;
            case Key.Right: OnMoveRightInputUp(); break;
            case Key.Up: OnJumpInputUp(); break;
            case Key.Space: OnAttackInputUp(); break;
        }
    }

    public bool IsMoveButtonDown() => m_moveLeftButton?.IsDown() == true || m_moveRightButton?.IsDown() == true;

    /// <summary>A lesson is about another button.</summary>
    public bool IsBarredPressed() => Array.Exists(KEYS, key => World.Input.WentDown(key) && !IsAllowed(key));

    public void DisableAllButtons(EventButton? exceptBtn)
    {
        foreach (EventButton? button in Buttons())
            if (button != exceptBtn) button?.DisableButton();
        exceptBtn?.EnableButton();
    }

    public void EnableAllButtons()
    {
        foreach (EventButton? button in Buttons()) button?.EnableButton();
    }

    /// <summary>He comes into the level, somebody speaks, or something no longer covers it: who holds a key by then need not press it anew.</summary>
    private void FollowKeys()
    {
        Key way = World.Input.IsDown(Key.Right) ? Key.Right : Key.Left;
        if (IsHeldAnew(way)) ButtonOf(way)!.OnFakeDown();    // that alone lets him run: it is no tap for a dash
        if (IsHeldAnew(Key.Down)) OnKeyDown(Key.Down);
    }

    private bool IsHeldAnew(Key key) => World.Input.IsDown(key) && IsAllowed(key) && ButtonOf(key)?.IsDown() == false;

    /// <summary>The hero is not told.</summary>
    public void ResetAllButtons()
    {
        foreach (EventButton? button in Buttons()) button?.OnFakeUp();
    }

    /// <summary>A key does what its button may: nothing in a pause, nothing while a lesson is about another one.</summary>
    private bool IsAllowed(Key key) => Level.I is not { m_paused: true } && ButtonOf(key)?.m_button is not { Interactable: false };

    private EventButton? ButtonOf(Key key) => key switch
    {
        Key.Left => m_moveLeftButton,
        Key.Right => m_moveRightButton,
        Key.Up => m_jumpButton,
        Key.Space => m_attackButton,
        Key.Down => m_pickupButton,
        _ => null,
    };

    /// <summary>Where there is no HUD, keys press buttons that nobody sees.</summary>
    private EventButton MakeButton() => World.Create("Button", Object).Add<EventButton>();

    private ReadOnlySpan<EventButton?> Buttons() => (EventButton?[])[m_attackButton, m_jumpButton, m_pickupButton, m_moveLeftButton, m_moveRightButton];

    private void MoveDown(float x)
    {
        m_directionalInput.X = x;
        m_lastDirectionalInput = m_directionalInput;
        m_turnWaits = PATIENCE;
        m_blowWaits = 0;    // what is pressed last counts
        if (x < 0f) m_player.OnMoveLeftInputDown();
        else m_player.OnMoveRightInputDown();
    }
}
