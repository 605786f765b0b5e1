using System.Globalization;
using System.Linq;

namespace Halvanes.Tests;

/// <summary>From the first start to the ending, with keys and buttons alone. Each map begins with less than the one before it has ended with, so that all can be played side by side.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase), Parallelizable(ParallelScope.All), Long]
public sealed class JourneyTests
{
    private const float LONGEST = 3600f;    // seconds that a map may take
    private const float LONG_RUN = 240f;    // seconds after which he only wants to get through
    private const int BEYOND = 100;         // behind all missions of a map
    private const string YESTERDAY = "12/31/2029 00:00:00";

    /// <summary>By map, what he has before it: how many of the usual wishes are fulfilled, the coins that are left, and the row of stars that he fills.</summary>
    private static readonly (int Wishes, int Coins, int Row)[] BEFORE = [(0, 0, 1), (5, 50, 2), (9, 50, 2), (13, 0, 2), (15, 0, 2), (17, 0, 3), (19, 0, 3)];

    /// <summary>What a map's levels, guardians and keepers should pay him, without missions and presents.</summary>
    private static readonly int[] PAY = [900, 1150, 1300, 1800, 1600, 1750];

    private HeadlessGame m_game = null!;
    private Bot m_bot = null!;
    private Vault? m_vault;
    private int m_map, m_wishes, m_coins, m_earned;
    private bool m_hasVisited;              // the vault, in this run

    private static UserStorageHandler Store => UserStorageHandler.Instance;
    private bool IsLast => m_map == 7;

    /// <summary>The map's diamond is still to be found.</summary>
    private bool Seeks => !IsLast && Store.GetDiamondCount() < m_map;
    private LevelInfo VaultLevel => new(0, m_map - 1, 2);

    private bool IsAtTheEnd => IsLast ? m_game.World.Scenes.Active == nameof(SceneEnum.EndScene)
        : MapHandler.I is not null && Store.IsLevelFinished(new LevelInfo(0, m_map - 1, 7)) && !MissionHandler.HAVE_MISSION_COMPLETE && !CanBuy;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void AMapLeadsToTheNext([Range(1, 7)] int map)
    {
        m_map = map;
        (m_wishes, m_coins, int row) = BEFORE[map - 1];
        m_game = map == 1 ? new HeadlessGame() : HeadlessGame.Open(nameof(SceneEnum.HomeScene), ComeBack);
        m_bot = new Bot(m_game) { Collects = true };
        Patience patience = new(m_game, looks: false);
        if (map == 1) Begin(patience);
        patience.Play(m_bot.Step, static () => MapHandler.I is not null);
        m_coins = Store.GetCoins();
        patience.Play(Travel, () => IsAtTheEnd, LONGEST);

        if (IsLast)
        {
            patience.Play(m_bot.Step, () => m_game.World.Scenes.Active == nameof(SceneEnum.HomeScene));
            Assert.That(Store.GetDiamondCount(), Is.EqualTo(7));
            return;
        }
        int reached = Store.GetMissionData().m_level;
        for (; row < reached; row++) m_earned -= MissionManager.I!.GetCoinsReward(row);
        TestContext.Out.WriteLine($"Map {map}: {m_earned} coins earned, {m_coins} left, {m_wishes} wishes fulfilled, row {reached} of the stars, {m_game.Now:H:mm:ss}");
        Assert.Multiple(() =>
        {
            Assert.That((m_wishes, m_coins).CompareTo((BEFORE[map].Wishes, BEFORE[map].Coins)), Is.GreaterThanOrEqualTo(0), "the next map begins with what this one has left");
            Assert.That(reached, Is.GreaterThanOrEqualTo(BEFORE[map].Row));
            Assert.That(Store.GetDiamondCount(), Is.EqualTo(map));
            Assert.That(m_earned, Is.EqualTo(PAY[map - 1]).Within(30).Percent);
        });
    }

    /// <summary>Chooses a hero and learns to fight. Whoever leaves then finds all as it was.</summary>
    private void Begin(Patience patience)
    {
        m_game.World.Scenes.Load(nameof(SceneEnum.LoadingScene));
        patience.Play(m_bot.Step, () => m_game.Find<UISelectCharacterPage>()?.IsEnabled() == true);
        m_game.Click("GirlNode");
        patience.Play(m_bot.Step, () => m_game.World.Scenes.Active == nameof(SceneEnum.HomeScene));
        int coins = Store.GetCoins();
        m_game.Reopen(nameof(SceneEnum.LoadingScene));
        m_game.StepUntil(() => m_game.World.Scenes.Active == nameof(SceneEnum.HomeScene));
        Assert.That((Store.GetPlayerData().m_tutFinished, Store.GetCoins(), Store.GetPlayerData().m_currCharacter), Is.EqualTo((true, coins, 1)));
        m_game.Click("PlayButtonStory");
    }

