using System.Globalization;
using System.Linq;

namespace Halvanes.Tests;

/// <summary>From the first start to the ending, with keys and buttons alone. Each map begins with what the one before it has ended with, so that all can be played side by side.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase), Parallelizable(ParallelScope.All)]
public sealed class JourneyTests
{
    private const float LONGEST = 3000f;    // seconds that a map may take

    /// <summary>After each map, the first one being none: coins, how many of the usual wishes are fulfilled, and the row of stars that he fills.</summary>
    private static readonly (int Coins, int Wishes, int Stars)[] OWNED = [(0, 0, 1), (50, 5, 2), (50, 10, 3), (50, 15, 4), (50, 18, 5), (50, 20, 6), (50, 22, 7)];

    private const string YESTERDAY = "12/31/2029 00:00:00";
    private const int LAST = 100;           // behind all missions of a map

    private HeadlessGame m_game = null!;
    private Bot m_bot = null!;
    private Patience m_patience = null!;
    private int m_map, m_wishes, m_coins, m_earned;
    private string m_log = "";
    private string m_doing = "";
    private bool m_hasVisited;

    private static UserStorageHandler Store => UserStorageHandler.Instance;
    private LevelInfo Last => new(0, m_map - 1, m_map < 7 ? 7 : 0);
    private bool IsAtTheEnd => m_map < 7 ? MapHandler.I is not null && Store.IsLevelFinished(Last) && !MissionHandler.HAVE_MISSION_COMPLETE && !CanBuy : m_game.World.Scenes.Active == nameof(SceneEnum.EndScene);

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void AMapLeadsToTheNext([Range(1, 7)] int map)
    {
        m_map = map;
        m_log = $"/tmp/journey/map{map}.log";
        File.WriteAllText(m_log, "");
        (int coins, m_wishes, int stars) = OWNED[map - 1];
        m_game = map == 1 ? new HeadlessGame() : HeadlessGame.Open(nameof(SceneEnum.HomeScene), store =>
        {
            MapTests.Win(store, [.. Enumerable.Range(0, 8 * (map - 1)).Select(static level => new LevelInfo(0, level / 8, level % 8))]);
            for (int i = 0; i < map - 1; i++) store.SetDiamondOwned(i);
            Purchases.Make(store, m_wishes);
            store.GetPlayerData().m_uCoins = (uint)coins;
            DailyRewardSaveData calendar = store.GetDailyRewardData();    // a map an evening; the first present waits for the second one
            if (map > 2) (calendar.m_dayReciveCurrent, calendar.m_daySave, calendar.m_dailyAvailableRecive) = (map - 3, YESTERDAY, false);
            store.GetMissionData().m_level = stars;
            Array.Fill(store.GetMissionData().m_desc, new MissionDesc(Mission.TYPE.COUNT) { ID_MAP = map - 2, ID = LAST });    // the next map's come
        });
        m_coins = coins;
        m_bot = new Bot(m_game) { Collects = true };
        m_patience = new Patience(m_game);
        if (map == 1) Begin();
        m_patience.Play(Travel, () => IsAtTheEnd, LONGEST);
        Log("end");
    }

    /// <summary>Chooses a hero and learns to fight.</summary>
    private void Begin()
    {
        m_game.World.Scenes.Load(nameof(SceneEnum.LoadingScene));
        m_patience.Play(m_bot.Step, () => m_game.Find<UISelectCharacterPage>()?.IsEnabled() == true);
        m_game.Click("GirlNode");
        m_patience.Play(m_bot.Step, () => m_game.World.Scenes.Active == nameof(SceneEnum.HomeScene));
        m_game.Click("PlayButtonStory");
    }

    private void Log(string what)
    {
        string line = $"{m_game.Now:HH:mm:ss} {what} coins {UserStorageHandler.Instance.GetCoins()} earned {m_earned} wishes {m_wishes} diamonds {UserStorageHandler.Instance.GetDiamondCount()} stars {Store.GetMissionData().m_level}/{Store.GetMissionData().m_currStar}\n";
        File.AppendAllText(m_log, line);
    }

    /// <summary>One step of somebody who plays on and on.</summary>
    private void Travel()
    {
        m_game.Now += TimeSpan.FromSeconds(1.0 / 60.0);
        int coins = Store.GetCoins();
        m_earned += Math.Max(coins - m_coins, 0);
        m_coins = coins;
        string doing = m_game.World.Scenes.Active + (Level.I is null ? "" : LoadDataForLevel.m_levelSelected.GetTitle()) + (Player.I?.IsDeath() == true ? " dead" : "");
        if (doing != m_doing) Log(m_doing = doing);

        if (MapHandler.I is not null) LookAtTheMap();
        else if (IsBelowTheVault()) new Vault(m_game, m_bot, $"{m_map}-3").Visit();
        else m_bot.Step();
    }

    private bool IsBelowTheVault()
    {
        if (Level.I is null) m_hasVisited = false;
        if (m_hasVisited || Level.I?.m_hud.IsEnabled() != true || LoadDataForLevel.m_levelSelected.m_levelID != 2 || !Seeks || !new Vault(m_game, m_bot, $"{m_map}-3").IsNear) return false;
        Log("vault");
        return m_hasVisited = true;
    }

    /// <summary>The map's diamond is still to be found.</summary>
    private bool Seeks => m_map < 7 && Store.GetDiamondCount() < m_map;

    /// <summary>Buys what he can, and goes on: to the next level, or back for the diamond.</summary>
    private void LookAtTheMap()
    {
        bool isOpen = m_game.Find<UIMapPlayPopup>()?.IsEnabled() == true, isThere = MapHandler.I!.GetInfoLevelCurrent().IsSame(Next);
        if (isOpen && CanBuy) Buy();
        else if (isOpen && !isThere)
        {
            m_game.Press(Key.Escape);
            m_game.Step(60);
        }
        else if (!isOpen && !isThere && UIMapOverlayPage.I is { } map && map.IsEnabled() && !map.HasMenuOverlay() && !MissionHandler.HAVE_MISSION_COMPLETE)
        {
            m_game.Click($"Location{m_map}-{Next.m_levelID + 1}");
            m_game.Step(60);
        }
        else m_bot.Step();
    }

    private LevelInfo Next => Seeks && Store.IsLevelFinished(VaultLevel) ? VaultLevel : Array.FindLast(MapHandler.I!.m_locations, static location => location.IsUnlock())!.m_info;
    private LevelInfo VaultLevel => new(0, m_map - 1, 2);

    private bool CanBuy => m_wishes < Purchases.WISHES.Length && Purchases.WISHES[m_wishes] is var wish && Store.CanBuyByCoins(Table(wish)[Index(wish)].GetPrice(LevelOf(wish)));

    /// <summary>From the card of a level to the upgrades.</summary>
    private void Buy()
    {
        string wish = Purchases.WISHES[m_wishes];
        int level = LevelOf(wish);
        m_game.Step(40);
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
        Log($"bought {wish}");
    }

    private static int Index(string wish) => int.Parse(wish.AsSpan(1), CultureInfo.InvariantCulture);

    private static SkillSettings[] Table(string wish) => wish[0] switch { 'c' => GameCfg.I!.ComboSettings, 'w' => GameCfg.I!.m_weaponSettings, _ => GameCfg.I!.m_skillSettings };

    private static int LevelOf(string wish) => wish[0] switch { 'c' => Store.GetComboLevel(Index(wish)), 'w' => Store.GetWeaponLevel(Index(wish)), _ => Store.GetSkillLevel(Index(wish)) };
}
