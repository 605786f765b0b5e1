namespace Halvanes;

/// <summary>Being hit, losing body parts, being held, dying.</summary>
public partial class Player
{
    public enum SkillPart { None = -1, Hand = 0, Head = 1, Foot = 2, Count = 3 }

    public const float INVISIBLE_TIME = 1f;           // seconds after a hit in which nothing hits him again
    private const float REEL_TIME = 0.45f;            // seconds of them in which a blow still holds him, whatever his clip shows
    private const float TRAP_INVISIBLE_TIME = 0.5f;
    private const float HOLD_TICK = 0.2f;             // seconds between two bites
    private const float ESCAPE_IMMORTAL = 0.5f;       // seconds
    private const float FULL_PUSH_DAMAGE = 14.9f;     // a hit this hard pushes fully
    private const float BLAST_REACH = 20f;            // units
    private const float BLAST_PUSH = 15f;             // units per second in its middle

    private static readonly Vector3 ABOVE_HEAD = new(0f, 1.5f, 0f);
    private static readonly Vector2 PUSH_RANGE = new(10f, 20f);    // units per second
    private static readonly Colour DAMAGE_COLOUR = new(0xF1, 0x6B, 0x00), HEAL_COLOUR = new(0x3B, 0xE0, 0x4A);

    private readonly List<Enemy> m_holdDamageList = [];    // who holds him
    private bool m_death;
    private SceneObject? m_deathByObj;
    private float m_invisibleTimer = -1f, m_immortalTimer = -1f;
    private PlayerHideSlots[] m_hideSlots = [];
    private SkillPart m_currHidePart = SkillPart.None;     // lost last: hand, then head, then foot

    private EntityStat Health => m_skelHanlder.m_health;

    public bool IsDeath() => m_death;
    public SceneObject? GetDeathByObj() => m_deathByObj;
    public bool IsDamaged() => Is(PlayerSkel.Trait.Hurt);
    public bool IsInvisible() => IsDamaged();
    public bool IsInvisibleTimer() => m_invisibleTimer > 0f || IsDamaged();
    public bool IsVisible() => !IsInvisibleTimer();

    /// <summary>A jump ends the clip of his reeling, but doesn't lead him back into the same arm.</summary>
    public bool IsReeling() => IsDamaged() || m_invisibleTimer > INVISIBLE_TIME - REEL_TIME;

    public bool IsImmortal() => m_immortalTimer > 0f;
    public bool IsHealthFull() => Health.IsReachMax();

    public void ResetMe()
    {
        m_immortalTimer = m_invisibleTimer = m_reviveTimer = -1f;
        m_death = false;
        Health.Init(0f, m_skelHanlder.GetDesc().m_health, m_skelHanlder.GetDesc().m_health);
        m_skelHanlder.Intro();
        ShowHold(false);
        m_holdDamageList.Clear();
        m_deathByObj = null;
        m_velocity = default;
    }

    /// <param name="dir">Where the blow pushes.</param>
    /// <param name="stick">It doesn't push.</param>
    /// <returns>True when he was hit.</returns>
    public bool TakeDamage(int nDamage, Vector3 dir, PlayerSkel.DamageType dType, bool stick, bool ignoreIfFollowingTarget)
    {
        if (m_death || nDamage <= 0 || IsPushing || Is(PlayerSkel.Trait.Safe)
            || (ignoreIfFollowingTarget && State == PlayerSkel.State.FollowingTarget)) return false;

        if (m_immortalTimer > 0f) nDamage = 0;
        Health.Minus(nDamage);
        if (nDamage > 0) ShowDamage(nDamage);

        bool lostPart = SetSkillPartToHide(GetHidePartFromHealth());
        if (lostPart && dType != PlayerSkel.DamageType.Hold) dType = PlayerSkel.DamageType.Big;
        React(dir, dType, lostPart);
        Push(nDamage, dir, dType, stick);
        if (m_death) FaceAgainst(dir);
        m_skelHanlder.ResetCombo();
        UpdateHud();
        bool held = dType == PlayerSkel.DamageType.Hold && !m_death;
        ShowHold(held);
        if (!held) m_holdDamageList.Clear();
        return true;
    }