    /// <summary>Another evening, the next map.</summary>
    private void ComeBack(UserStorageHandler store)
    {
        MapTests.Win(store, [.. Enumerable.Range(0, 8 * (m_map - 1)).Select(static level => new LevelInfo(0, level / 8, level % 8))]);
        for (int i = 0; i < m_map - 1; i++) store.SetDiamondOwned(i);
        Purchases.Make(store, m_wishes);
        store.GetPlayerData().m_uCoins = (uint)m_coins;
        store.GetMissionData().m_level = BEFORE[m_map - 1].Row;
        Array.Fill(store.GetMissionData().m_desc, new MissionDesc(Mission.TYPE.COUNT) { ID_MAP = m_map - 2, ID = BEYOND });    // the new map has its own
        DailyRewardSaveData calendar = store.GetDailyRewardData();
        if (m_map > 2) (calendar.m_dayReciveCurrent, calendar.m_daySave, calendar.m_dailyAvailableRecive) = (m_map - 3, YESTERDAY, false);
    }

    /// <summary>One step of somebody who plays on and on.</summary>
    private void Travel()
    {
        m_game.Now += TimeSpan.FromSeconds(1.0 / 60.0);
        bool isBack = Level.I is not null && LoadDataForLevel.m_levelSelected.IsSame(VaultLevel) && Store.IsLevelFinished(VaultLevel);    // chance decides how often he looks for the diamond
        if (!isBack) m_earned += Math.Max(Store.GetCoins() - m_coins, 0);
        m_coins = Store.GetCoins();
        if (Level.I is null) m_hasVisited = false;
        m_bot.Collects = Level.I is not { } run || run.GetTimer() < LONG_RUN;
        if (MapHandler.I is not null) LookAtTheMap();
        else if (Level.I is { } level && !m_hasVisited && Seeks && level.m_hud.IsEnabled() && LoadDataForLevel.m_levelSelected.IsSame(VaultLevel) && (m_vault ??= new Vault(m_game, m_bot, $"{m_map}-3")).IsNear)
        {
            m_hasVisited = true;
            m_vault.Visit();
        }
        else m_bot.Step();
    }

    /// <summary>Buys what he can, and goes on: to the next level, or back for the diamond.</summary>
    private void LookAtTheMap()
    {
        LevelInfo next = Seeks && Store.IsLevelFinished(VaultLevel) ? VaultLevel : Array.FindLast(MapHandler.I!.m_locations, static location => location.IsUnlock())!.m_info;
        bool isOpen = m_game.Find<UIMapPlayPopup>() is { } card && card.IsEnabled() && card.IsOnTopUI(), isThere = MapHandler.I!.GetInfoLevelCurrent().IsSame(next);
        if (isOpen && CanBuy) Buy();
        else if (isOpen && !isThere)
        {
            m_game.Press(Key.Escape);
            m_game.Step(60);
        }
        else if (!isOpen && !isThere && UIMapOverlayPage.I is { } map && map.IsEnabled() && !map.HasMenuOverlay() && !MissionHandler.HAVE_MISSION_COMPLETE)
        {
            m_game.Click($"Location{m_map}-{next.m_levelID + 1}");
            m_game.Step(60);
        }
        else m_bot.Step();
    }

    private bool CanBuy => m_wishes < Purchases.WISHES.Length && Purchases.WISHES[m_wishes] is var wish && Store.CanBuyByCoins(Table(wish)[Index(wish)].GetPrice(LevelOf(wish)));

    /// <summary>From the card of a level to the upgrades.</summary>
    private void Buy()
    {
        string wish = Purchases.WISHES[m_wishes];
        int level = LevelOf(wish);
        m_game.Step(40);
        if (!m_game.Find<UIMapPlayPopup>()!.IsOnTopUI()) return;    // a hint has come up
        m_game.Click("UpgradeButton");
        m_game.StepUntil(static () => UIHandler.I!.IsCurrMenu(typeof(UIUpgradePage)));
        m_game.Step(30);
        (string tab, string node) = wish[0] switch { 'c' => ("CharactersButton", "SkillNodeButton"), 'w' => ("WeaponsButton", "GunNodeButton"), _ => ("SkillsButton", "PickupNodeButton") };
        m_game.Click(tab);
        m_game.Click(node + Index(wish));
        m_game.Click("UpgradeButton");
        m_game.StepUntil(() => LevelOf(wish) == level + 1);
        m_wishes++;
        m_coins = Store.GetCoins();
    }

    private static int Index(string wish) => int.Parse(wish.AsSpan(1), CultureInfo.InvariantCulture);

    private static SkillSettings[] Table(string wish) => wish[0] switch { 'c' => GameCfg.I!.ComboSettings, 'w' => GameCfg.I!.m_weaponSettings, _ => GameCfg.I!.m_skillSettings };

    private static int LevelOf(string wish) => wish[0] switch { 'c' => Store.GetComboLevel(Index(wish)), 'w' => Store.GetWeaponLevel(Index(wish)), _ => Store.GetSkillLevel(Index(wish)) };
}
