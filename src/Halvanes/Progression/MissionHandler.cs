namespace Halvanes;

/// <summary>Counts what the player does towards his three missions. Each hook answers whether one has come nearer.</summary>
public partial class MissionHandler
{
    private static readonly PerWorld<MissionHandler> s_i = new(() => new MissionHandler());
    private static readonly PerWorld<bool> s_haveMissionComplete = new();

    /// <summary>Whether an event counts for a mission. What it needs to know comes along, so that no event makes garbage.</summary>
    private delegate bool Counts<T>(MissionDesc mission, T what);

    public static MissionHandler I => s_i.Value;

    /// <summary>A finished mission waits to be shown.</summary>
    public static bool HAVE_MISSION_COMPLETE { get => s_haveMissionComplete.Value; set => s_haveMissionComplete.Value = value; }

    public MissionSaveData GetMissionData() => UserStorageHandler.Instance.GetMissionData();

    public MissionDesc? GetMissionDescByIndex(int index) =>
        GetMissionData().m_desc is { } all && index >= 0 && index < all.Length ? all[index] : null;

    /// <summary>What must be done in one run begins anew.</summary>
    public void OnGameStart()
    {
        foreach (MissionDesc mission in GetMissionData().m_desc)
            if (mission is { IsFinished: false, ONE_GAME: true }) mission.CurrentValue = 0f;
    }

    /// <summary>The run was left: what was begun in it is lost.</summary>
    public void OnMissionReset()
    {
        OnGameStart();
        UserStorageHandler.Instance.Save();
    }

    public bool OnGameEnd() => Count(1, 0, static (mission, _) => mission.TYPE == Mission.TYPE.PLAY_X_GAMES);

    public bool OnCollectCoins(int coins, bool secret) => Count(coins, secret, static (mission, secret) =>
        mission.TYPE == Mission.TYPE.COLLECT_X_COINS || (secret && mission.TYPE == Mission.TYPE.COLLECT_X_COINS_SECRET_AREA));

    public bool OnRevive(int times) => Count(times, 0, static (mission, _) => mission.TYPE == Mission.TYPE.REVIVE_X_TIMES);
    public bool OnSpendCoins(int coins) => Count(coins, 0, static (mission, _) => mission.TYPE == Mission.TYPE.SPEND_X_COINS);
    public bool OnChangeHat(int times) => Count(times, 0, static (mission, _) => mission.TYPE == Mission.TYPE.CHANGE_HAT);
    public bool OnChangeCharacter(int times) => Count(times, 0, static (mission, _) => mission.TYPE == Mission.TYPE.CHANGE_CHARACTER);
    public bool OnWinSecretArea(int times) => Count(times, 0, static (mission, _) => mission.TYPE == Mission.TYPE.WIN_SECRET_AREA_X_TIMES);
    public bool OnDestroyBox(int boxes) => Count(boxes, 0, static (mission, _) => mission.TYPE == Mission.TYPE.DESTROY_X_BOXES);
    public bool OnGetCoinWithSpin(int coins) => Count(coins, 0, static (mission, _) => mission.TYPE == Mission.TYPE.GET_X_COINS_WITH_SPIN_WHEEL);
    public bool OnAskFriend() => Count(1, 0, static (mission, _) => mission.TYPE == Mission.TYPE.ASK_X_FRIENDS);
    public bool OnUpgradeWeapon(int times) => Count(times, 0, static (mission, _) => mission.TYPE == Mission.TYPE.UPGRADE_ANY_WEAPON);
    public bool OnUpgradeSupport(int times) => Count(times, 0, static (mission, _) => mission.TYPE == Mission.TYPE.UPGRADE_ANY_SUPPORT);