    public void TakeTrapDamage(int damage)
    {
        ref CollisionInfo touched = ref m_controller.collisions;
        bool landed = touched.hitTrap && touched.GroundBox?.Object.Get<Trap>() is not null;    // a wall beside it pushes nobody back in
        bool leans = touched.hitTrap && !landed && (touched.left || touched.right) && m_invisibleTimer > 0f;    // still against the same one
        if (!leans && !IsPushing && !Is(PlayerSkel.Trait.Hurt | PlayerSkel.Trait.Safe) && State != PlayerSkel.State.FollowingTarget)
        {
            if (m_immortalTimer >= 0f || Level.I?.IsFinshed() == true) damage = 0;
            TakeDamage(damage, Vector3.UnitY, PlayerSkel.DamageType.Normal, false, true);
        }
        if (touched.hitTrap)
        {
            if (landed) m_velocity.Y = State == PlayerSkel.State.Revive ? 0f : m_maxJumpVelocity;
            else if (touched.left) m_impulseVel.X = PUSH_RANGE.Y;
            else if (touched.right) m_impulseVel.X = -PUSH_RANGE.Y;
            else if (touched.below) m_velocity.Y = State == PlayerSkel.State.Revive ? 0f : m_maxJumpVelocity;
        }
        m_isThrownBack = landed;
        touched.hitTrap = touched.hitThoughTrap = false;
        UpdateHud();
        if (!leans) m_invisibleTimer = TRAP_INVISIBLE_TIME;
    }

    public void AddHealth(float health)
    {
        Health.Add(health);
        if (SetSkillPartToHide(GetHidePartFromHealth()) && Level.I is { } level)
        {
            level.m_effectHandler.ShieldEXEffect(m_centerPos.Position, null);
            level.m_hud.EndNote();
        }
        UpdateHud();
        if (IsHealthFull()) SoundManager.PlaySoundEvent("event:/gameplay/Effect/FullLife");
        TextPopupHandler.I?.ShowText(Object.Position + ABOVE_HEAD, $"+{health}", HEAL_COLOUR);
    }

    public void Death()
    {
        if (m_death) return;
        m_death = true;
        m_skelHanlder.Dead();
    }

    /// <summary>Only the first one counts.</summary>
    public void SetDeathByObj(SceneObject? obj)
    {
        if (m_deathByObj is not null || !obj.Exists()) return;
        m_deathByObj = obj;
        MissionHandler.I.OnPlayerDeath(obj);
    }

    public void AddHoldAttackEnemy(Enemy e)
    {
        if (!m_holdDamageList.Contains(e)) m_holdDamageList.Add(e);
    }

    /// <summary>When the last one lets go he is free.</summary>
    public void RemoveHoldAttackEnemy(Enemy e)
    {
        if (m_holdDamageList.Remove(e) && m_holdDamageList.Count == 0) m_skelHanlder.EscapeHold(true);
    }

    /// <summary>He has broken free himself: a blast throws them off.</summary>
    private void OnEscapedHold()
    {
        m_holdDamageList.Clear();
        ShowHold(false);
        m_immortalTimer = ESCAPE_IMMORTAL;
        if (Level.I?.m_shootHandler.ExplosionAt(m_centerPos.Position, "PlayerEscapeEx") is not { } blast) return;
        blast.SetPlayerOwned(true);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/PlayerShoutPower");
    }

    /// <summary>A blast near him pushes him away.</summary>
    public void ExplosionAt(Vector3 pos)
    {
        float near = 1f - Math.Clamp(Vector3.Distance(Object.Position, pos) / BLAST_REACH, 0f, 1f);
        m_impulseVel = new Vector3((Object.Position.X >= pos.X ? 1f : -1f) * near * BLAST_PUSH, 0f, 0f);
    }

    public SkillPart GetHidePartFromHealth() => Health.GetPercentage() switch
    {
        <= 0f => SkillPart.Foot,
        <= 1f / 3f => SkillPart.Head,
        <= 2f / 3f => SkillPart.Hand,
        _ => SkillPart.None,
    };

    /// <returns>False when nothing has changed.</returns>
    public bool SetSkillPartToHide(SkillPart p)
    {
        if (p == m_currHidePart) return false;
        m_currHidePart = p;
        for (int i = (int)p + 1; i < m_hideSlots.Length; i++) m_hideSlots[i].ShowSlots();    // what stays lost is not thrown off again
        UpdateHideSkillPart();
        return true;
    }

    public SkillPart GetCurrSkillPartHidden() => m_currHidePart;
    public bool IsKillPartHidden(SkillPart p) => p != SkillPart.None && p <= m_currHidePart;

