namespace Halvanes;

/// <summary>What the player sees of his run while he plays, and what he plays with.</summary>
public sealed class UIHud : UIPage
{
    private const float HURT_SPEED = 0.5f;            // of full strength per second
    private const float HURT_END = 0.1f;
    private const float HOP = 5f, HOP_TIME = 0.1f;    // of the coins
    private const int DIAMONDS = 7;
    private const float NOTE_TIME = 3f;               // seconds
    private const float NOTE = -62f, NOTE_ARMED = -106f;    // from the top: under his health, or his weapon

    public PlayerHealthBar m_healthBar = null!, m_weaponBar = null!;
    public EventButton m_moveLeftButton = null!, m_moveRightButton = null!, m_attackButton = null!, m_jumpButton = null!, m_pickupButton = null!;
    public Picture? m_imgPickup;                      // the weapon on its button
    public SceneObject? m_changeKey;                  // only who has two weapons can change
    public HeroPortrait? m_portrait;
    public SceneObject? m_textTutorialGo;
    public Picture? m_imgEffectHurt;
    public SceneObject? m_diamond, m_arenaEnemiesKill;
    public Label? m_diamondText;
    public SceneObject? m_coinHolderRect;
    public UIMovHelper? m_diamondMoveHelper;
    public Label? m_note;                             // under his health

    private bool m_isHurt;
    private float m_hurt;                             // strength of the flash
    private Vector2? m_coinHolderPosOrigin;
    private float m_hop = HOP_TIME;                   // seconds since the coins left their place
    private int m_diamondsShown = -1;
    private readonly List<string> m_notes = [];       // what this run has told
    private float m_noteTime;

    public EventButton MoveLeftButton => m_moveLeftButton;
    public EventButton MoveRightButton => m_moveRightButton;
    public EventButton AttackButton => m_attackButton;
    public EventButton JumpButton => m_jumpButton;
    public EventButton PickupButton => m_pickupButton;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        OffHurt();
        m_diamondMoveHelper?.SetParentStatus(true);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsKeyDown(Key.Escape) && UIHandler.I?.IsMenuEnabled(typeof(UIPausePage)) != true && Level.I is { } level && !level.IsFinshed() && !level.m_player.IsDeath())
            OnPauseButtonClicked();
        if (m_enabled && Level.I is { m_paused: false } run) PressSideButtons(run.m_player);
        if (m_hop < HOP_TIME) HopCoins();
        if (m_noteTime > 0f && (m_noteTime -= Delta) <= 0f) m_note!.Object.SetActive(false);
        if (!m_isHurt) return;
        m_hurt -= HURT_SPEED * Delta;
        if (m_hurt < HURT_END) OffHurt();
        else ShowHurt();
    }

    /// <summary>What only a finger reached.</summary>
    private void PressSideButtons(Player hero)
    {
        if (World.Input.WentDown(Key.B)) PlayerManager.ActivedBooster();
        if (World.Input.WentDown(Key.C)) hero.ChangeWeaponSkill();
    }

    /// <summary>After every change of coins, health, weapon or skill.</summary>
    /// <param name="reset">The meters jump to their values.</param>
    public void UpdateStats(Level level, bool reset)
    {
        m_hop = 0f;
        m_healthBar.UpdateMeter(level.m_player.m_skelHanlder.m_health, reset);
        UpdateUIWeaponSkill(reset);
        int diamonds = UserStorageHandler.Instance.GetDiamondCount();
        if (m_diamondText is null || m_diamondsShown == diamonds) return;
        m_diamondsShown = diamonds;
        m_diamondText.Text = $"{diamonds}/{DIAMONDS}";
    }

    public void UpdateUIWeaponSkill(bool reset)
    {
        Player? hero = Level.I?.m_player;
        bool armed = hero?.HaveActivedWeapon() == true;
        bool pops = armed && !m_weaponBar.Object.IsOn;
        m_weaponBar.Object.SetActive(armed);
        if (m_note?.Object.Get<Area>() is { } note) note.At = note.At with { Y = armed ? NOTE_ARMED : NOTE };
        m_pickupButton.Object.SetActive(armed);
        m_changeKey?.SetActive(hero?.m_activedWeaponList.Count > 1);
        if (!armed) return;
        m_weaponBar.UpdateMeter(hero!.GetCurrWeaponStat(), reset || pops);
        m_weaponBar.SetTimeRefill(hero.GetCurrWeaponSkill()!.GetRefillPercentage());
        Sprite? icon = hero.GetCurrGunDesc()?.m_icon;
        if (m_weaponBar.m_imgWeapon is not null) m_weaponBar.m_imgWeapon.Instead = icon;
        if (m_imgPickup is not null) m_imgPickup.Instead = icon;
        if (pops) StartRoutine(AnimPopup.Popup(m_weaponBar.Object, 0f, 1f, 30f, 10f));
    }

    /// <summary>What the hero has lost, or lacks: one thing at a time, and each once a run.</summary>
    /// <param name="text">A text's id.</param>
    public void Note(string text)
    {
        if (m_note is null || m_notes.Contains(text)) return;
        m_notes.Add(text);
        m_note.Text = theLocalizer.GetText(text);
        m_noteTime = NOTE_TIME;
        StartRoutine(AnimPopup.Popup(m_note.Object, 0f, 1f, 30f, 10f));
    }

    /// <summary>What it says isn't true any more.</summary>
    public void EndNote() => m_note?.Object.SetActive(false);

    public void OnHurt()
    {
        m_portrait?.OnHurt();
        if (m_imgEffectHurt is null) return;
        m_isHurt = true;
        m_hurt = 1f;
        m_imgEffectHurt.Object.SetActive(true);
        ShowHurt();
    }

    public void OffHurt()
    {
        m_isHurt = false;
        m_hurt = 0f;
        ShowHurt();
        m_imgEffectHurt?.Object.SetActive(false);
    }

    /// <summary>It pauses the level, from its first step on.</summary>
    public override void OnBackButtonDown() { }

    /// <summary>Not under a story or a coach mark that has stopped the level itself.</summary>
    public void OnPauseButtonClicked()
    {
        if (Level.I is not { m_paused: false } level) return;
        Enable(false);
        level.Pause();
        SoundManager.PlaySoundEvent("event:/ui/UIPause");
    }

    public override void OnButtonClicked(Button button)
    {
        if (IsButtonClicked(button, "BoosterButton")) PlayerManager.ActivedBooster();
    }

    public void SetupUIForArena() => Setup(diamond: false, kills: true);
    public void SetupUIForTutorial() => Setup(diamond: false, kills: false);
    public void SetupUIStoryGame() => Setup(diamond: true, kills: false);

    private void Setup(bool diamond, bool kills)
    {
        m_diamond?.SetActive(diamond);
        m_arenaEnemiesKill?.SetActive(kills);
    }

    private void HopCoins()
    {
        if (m_coinHolderRect?.Get<Area>() is not { } area) return;
        m_coinHolderPosOrigin ??= area.At;
        m_hop += Delta;
        float part = MathF.Min(m_hop / HOP_TIME, 1f);
        area.At = m_coinHolderPosOrigin.Value + new Vector2(0f, HOP * 4f * part * (1f - part));
    }

    private void ShowHurt()
    {
        if (m_imgEffectHurt is not null) m_imgEffectHurt.Colour = m_imgEffectHurt.Colour with { A = (byte)(m_hurt * byte.MaxValue) };
    }
}
