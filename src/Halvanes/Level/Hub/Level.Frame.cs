namespace Halvanes;

/// <summary>What happens in a step, in order.</summary>
public partial class Level
{
    public const float DAILY_TIME = 60f;                          // seconds of a gift run

    private const float FAR_FROM_OUTRO = 25f, AT_OUTRO = 1.5f;    // units, squared
    private const float HUD_TIME = 1f;                            // seconds until the HUD may show
    private const float MISSIONS_TIME = 3f;                       // seconds until it says what there is to do
    private const float ACTIVE_MARGIN = 10f;                      // units around the picture in which enemies live
    private const float MET_MARGIN = -5f;                         // units inside it at which somebody is explained: all of him is seen
    private const float JUST_NOW = 1f;                            // seconds
    private const float TRAP_BEHIND = 3f, TRAP_AHEAD = 9f;        // units from the hero in which it wants his attention
    private const float DEEP = 30f;                               // units below the hero's floor: nobody comes back from there

    private float m_timer;
    private bool m_missionsShown;
    private bool m_isFight;                                       // with a closed gate in the picture, until it opens
    private bool m_isRiding;                                      // on a floor that travels, or in a jump from it
    private float m_lastNeeded;                                   // when somebody fell for whom a gate has waited
    private bool m_oldPausedStatus, m_inRevive, m_freeReviveActivated;
    private bool m_airHit;                                        // a dive has hit somebody in this step

    protected override void OnFrame()
    {
        if (Info.IsDailyReward) m_dailyRewardCanvas?.Enable(m_hud.IsEnabled());
        NoticePause();
        if (m_paused || LevelClock.Delta <= 0f) return;    // the first step after a pause has no length: nobody would find his ground
        EnemyClock.Scale = m_player.IsSkillActived(PlayerManager.Skill.StopTimer) ? GameDef.STOP_TIME_SCALE : 1f;
        ProgressBullets();
        ProgressExplosions();
        ProgressAttackBox();
        ProgressCollisionItem();
        ProgressAttackTrap();
        if (m_finished)
        {
            if (m_player.IsDeath())
            {
                CountTheDead();
                UserStorageHandler.Instance.ForgetVictory();
            }
            ReviveInTutorial();
            return;
        }
        if (m_player.IsDeath())
        {
            Lose();
            return;
        }
        EndIntro();
        LetSound();
        if (m_outro && ReachOutro()) return;
        if (!m_intro) m_timer += Delta;
        if (Info.IsDailyReward && m_timer > DAILY_TIME)
        {
            Lose();
            return;
        }
        if (m_inRevive && !m_player.m_skelHanlder.IsState(PlayerSkel.State.Revive)) m_inRevive = false;
        ShowHudWithoutTutorial();
        if (IsLevelComplete())
        {
            if (!m_outro && !m_isMeetBoss && IsJustWon) TimerHandler.Instance.DoSlowMotion();
            Outro();
        }
        if (m_outro) FollowHero();    // he may still look around: the road stays whole, and guards of secrets fight
        else if (!m_intro) WalkMarkers();
        ProgressActiveTraps();
        m_airHit = false;
        ProgressEnemies();
        if (!m_outro)
        {
            SearchEnemies();
            ProgressBoss();
        }
        if (m_airHit) BounceOffHit();
    }

    public void Pause()
    {
        if (m_paused) return;
        m_player.GetInput()?.ResetAllButtons();
        m_paused = true;
        UIHandler.I?.GotoMenu(typeof(UIPausePage));
    }

    public void Resume()
    {
        if (!m_paused) return;
        m_paused = false;
        EnableHudPage(false);    // comes back by itself, with all buttons up
    }

    /// <summary>Nothing is held and nothing goes on: something covers the game.</summary>
    public void ClearPlayer()
    {
        m_player.GetInput()?.ResetAllButtons();
        m_player.m_skelHanlder.ClearState();
    }

    public void ActiveSkill(PlayerManager.Skill s)
    {
        m_player.ActiveSkill(s);
        UpdateHud(false);
    }

    public void OnSkillDeactived(PlayerManager.Skill s) => UpdateHud(false);