    public void UpdateHideSkillPart()
    {
        for (int i = 0; i <= (int)m_currHidePart && i < m_hideSlots.Length; i++) m_hideSlots[i].HideSlots();
    }

    public void ShowAllHideSkillPart()
    {
        foreach (PlayerHideSlots slots in m_hideSlots) slots.ShowSlots();
    }

    /// <summary>A picture of him on a page lacks what he lacks.</summary>
    public void ShowLosses(Puppet look)
    {
        for (int i = 0; i <= (int)m_currHidePart && i < m_hideSlots.Length; i++)
            foreach (string name in m_hideSlots[i].m_slotLists)
                if (look.FindSlot(name) is { } slot) slot.Hidden = true;
    }

    /// <summary>His skeleton shows something else.</summary>
    public void OnSkelChanged(PlayerSkel.State state)
    {
        ShowHold(state == PlayerSkel.State.DamageHold);
        m_powerMeter?.SetActive(PlayerSkel.Has(state, PlayerSkel.Trait.Charge));
        ShowPower();
        m_effHandler.OnStateChanged(state, m_centerPos);
        UpdateHideSkillPart();
    }

    /// <summary>What is lost stays lost, whatever a clip shows.</summary>
    private void UpdateComplete(Puppet puppet) => UpdateHideSkillPart();

    private void ShowDamage(int nDamage)
    {
        if (TextPopupHandler.I is { } texts) texts.ShowText(Object.Position + ABOVE_HEAD, texts.Loss(nDamage), DAMAGE_COLOUR);
        Level.I?.m_hud.OnHurt();
        m_effHandler.DamageEffect(default, m_centerPos);
        m_skelHanlder.m_skel.Flash();
        CameraFollow.I?.Shake(GameCfg.SHAKE_NORNAL_DAMAGE);
        if (!m_controller.collisions.hitTrap) SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerHurt");    // else his skeleton does
    }

    private void React(Vector3 dir, PlayerSkel.DamageType dType, bool lostPart)
    {
        if (Health.IsReachMin())
        {
            Death();
            return;
        }
        if (m_controller.collisions.hitTrap) m_skelHanlder.TakeTrapDamage();
        else m_skelHanlder.TakeDamage(dType);
        if (lostPart)
        {
            FaceAgainst(dir);
            m_skelHanlder.m_skel.StandStill();
            SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerPartLost");
            if (m_currHidePart == SkillPart.Head) Level.I?.m_hud.Note("LOST_HEAD");
            else if (!m_skelHanlder.CanAttackRange()) Level.I?.m_hud.Note("LOST_HAND");
        }
        m_invisibleTimer = INVISIBLE_TIME;
    }

    private void Push(int nDamage, Vector3 dir, PlayerSkel.DamageType dType, bool stick)
    {
        m_impulseVel.X = 0f;
        float force = Math.Clamp(nDamage / FULL_PUSH_DAMAGE, 0f, 1f);
        if (stick || dType == PlayerSkel.DamageType.Hold) force = 0f;
        else if (dType == PlayerSkel.DamageType.Big) force = 2f;
        if (dir.X != 0f && force > 0f) m_impulseVel.X = (PUSH_RANGE.X + force * (PUSH_RANGE.Y - PUSH_RANGE.X)) * MathF.Sign(dir.X);
    }

    private void FaceAgainst(Vector3 dir) => ChangeDir(dir.X > 0f ? Entity.FaceDir.Left : Entity.FaceDir.Right);

    private void TickHold()
    {
        if (!m_skelHanlder.IsDamageHoldState() || m_skelHanlder.GetStateTimer() <= HOLD_TICK) return;
        for (int i = 0; i < m_holdDamageList.Count; i++)
        {
            Enemy holder = m_holdDamageList[i];
            if (holder.HoldAttackDamage <= 0) continue;
            bool hurt = TakeDamage(holder.HoldAttackDamage, default, PlayerSkel.DamageType.Hold, false, true);
            if (m_death) SetDeathByObj(holder.Object);
            if (hurt) break;
        }
        m_skelHanlder.ResetStateTimer();
    }

    private void ShowHold(bool held)
    {
        if (!m_attackTapObj.Exists()) return;
        m_attackTapObj.SetActive(held);
        if (held) SoundManager.PlaySoundLoop("event:/gameplay/Enemy/DogeHoldLoop");
        else SoundManager.StopSoundLoop("event:/gameplay/Enemy/DogeHoldLoop");
    }
}