    public bool OnKillEnemy(Enemy? enemy, int times)
    {
        if (enemy is null || enemy.m_deathBy.DontKnow || enemy.m_deathBy.Trap) return false;
        return Count(times, enemy, static (mission, enemy) =>
        {
            DeathBy cause = enemy.m_deathBy;
            bool kind = mission.ID_ENEMY == enemy.Desc.m_enemyType;
            bool weapon = cause.Weapon != WeaponType.Invalid, combo = cause.Combo != ComboEnum.INVALID;
            return mission.TYPE switch
            {
                Mission.TYPE.KILL_X_ENEMIES => true,
                Mission.TYPE.KILL_ENEMY_X_X_TIMES => kind,
                Mission.TYPE.KILL_X_ENEMIES_WITH_MINER_HELPER => cause.MinerHelper,
                Mission.TYPE.USE_ALL_WEAPONS_KILL_X_ENEMIES => weapon,
                Mission.TYPE.USE_ALL_WEAPONS_KILL_ENEMY_X_X_TIMES => weapon && kind,
                Mission.TYPE.USE_WEAPON_X_KILL_X_ENEMIES => weapon && mission.ID_WEAPON == cause.Weapon,
                Mission.TYPE.USE_WEAPON_X_KILL_ENEMY_X_X_TIMES => weapon && mission.ID_WEAPON == cause.Weapon && kind,
                Mission.TYPE.USE_COMBO_X_KILL_X_ENEMIES => combo && mission.ID_COMBO == cause.Combo,
                Mission.TYPE.USE_COMBO_X_KILL_ENEMY_X_X_TIMES => combo && mission.ID_COMBO == cause.Combo && kind,
                _ => false,
            };
        });
    }

    public bool OnPlayerDeath(SceneObject? deathBy)
    {
        EnemyType killer = deathBy?.Get<Enemy>()?.Desc.m_enemyType ?? deathBy?.Get<Bullet>()?.m_enemyType
            ?? deathBy?.Get<DamageExplosion>()?.m_enemyType ?? EnemyType.Invalid;
        return Count(1, killer, static (mission, killer) => mission.TYPE == Mission.TYPE.DEATH_BY_ENEMY_X_X_TIMES && mission.ID_ENEMY == killer);
    }

    public bool OnCollectPickup(Pickup.TYPE pType)
    {
        SupportType support = pType switch
        {
            Pickup.TYPE.Live => SupportType.Live,
            Pickup.TYPE.StopTimer => SupportType.Timer,
            Pickup.TYPE.Shield => SupportType.Shield,
            Pickup.TYPE.MinerHelper => SupportType.Miner,
            _ => SupportType.Invalid,
        };
        return support != SupportType.Invalid && Count(1, support, static (mission, support) => mission.TYPE == Mission.TYPE.COLLECT_X_HELPER
            || (mission.TYPE == Mission.TYPE.COLLECT_HELPER_X_X_TIMES && mission.ID_HELPER == support));
    }

    public bool OnWinBoss(BossEntity boss, bool revived) => Count(1, (boss.GetBossType(), revived), static (mission, win) =>
        mission.ID_BOSS == win.Item1 && (mission.TYPE == Mission.TYPE.WIN_BOSS_X_X_TIMES || (mission.TYPE == Mission.TYPE.WIN_BOSS_X_WITHOUT_REVIVE && !win.revived)));

    public bool OnUpgradeCombo(ComboEnum combo, int times)
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        bool all = true;
        for (int i = 0; i < (int)ComboEnum.COUNT; i++) all &= store.IsComboUnlock(i);
        bool changed = Count(times, (combo, store.IsComboMax((int)combo), store.IsComboUnlock((int)combo), all), static (mission, upgrade) => mission.TYPE switch
        {
            Mission.TYPE.UPGRADE_ANY_COMBO => true,
            Mission.TYPE.UPGRADE_ANY_COMBO_TO_MAX => upgrade.Item2,
            Mission.TYPE.UNLOCK_ALL_COMBO => upgrade.all,
            Mission.TYPE.UNLOCK_COMBO_X => upgrade.Item3 && mission.ID_COMBO == upgrade.combo,
            _ => false,
        });
        return ReachLevel(store.GetCharacterLevel(store.GetPlayerData().m_currCharacter) + 1) | changed;
    }

    private bool ReachLevel(int level)
    {
        bool changed = false;
        foreach (MissionDesc mission in GetMissionData().m_desc)
        {
            if (mission.IsFinished || mission.TYPE != Mission.TYPE.PLAYER_REACH_LEVEL_X || level < mission.VALUE) continue;
            changed |= mission.CurrentValue != level;
            mission.CurrentValue = level;
            mission.CheckFinished();
        }
        return changed;
    }

    private bool Count<T>(int amount, T what, Counts<T> counts)
    {
        bool changed = false;
        foreach (MissionDesc mission in GetMissionData().m_desc)
        {
            if (mission.IsFinished || !mission.IsValid() || mission.IsNoMission() || !counts(mission, what)) continue;
            mission.CurrentValue += amount;
            mission.CheckFinished();
            changed = true;
        }
        return changed;
    }
}
