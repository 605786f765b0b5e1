namespace Halvanes;

/// <summary>Who falls, and what that counts for.</summary>
public partial class Level
{
    private const int DEBUG_DAMAGE = 1000;

    /// <summary>The keeper who has fallen in this run.</summary>
    public BossEntity? Beaten { get; private set; }

    public void OnEnemyDeath(Enemy e, bool byBullet)
    {
        m_player.RemoveHoldAttackEnemy(e);
        m_player.RemoveEnemyTrace(e);
        if (!m_activeList.Remove(e)) return;    // it was booked before
        m_stats.AddEnemiesKilled(1);
        if (!e.IsDontNeedToKill()) m_lastNeeded = m_timer;
        Vector3 place = e.Object.Position;
        if (Info.IsNormalLevel && MissionHandler.I.OnKillEnemy(e, 1)) m_effectHandler.MissionCountEffect(place);
        m_LevelPlatform.OnEnemyDeath(e);
        if (e.m_originPlatform < m_LevelPlatform.m_rootPlatforms.Length) m_LevelPlatform.m_rootPlatforms[e.m_originPlatform].m_enemys.Remove(e);
        HandleSecretReward(place);

        int coins = 0;
        if (Info.IsDailyReward) coins = World.Dice.Int(20, 50);
        else if (World.Dice.Float(0f, 1f) <= CharacterResource.CurrHat.GetCoinChance(GameCfg.EMENY_SPAWN_COINS_CHANCE) && e.ShouldRewardCoin()) coins = World.Dice.Int(1, 4);
        AddPickupCoins(coins, place, false);

        if (!byBullet && !e.IsEnemyFly()) return;    // it stays for its last clip
        m_effectHandler.EnemyDeathEffect(place);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/DeadByWeapon");
        OnEnemyDestroy(e);
        if (!byBullet || e.AlwaysPays) AddPickupCoins(World.Dice.Int(1, 4), place, false);
    }

    public void OnEnemyDestroy(Enemy e)
    {
        e.Object.SetActive(false);
        World.Destroy(e.Object);
    }

    public void ShowBossBar(BossEntity boss)
    {
        if (m_bossHealthUI is not { } bar) return;
        bar.Boss = boss;
        bar.Enable(true);
    }

    public void OnKilledByBoss() => m_deathByBoss = true;

    public void OnBossDeath(BossEntity boss, bool slow)
    {
        KillAllEnemy(boss);
        m_shootHandler.DropShotsAtHero();
        m_bossHealthUI?.Enable(false);
        MusicManager.Instance.StopMusic();
        m_isEnableHud = false;
        Beaten = boss;
        if (Info.IsNormalLevel && !boss.m_isMidBoss)
        {
            MissionHandler.I.OnWinBoss(boss, m_deathByBoss);
            SaveVictory();
        }
        if (slow) TimerHandler.Instance.DoSlowMotion();
    }

    /// <summary>His guests go.</summary>
    public void KillAllEnemy(BossEntity boss) => m_LevelPlatform.m_rootPlatforms[boss.m_platformIndex].KillAllEnemiesByOwned(boss.Object);

    /// <summary>A broken box does not come back with its segment.</summary>
    public void OnBoxBreak(Pickup b)
    {
        if (b.m_originPlatform < m_LevelPlatform.m_rootPlatforms.Length) m_LevelPlatform.m_rootPlatforms[b.m_originPlatform].RemovePickup(b);
    }

    public void OnBoxDestroyed(Box box)
    {
        m_activeListBox.Remove(box);
        OnBoxBreak(box.GetPickup());
        if (Info.IsNormalLevel && MissionHandler.I.OnDestroyBox(1)) m_effectHandler.MissionCountEffect(box.Object.Position);
    }

    /// <summary>Whoever tries out a level gets on. A keeper who falls before his fight would never end his entrance.</summary>
    public void DebugKillAllEnemyActive()
    {
        for (int i = m_activeList.Count - 1; i >= 0; i--) m_activeList[i].TakeDamage(DEBUG_DAMAGE, Vector3.UnitY, false, false);
        if (Boss is { Phase: BossPhase.Fights } boss) boss.TakeDamage(DEBUG_DAMAGE);
    }
}
