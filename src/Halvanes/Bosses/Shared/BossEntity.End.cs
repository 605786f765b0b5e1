namespace Halvanes;

/// <summary>How he falls, what he says and leaves, and how he goes.</summary>
public partial class BossEntity
{
    private const int COINS = 200, COINS_A_DROP = 3;    // of the shower at his end
    private const float DROP_TIME = 0.2f, SHOWER_TIME = 4f;    // seconds
    private const float ABOVE_PICTURE = 5f;    // units; where his reward comes from
    private const float BED = 5f;              // units to both sides of whoever lies there: no gate opens in them
    private const float WALL_GAP = 1.5f;       // units from the arena's end that his chest keeps: the hero gets no nearer
    private const float BESIDE = 1.9f;         // units from his drawing to the hero who hears him out

    private TutorialHandler? m_winTuthandler;    // his last word
    private float m_timeCountFinish;

    /// <summary>As players call him: "WARDEN".</summary>
    public string Title => theLocalizer.GetText($"KEEPER_{(int)GetBossType()}");

    public virtual void OnDead()
    {
        if (!FallsQuietly && m_bossDeadEffect.Exists()) StartRoutine(m_bossDeadEffect.ShowDeadEffect());
        m_damageTimer = 0f;
        m_skelHanlder.m_skel.ResetColor();
        m_velocity = Vector2.Zero;
        m_fallX = Object.Position.X;
        if (Level.I is { } level)
        {
            level.OnBossDeath(this, !FallsQuietly);
            level.SetWinBoss(true);
            level.EnableHud(false);
            level.SetBattleWithBoss(false);
        }
        if (!FallsQuietly) StartRoutine(InitCoin());
        TutorialManager.Instance.m_isFinish = false;
        BeginDeath();
    }

    /// <summary>It rains coins.</summary>
    public IEnumerator<Wait> InitCoin()
    {
        yield return Wait.Frame;
        float time = 0f;
        for (int budget = COINS; budget > 0 && time < SHOWER_TIME; budget -= COINS_A_DROP)
        {
            time += DROP_TIME;
            SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupCoin");
            Level.I?.AddPickupCoins(COINS_A_DROP, Object.Position + COIN_HEIGHT);
            yield return Wait.Seconds(DROP_TIME);
        }
    }

    /// <summary>Who stays has come to himself: that is a talk, not a call.</summary>
    public void ShowWinBossTut()
    {
        if (!m_isMidBoss && m_winBossTutScene is null && m_winBossTut is { m_listSpeeches.Count: > 0 })
        {
            m_speakersSide = FindSpeakersSide();
            TutorialManager.Instance.ShowConversation(m_winBossTut, m_speakersSide);
        }
        else Say(m_winBossTut, m_winBossTutScene);
    }

    /// <summary>He stays where he fell, and his coin comes down.</summary>
    public virtual void FinishWinBossTut()
    {
        Finish();
        if (m_isMidBoss || Level.I is not { } level || level.m_pickupPools.Get("PCoinBoss") is not { } coin) return;
        coin.SetActive(true);
        coin.Get<CoinBoss>()!.Show(new Vector3(Object.Position.X, TopOfPicture, 0f), m_coinBossSpr, level.m_LevelPlatform.m_mapIndex);
    }

    /// <summary>He is gone, and has lost something.</summary>
    public virtual void FinishWinMidBossTut()
    {
        Finish();
        if (Level.I is not { } level || level.m_pickupPools.Get("PCoffer") is not { } chest) return;
        float aside = World.Dice.Float(1f, 3f) * (World.Dice.Int(0, 2) == 0 ? -1f : 1f);
        Vector3 hero = level.m_player.m_centerPos.Position;
        Vector2 from = new(hero.X, hero.Y), way = new(MathF.Sign(aside), 0f);
        if (World.Physics.Ray(from, way, MathF.Abs(aside) + WALL_GAP, m_controller.m_collisionMask, out _, m_controller.m_collider)) aside = -aside;
        chest.SetActive(true);
        chest.Get<Coffer>()!.Show(new Vector3(hero.X + aside, TopOfPicture, 0f), level.m_LevelPlatform.m_mapIndex);
    }