    public void ActiveWeapon(PlayerManager.Weapon w, bool reset)
    {
        m_player.ActiveWeapon(w, reset);
        UpdateHud(false);
    }

    public void OnWeaponDeactived(PlayerManager.Weapon w) => UpdateHud(false);

    /// <summary>Machines near the hero, and the drums of a fight behind a closed gate.</summary>
    private void LetSound()
    {
        m_hums.Step(Delta);
        m_isFight = CameraFollow.I is { } camera && (m_LevelPlatform.m_waveHandlerList.Count > 0 || (IsAtClosedGate(camera) && (m_isFight || m_search.Sees(camera))));
        MusicManager.Instance.SetMusicParameter(MusicManager.FIGHT, m_isFight ? 1f : 0f);
    }

    private void NoticePause()
    {
        if (m_paused == m_oldPausedStatus) return;
        m_oldPausedStatus = m_paused;
        LevelClock.Stopped = m_paused;
        SoundManager.SetPauseSoundLoop(m_paused);
        if (m_paused)
        {
            m_player.OnFreeze();
            return;
        }
        m_player.OnUnFreeze();
        KVOAdsHandler.Instance.HideBanner();
    }

    private void EndIntro()
    {
        if (!m_intro || !m_player.Object.IsActive || !m_player.IsOnGround()) return;
        m_intro = false;
        m_gateServer.Out();
        if (Info.IsTUT) ShowBanner("MENU_TUTORIAL");
    }

    /// <returns>True when the run has ended there.</returns>
    private bool ReachOutro()
    {
        if (m_LevelPlatform.m_outroMarker is not { } marker) return false;
        Vector3 way = marker.Object.Position - m_player.Object.Position;
        float distance = way.X * way.X + way.Y * way.Y;
        if (distance > FAR_FROM_OUTRO) m_indicator?.AddIndicator(m_player.m_centerPos, marker.Object);
        else m_indicator?.ResetMe();
        if (distance >= AT_OUTRO || !m_gateServer.IsOpened()) return false;
        m_gateServer.PlayEffectMoveUp(m_gateServer.Object.Position);
        Finished(false);
        return true;
    }

    /// <summary>A lesson about a button needs that button: the HUD stays.</summary>
    private void ShowHudWithoutTutorial()
    {
        if (m_timer < HUD_TIME || !m_isEnableHud || m_intro) return;
        TutorialManager tutorial = TutorialManager.Instance;
        bool show = !tutorial.IsShowing() || tutorial.IsShowingButtonTUT();
        if (m_hud.IsEnabled() != show) EnableHudPage(show);
        if (!show || m_timer < MISSIONS_TIME || m_missionsShown || !(m_outro || IsCalm())) return;
        m_missionsShown = true;
        if (Info.IsNormalLevel && !UserStorageHandler.Instance.IsBeginner()) UIHandler.I?.Enable(typeof(MissionNotifi), true);
    }

    private bool IsJustWon => m_timer - m_lastNeeded < JUST_NOW;

    /// <summary>With the last fight that must be won, or where the last stretch begins.</summary>
    private bool IsLevelComplete()
    {
        RootPlatform[] segments = m_LevelPlatform.m_rootPlatforms;
        if (segments.Length != m_highestPlatform + 1 || !(IsJustWon || m_currentPlatform == m_highestPlatform)) return false;
        for (int i = m_lowestPlatform; i < segments.Length; i++)
            if (!segments[i].IsFinished()) return false;
        return true;
    }

    /// <summary>From the end to the start: an enemy may leave the list, and take others with it, in its own step.</summary>
    private void ProgressEnemies()
    {
        for (int i = m_activeList.Count - 1; i >= 0; i--)
        {
            if (i >= m_activeList.Count) continue;
            Enemy enemy = m_activeList[i];
            if (IsTakingPart(enemy)) ProgressEnemy(enemy);
            else RestEnemy(enemy);
            CountIfDead(enemy);
        }
    }

    /// <summary>Presses go on while the hero lies there. Whom they get would keep the gate closed after a revive.</summary>
    private void CountTheDead()
    {
        for (int i = m_activeList.Count - 1; i >= 0; i--)
            if (i < m_activeList.Count) CountIfDead(m_activeList[i]);
    }

