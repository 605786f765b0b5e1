using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Missions from the first to the last, and where they pay.</summary>
public sealed class MissionTests
{
    private static readonly LevelInfo[] ALL_LEVELS = [.. Enumerable.Range(0, 49).Select(level => new LevelInfo(0, level / 8, level % 8))];

    /// <summary>A new kind needs a row, a picture and a sentence.</summary>
    [Test]
    public void EachKindCanBeShown()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(2);
        Assert.That((int)Mission.TYPE.COUNT, Is.EqualTo(32), "saved games mean \"no mission yet\" by it");
        Mission.TYPE[] kinds = [.. Enum.GetValues<Mission.TYPE>().Except([Mission.TYPE.INVALID, Mission.TYPE.COUNT])];
        Assert.That(kinds.Where(static kind => !new MissionDesc(kind).IsValid()), Is.Empty, "rows in MissionKind.cs");
        Assert.That(MissionManager.I!.m_sprite, Has.Length.EqualTo(kinds.Length), "pictures in GameCfg.xml");
        Assert.That(kinds.Where(static kind => new MissionDesc(kind) { ONE_GAME = false }.GetDesc().Length == 0), Is.Empty, "texts in Missions.txt");
    }

    /// <summary>He does what he is asked to, and closes the game whenever he likes: properly, or by pulling the plug.</summary>
    [TestCase(1)]
    [TestCase(2)]
    [TestCase(3)]
    public void EveryMissionCanBeDoneAndPaysOnce(int seed)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(2);
        MissionManager all = MissionManager.I!;
        int missions = all.m_missionGroups.Sum(group => group.MISSION_DESC.Length), coins = all.m_missionCfg.m_levels.Sum(level => level.COINS);
        int boosters = all.m_missionCfg.m_levels.Count(level => level.BOOSTER != PlayerManager.Booster.Invalid);
        Assert.That(all.m_missionCfg.m_levels.Sum(level => level.STAR), Is.EqualTo(all.m_missionGroups.Sum(group => group.MISSION_DESC.Sum(mission => mission.STAR))),
            "the last star fills the last row");

        Dice whim = new(seed);
        HashSet<(int, int)> seen = [], done = [];
        foreach (LevelInfo[] map in ALL_LEVELS.Chunk(8))
        {
            UserStorageHandler.Instance.GetLevelOrCreateNew(map[0]);
            MissionHandler.I.OnValidate();
            while (Array.Find(Slots, mission => !mission.IsNoMission()) is not null)
            {
                foreach (MissionDesc slot in Slots.Where(slot => !slot.IsNoMission())) seen.Add((slot.ID_MAP, slot.ID));    // some are done already when they come
                if (Array.Find(Slots, mission => !mission.IsNoMission() && !mission.IsFinished) is not { } mission || whim.Int(0, 3) == 0)
                {
                    Cash(game, whim);
                    continue;
                }
                Assert.That(done.Add((mission.ID_MAP, mission.ID)), $"{mission.GetDesc()} comes again");
                Do(mission);
                Assert.That(mission.IsFinished, $"{mission.TYPE}: {mission.GetDesc()}. Does Do() know how?");
            }
            foreach (LevelInfo level in map) UserStorageHandler.Instance.SetLevelFinised(level);
        }
        Assert.That(seen, Has.Count.EqualTo(missions));
        Assert.That(MissionManager.I!.IsReachMaxLevel());
        Assert.That((UserStorageHandler.Instance.GetCoins(), UserStorageHandler.Instance.GetPlayerData().m_boosters.Sum()), Is.EqualTo((coins, boosters)));
    }

    /// <summary>Both have the same place.</summary>
    [Test]
    public void WhatThereIsToDoStepsAsideForWhatIsDone()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        MissionHandler.I.OnValidate();
        MissionNotifi note = UIHandler.I!.GetMenu<MissionNotifi>()!;
        note.Enable(true);
        game.Step(60);
        Assert.That(note.m_holder.TransitionFactor, Is.GreaterThan(0.9f));
        UIHandler.I.GetMenu<MissionComplete>()!.ShowMission(MissionHandler.I.GetOpenMissions()[0]);
        game.Step(90);
        Assert.That(note.m_holder.TransitionFactor, Is.LessThan(0.1f));
        game.StepUntil(() => note.m_holder.TransitionFactor > 0.9f, 5f);
    }

    /// <summary>Not before a keeper, and not where going on is offered.</summary>
    [Test]
    public void WhatIsDoneLetsTheHeroFight()
    {
        using HeadlessGame game = Arena.Fight("Doge", "3-8");
        MissionComplete note = Tell();
        game.Step(120);
        Assert.That(note.m_holder.TransitionFactor, Is.Zero);
        Player.I!.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        game.StepUntil(() => Level.I!.m_reviveUI!.IsEnabled(), 20f);
        game.Step(60);
        Assert.That((note.IsEnabled(), note.m_holder.TransitionFactor), Is.EqualTo((true, 0f)));
    }

    [Test]
    public void WhatIsDoneIsToldWhenTheStormHasGone()
    {
        using HeadlessGame game = HeadlessGame.OpenRoom("<Storm at=\"8,0\" length=\"12\"/><ShortcutVirus at=\"38,0\"/>", hero: "6,0");
        game.StepUntil(() => Player.I!.Object.IsActive && Player.I.IsRealOnGround());
        game.Hold(Key.Right);
        game.StepUntil(() => game.Find<StormTrap>()!.m_state == StormTrap.State.Started);
        MissionComplete note = Tell();
        game.StepUntil(() => Player.I!.Object.Position.X > 24f);
        game.Release(Key.Right);
        game.StepUntil(() => note.m_holder.TransitionFactor > 0f);
        Assert.That(game.Find<StormTrap>()!.m_state, Is.Not.EqualTo(StormTrap.State.Started));
    }

    /// <summary>After a run without a quiet moment it stands on the results.</summary>
    [Test]
    public void WhatIsDoneIsToldAtTheLatestWhenHeHasWon()
    {
        using HeadlessGame game = HeadlessGame.OpenRoom("<ShortcutVirus at=\"9,0\"/>", hero: "6,0");
        game.StepUntil(() => Player.I!.Object.IsActive);
        Player.I!.AddEnemyTrace(Level.I!.m_activeList[0]);
        MissionComplete note = Tell();
        game.Step(30);
        Assert.That(note.m_holder.TransitionFactor, Is.Zero);
        Level.I.m_uiWinPage!.Enable(true);
        Level.I.Finished(true);
        game.StepUntil(() => note.m_holder.TransitionFactor > 0.9f, 5f);
    }

    private static MissionComplete Tell()
    {
        MissionHandler.I.OnValidate();
        MissionComplete note = UIHandler.I!.GetMenu<MissionComplete>()!;
        note.ShowMission(MissionHandler.I.GetOpenMissions()[0]);
        return note;
    }

    /// <summary>The last mission stays finished in its place for ever; nobody is led to it again.</summary>
    [TestCase("HomeScene")]
    [TestCase("Stage001Scene")]
    public void AfterTheLastRowNothingWaits(string scene)
    {
        using HeadlessGame game = HeadlessGame.Open(scene, store =>
        {
            MapTests.Win(store, ALL_LEVELS[..3]);
            store.GetDailyRewardData().m_daySave = DateText.Today();
            store.GetMissionData().m_level = 1000;
            store.GetMissionData().m_desc[0] = new MissionDesc(Mission.TYPE.KILL_X_ENEMIES) { CurrentValue = 1f, IsFinished = true };
            store.GetMissionData().OnLoadFinished();
        });
        game.Step(120);
        Assert.That(MissionBar.I?.IsEnabled() == true, Is.False);
        if (scene != "HomeScene")
        {
            game.StepUntil(() => game.Sees("LOC_1_4_DESC"));
            return;
        }
        UIHandler.I!.GotoMenu(typeof(MissionBar));
        game.Step(60);
        Assert.That((game.Sees("MISSION_UNAVAILABLE"), MissionBar.I!.m_listUImissionElement.Any(static row => row.m_btnSkip!.Object.IsActive)), Is.EqualTo((true, false)), "no film takes the place of nothing");
    }

    /// <summary>A whole film does the mission, and its star is paid at once. One that was closed does nothing.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void AFilmTakesThePlaceOfAMission(bool toTheEnd)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(2);
        UIHandler.I!.GotoMenu(typeof(MissionBar));
        game.Step(60);
        MissionBar.I!.m_listUImissionElement[0].OnWatched(toTheEnd);
        game.Step(300);
        Assert.That((MissionHandler.I.GetCurrentStar(), Slots[0].TYPE == Mission.TYPE.KILL_X_ENEMIES), Is.EqualTo(toTheEnd ? (1, false) : (0, true)));
    }

    private static MissionDesc[] Slots => MissionHandler.I.GetMissionData().m_desc;

    private static void Cash(HeadlessGame game, Dice whim)
    {
        while (Slots.Any(mission => mission.IsMissionFinished()))
        {
            if (!MissionBar.I.Exists() || !MissionBar.I.IsEnabled()) UIHandler.I!.GotoMenu(typeof(MissionBar));
            for (int left = whim.Int(1, 900); left > 0 && Slots.Any(mission => mission.IsMissionFinished()); left--)
            {
                game.Step();
                if (left % 20 == 0) MissionBar.I!.m_btnBgDarkContinue.Click();
            }
            if (whim.Int(0, 2) == 0) UserStorageHandler.Instance.GetUserStorage().SetDirty(false);    // nothing more reaches the file
            game.Reopen();
            game.Step(2);
        }
    }

    /// <summary>What a level, a page or the shop would tell.</summary>
    private static void Do(MissionDesc mission)
    {
        MissionHandler told = MissionHandler.I;
        UserStorageHandler store = UserStorageHandler.Instance;
        int much = (int)mission.VALUE;
        switch (mission.TYPE)
        {
            case Mission.TYPE.PLAY_X_GAMES: for (int i = 0; i < much; i++) told.OnGameEnd(); break;
            case Mission.TYPE.COLLECT_X_COINS or Mission.TYPE.COLLECT_X_COINS_SECRET_AREA: told.OnCollectCoins(much, true); break;
            case Mission.TYPE.SPEND_X_COINS: told.OnSpendCoins(much); break;
            case Mission.TYPE.CHANGE_HAT: told.OnChangeHat(1); break;
            case Mission.TYPE.CHANGE_CHARACTER: store.SetCurrentCharacter(1 - store.GetPlayerData().m_currCharacter); break;
            case Mission.TYPE.WIN_SECRET_AREA_X_TIMES: told.OnWinSecretArea(much); break;
            case Mission.TYPE.DESTROY_X_BOXES: told.OnDestroyBox(much); break;
            case Mission.TYPE.GET_X_COINS_WITH_SPIN_WHEEL: told.OnGetCoinWithSpin(much); break;
            case Mission.TYPE.COLLECT_X_HELPER: for (int i = 0; i < much; i++) told.OnCollectPickup(Pickup.TYPE.Shield); break;
            case Mission.TYPE.UPGRADE_ANY_WEAPON: told.OnUpgradeWeapon(1); break;
            case Mission.TYPE.UPGRADE_ANY_SUPPORT: told.OnUpgradeSupport(1); break;
            case Mission.TYPE.UPGRADE_ANY_COMBO or Mission.TYPE.UNLOCK_COMBO_X or Mission.TYPE.PLAYER_REACH_LEVEL_X: Upgrade(mission); break;
            case Mission.TYPE.WIN_BOSS_X_X_TIMES or Mission.TYPE.WIN_BOSS_X_WITHOUT_REVIVE:
                told.Count(new Deed(Deed.Kind.WinBoss, 1) { Boss = mission.ID_BOSS });
                break;
            default: Kill(mission); break;
        }
    }

    /// <summary>Whatever is left to upgrade, until it is enough.</summary>
    private static void Upgrade(MissionDesc mission)
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        int[] levels = store.GetPlayerData().GetCharacterData(-1).m_comboLvl;
        for (int combo = mission.TYPE == Mission.TYPE.UNLOCK_COMBO_X ? (int)mission.ID_COMBO : 0; combo < levels.Length && !mission.IsFinished; combo++)
        {
            while (!store.IsComboMax(combo) && !mission.IsFinished)
            {
                store.IncreaseComboLevel(combo);
                MissionHandler.I.OnUpgradeCombo((ComboEnum)combo, 1);
            }
        }
    }

    private static void Kill(MissionDesc mission)
    {
        DeathBy cause = new();
        if (mission.ID_WEAPON != WeaponType.Invalid) cause.DeathByWeapon(mission.ID_WEAPON);
        else if (mission.TYPE == Mission.TYPE.KILL_X_ENEMIES_WITH_MINER_HELPER) cause.DeathByMinerHelper();
        else cause.DeathByCombo(mission.ID_COMBO == ComboEnum.INVALID ? ComboEnum.COMBO_F : mission.ID_COMBO);
        while (!mission.IsFinished && MissionHandler.I.Count(new Deed(Deed.Kind.KillEnemy, 1) { Enemy = mission.ID_ENEMY, Cause = cause })) { }
    }
}
