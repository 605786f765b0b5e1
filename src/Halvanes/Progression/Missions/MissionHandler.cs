using System.Linq;

namespace Halvanes;

/// <summary>Counts what the player does towards his three missions. Each hook answers whether one has come nearer.</summary>
public partial class MissionHandler
{
    private static readonly PerWorld<MissionHandler> s_i = new(() => new MissionHandler());
    private static readonly PerWorld<bool> s_haveMissionComplete = new();

    public static MissionHandler I => s_i.Value;

    /// <summary>A finished mission waits to be shown. Beginners are left alone: it waits for their second win. After the last row of stars nothing waits any more.</summary>
    public static bool HAVE_MISSION_COMPLETE
    {
        get => s_haveMissionComplete.Value && !UserStorageHandler.Instance.IsBeginner() && MissionManager.I?.IsReachMaxLevel() != true;
        set => s_haveMissionComplete.Value = value;
    }

    public MissionSaveData GetMissionData() => UserStorageHandler.Instance.GetMissionData();

    public MissionDesc? GetMissionDescByIndex(int index) =>
        GetMissionData().m_desc is { } all && index >= 0 && index < all.Length ? all[index] : null;

    /// <summary>What there is to do, in the order of the slots.</summary>
    public List<MissionDesc> GetOpenMissions() => [.. GetMissionData().m_desc.Where(static mission => mission.IsValid() && !mission.IsFinished && !mission.IsNoMission())];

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

    public bool OnGameEnd() => Count(new Deed(Deed.Kind.EndGame, 1));
    public bool OnCollectCoins(int coins, bool secret) => Count(new Deed(Deed.Kind.CollectCoins, coins) { InSecretArea = secret });
    public bool OnRevive(int times) => Count(new Deed(Deed.Kind.Revive, times));
    public bool OnSpendCoins(int coins) => Count(new Deed(Deed.Kind.SpendCoins, coins));
    public bool OnChangeHat(int times) => Count(new Deed(Deed.Kind.ChangeHat, times));
    public bool OnChangeCharacter(int times) => Count(new Deed(Deed.Kind.ChangeCharacter, times));
    public bool OnWinSecretArea(int times) => Count(new Deed(Deed.Kind.WinSecretArea, times));
    public bool OnDestroyBox(int boxes) => Count(new Deed(Deed.Kind.DestroyBox, boxes));
    public bool OnGetCoinWithSpin(int coins) => Count(new Deed(Deed.Kind.SpinCoins, coins));
    public bool OnAskFriend() => Count(new Deed(Deed.Kind.AskFriend, 1));
    public bool OnUpgradeWeapon(int times) => Count(new Deed(Deed.Kind.UpgradeWeapon, times));
    public bool OnUpgradeSupport(int times) => Count(new Deed(Deed.Kind.UpgradeSupport, times));
    public bool OnWinBoss(BossEntity boss, bool revived) => Count(new Deed(Deed.Kind.WinBoss, 1) { Boss = boss.GetBossType(), Revived = revived });

    public bool OnUpgradeCombo(ComboEnum combo, int times) =>
        Count(new Deed(Deed.Kind.UpgradeCombo, times) { Combo = combo, Level = UserStorageHandler.Instance.GetCharacterLevel(-1) + 1 });

    public bool OnKillEnemy(Enemy? enemy, int times) => enemy is { m_deathBy: { DontKnow: false, Trap: false } cause }
        && Count(new Deed(Deed.Kind.KillEnemy, times) { Enemy = enemy.Desc.m_enemyType, Cause = cause });

    public bool OnPlayerDeath(SceneObject? deathBy) => Count(new Deed(Deed.Kind.Die, 1)
    {
        Enemy = deathBy?.Get<Enemy>()?.Desc.m_enemyType ?? deathBy?.Get<Bullet>()?.m_enemyType ?? deathBy?.Get<DamageExplosion>()?.m_enemyType ?? EnemyType.Invalid,
    });

    public bool OnCollectPickup(Pickup.TYPE pType)
    {
        SupportType helper = pType switch
        {
            Pickup.TYPE.Live => SupportType.Live,
            Pickup.TYPE.StopTimer => SupportType.Timer,
            Pickup.TYPE.Shield => SupportType.Shield,
            Pickup.TYPE.MinerHelper => SupportType.Miner,
            _ => SupportType.Invalid,
        };
        return helper != SupportType.Invalid && Count(new Deed(Deed.Kind.CollectHelper, 1) { Helper = helper });
    }

    public bool Count(Deed deed)
    {
        bool changed = false;
        foreach (MissionDesc mission in GetMissionData().m_desc)
        {
            MissionKind kind = MissionKind.Of(mission.TYPE);
            if (mission.IsFinished || kind.What != deed.What || mission.IsNoMission() || kind.Counts?.Invoke(mission, deed) == false) continue;
            if (mission.TYPE == Mission.TYPE.PLAYER_REACH_LEVEL_X) mission.CurrentValue = deed.Level;
            else mission.CurrentValue += deed.Amount;
            mission.CheckFinished();
            changed = true;
        }
        return changed;
    }
}