    private void CountIfDead(Enemy enemy)
    {
        if (!enemy.Exists() || !enemy.IsDeath()) return;
        if (enemy.m_deathBy.DontKnow) enemy.m_deathBy.DeathByCombo(m_player.m_skelHanlder.GetCurrCombo());
        OnEnemyDeath(enemy, false);
    }

    private static bool IsTakingPart(Enemy enemy) =>
        enemy.m_isCrossPlatform || CameraFollow.I?.IsInActiveArea(enemy.Object.Position, ACTIVE_MARGIN) != false;

    private void ProgressEnemy(Enemy enemy)
    {
        if (CameraFollow.I?.IsOutSideScreen(enemy.Object.Position, 0f) == true) enemy.m_skelHanlder.DisableSound();
        else enemy.m_skelHanlder.EnableSound();
        if (!enemy.m_skelHanlder.m_skel.StandsStill) enemy.OnUpdate();
        if (!enemy.Exists()) return;
        if (enemy.Object.Position.Y < m_LevelPlatform.LowestGround - DEEP) enemy.DieByTrap();
        if (!enemy.Object.IsActive) return;    // still hidden: nothing to hit
        Introduce(enemy);
        if (m_player.m_helper is { } drone && drone.Exists() && drone.Object.IsActive && !drone.IsAttacking() && drone.ShouldAttackEnemy(enemy)) drone.SetEnemyTarget(enemy);
        ProgressEnemyHits(enemy);
    }

    /// <summary>Some kinds must be explained, once, as soon as they are well in view.</summary>
    private void Introduce(Enemy enemy)
    {
        if (!Info.IsNormalLevel || !m_hud.IsEnabled() || !enemy.UpdateTUTShown()) return;
        if (CameraFollow.I?.IsOutSideScreen(enemy.Object.Position, MET_MARGIN) != false) return;
        if (TutorialManager.Instance.IsShowing()) return;
        UITutorialHandler.Instance.ShowDialog(theLocalizer.GetText(enemy.Desc.TUT_NAME), UITutorialHandler.SHOW.AUTO, enemy.Object);
        enemy.SetTUTShown();
    }

    private void RestEnemy(Enemy enemy)
    {
        enemy.m_skelHanlder.DisableSound();
        enemy.StepOffBelt();
        if (m_player.m_helper is { } drone && drone.Exists() && drone.IsAttackingEnemy(enemy)) drone.SetEnemyTarget(null);
    }

    /// <summary>Nobody is in the way, and no gate ahead in the picture is still closed.</summary>
    public bool IsWayFree() => CameraFollow.I is not { } camera || !(m_search.Sees(camera) || IsAtClosedGate(camera));

    /// <summary>No trap is near, and the hero stands on nothing that travels.</summary>
    private bool IsRoadCalm()
    {
        CollisionInfo touched = m_player.GetController().collisions;
        if (touched.below) m_isRiding = touched.GroundBox.Exists() && touched.GroundBox.Object.Get<PlatformController>() is not null;
        if (m_isRiding) return false;
        float x = m_player.Object.Position.X;
        for (int i = m_lowestPlatform; i <= m_highestPlatform; i++)
        {
            foreach (Trap trap in m_LevelPlatform.m_rootPlatforms[i].m_traps)
            {
                if (!trap.Exists() || !trap.Object.IsActive) continue;
                Bounds place = trap.m_boxHelper.GetBounds();
                if (place.Max.X > x - TRAP_BEHIND && place.Min.X < x + TRAP_AHEAD) return false;
            }
        }
        return true;
    }

    /// <summary>However high he stands over it.</summary>
    private bool IsAtClosedGate(CameraFollow camera) =>
        !m_outro && m_LevelPlatform.m_endMarker is { m_marker: { } gate } && !camera.IsFullyOutside(gate.Object.Position);

    private void BounceOffHit()
    {
        Vector3 vel = m_player.Vel;
        m_player.Vel = new Vector3(-vel.X, 3f * m_player.m_maxJumpHeight, vel.Z);
        m_player.m_skelHanlder.Jump(1);
    }
}