    /// <summary>Beaten, he has his last word, then he goes or stays.</summary>
    protected virtual void ProgressWin(TutorialManager tutorial)
    {
        if (!tutorial.m_isFinish)
        {
            if (!Hero.IsDeath()) HearOut(Hero, tutorial.m_isShow);
            return;
        }
        Hero.m_skelHanlder.IsReady = !Hero.IsDeath();
        if (!m_isMidBoss)
        {
            FinishWinBossTut();
            return;
        }
        Leave();
        m_timeCountFinish += LeavePace * Delta;
        if (m_timeCountFinish < m_timeFinish) return;
        m_timeCountFinish = 0f;
        FinishWinMidBossTut();
    }

    /// <summary>The hero stands beside him, not in him, and looks at him. Until he speaks one may run about: it rains coins.</summary>
    private void HearOut(Player hero, bool speaks)
    {
        const float NEARLY = 0.01f;    // units
        PlayerSkel look = hero.m_skelHanlder;
        if (!speaks && look.IsReady && !look.IsState(PlayerSkel.State.Idle)) return;
        look.IsReady = false;
        if (!hero.IsRealOnGround()) return;
        float x = m_fallX ?? Object.Position.X, left = x - Room.Left - BESIDE, right = x + Room.Right + BESIDE;
        float place = hero.Object.Position.X, goal = place < x ? left : right, step = hero.m_moveSpeed * Delta;
        if (!IsInArena(goal)) goal = left + right - goal;
        bool stands = m_speakersSide != 0f ? MathF.Abs(goal - place) < NEARLY : place < left + NEARLY || place > right - NEARLY;    // to a talk he comes back
        hero.ChangeDir((stands ? x : goal) > place ? Entity.FaceDir.Right : Entity.FaceDir.Left);
        look.SetAnimation(stands ? PlayerSkel.State.Idle : PlayerSkel.State.Run, true);
        look.IsReady = stands && !speaks;
        if (!stands) hero.Object.Position += new Vector3(Math.Clamp(goal - place, -step, step), 0f, 0f);
    }

    /// <summary>It opens beside whoever lies there, and takes nobody who only stands there.</summary>
    private void ClearWayHome(Level level)
    {
        if (level.m_LevelPlatform.m_outroMarker?.Object is not { } gate) return;
        float hero = Hero.Object.Position.X, x = m_isMidBoss ? hero : Object.Position.X, side = hero < x ? 1f : -1f;
        if (MathF.Abs(gate.Position.X - x) >= BED && MathF.Abs(gate.Position.X - hero) >= GATE) return;
        if (!IsInArena(x + side * BED)) side = -side;
        float place = x + side * BED;
        gate.Position = gate.Position with { X = MathF.Abs(place - hero) < GATE ? hero + side * GATE : place };
    }

    private static bool IsInArena(float x) =>
        !(x < CameraFollow.I?.GetBeginMarker()?.Position.X + WALL_GAP || x > CameraFollow.I?.GetEndMarker()?.Position.X - WALL_GAP);

    protected void Finish()
    {
        m_speakersSide = 0f;
        m_isFinishDeathAnim = true;
        TutorialManager.Instance.m_isFinish = false;
        CameraFollow.I?.SetTargetOffset(default);
        if (Level.I is not { } level) return;
        level.SetWinBoss(false);
        ClearWayHome(level);
    }

    private float TopOfPicture => (CameraFollow.I?.m_topMarker.GetPos().Y ?? Object.Position.Y) + ABOVE_PICTURE;

    private void SetTutWinBoss()
    {
        m_winTuthandler = Object.Get<TutorialHandler>();
        if (m_winTuthandler is TutorialButtonHandler lesson) TutorialManager.Instance.ShowTutBtnPress(lesson.m_tutPressButton);
        if (m_winTuthandler is not TutorialSpeechHandler words) return;
        m_winBossTutScene = TutorialManager.GetTUTScene(words.m_tutorialName);
        m_winBossTut = words.GetTutorial();
    }
}
