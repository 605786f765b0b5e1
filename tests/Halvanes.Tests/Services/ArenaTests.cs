using System.Linq;
using System.Numerics;
using Facebook;
using KVO;

namespace Halvanes.Tests;

/// <summary>From the home page into the arena, and from there on to the board.</summary>
[Long]
public class ArenaTests
{
    private OwnService m_service = null!;
    private HeadlessGame m_game = null!;

    [SetUp]
    public void SetUp() => m_service = new OwnService();

    [TearDown]
    public void TearDown()
    {
        m_game?.Dispose();
        m_service.Dispose();
    }

    [Test]
    public void EachRoomBringsOneEnemyMoreAndLetsNobodyBack()
    {
        LevelFile arena = LevelFile.Read("Arena");
        Assert.That(arena.Segments, Has.Count.EqualTo(10));
        for (int room = 0; room < 10; room++)
        {
            LevelFile.Segment segment = arena.Segments[room];
            Assert.That(segment.Things.Count(thing => thing.IsEnemy), Is.EqualTo(5 + room));
            foreach (LevelFile.Thing enemy in segment.Things.Where(thing => thing.IsEnemy)) Assert.That(arena.FloorAt(enemy.At.X), Is.GreaterThanOrEqualTo(-0.01f), $"{enemy.Kind} of room {room + 1} comes in over a pit");
            foreach (string point in (string[])["Begin", "PlayerPosition", "End"]) Assert.That(segment.Things.Count(thing => thing["point"] == point), Is.EqualTo(1), $"{point} of room {room + 1}");
        }
    }

    /// <summary>Nobody wonders why his kills don't count for them.</summary>
    [Test]
    public void MissionsSayThatTheyWait()
    {
        m_game = HeadlessGame.OpenLevel("Arena");
        m_game.Step(200);
        m_game.Press(Key.Escape);
        m_game.Step(30);
        m_game.Click("MissionButton");
        m_game.StepUntil(() => m_game.Sees("MENU_MISSION_WAITS"), 2f);
    }

    /// <summary>Time for the last coins, and for the heart if he needs it. Then thorns that have just thrown him don't carry him back.</summary>
    [TestCase(0, 2f)]
    [TestCase(30, 3.5f)]
    public void ARoomEndsWithARest(int lost, float rest)
    {
        m_game = HeadlessGame.OpenLevel("""
            <Level stageIndex="-3" mapIndex="-3" levelIndex="-3" scenery="4">
              <Segment gate="true" room="true"><Run n="12"/><Pit n="6"/><Run n="6"/></Segment>
              <Segment gate="true" room="true"><Run n="18"/><Meet who="ShortcutVirus"/><Out/></Segment>
            </Level>
            """);
        m_game.StepUntil(() => m_game.Sees("MENU_ROOM_CLEAR"));
        Player hero = Player.I!;
        hero.m_skelHanlder.m_health.Minus(lost);
        m_game.Step((int)(60f * rest) - 20);
        Assert.That(hero.Object.Position.X, Is.LessThan(12f), "the next room begins too soon");
        if (lost > 0) hero.Object.Position = new Vector3(16f, -2f, 0f);
        m_game.StepUntil(() => hero.Object.Position.X > 24f);
        float place = hero.Object.Position.X;
        m_game.Step(60);
        Assert.That(hero.Object.Position.X, Is.EqualTo(place).Within(0.05f));
    }

    /// <summary>He gives his name, fights through two rooms, falls in the third, and finds himself on the board.</summary>
    [Test]
    public void FromTheHomePageToTheBoard()
    {
        m_game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.AsKnown(store);
            store.GetPlayerData().m_showArena = false;
        });
        m_game.Service = m_service.Address;
        m_game.Click("PlayButtonArena");
        OwnService.WaitFor(m_game, () => m_game.Sees("PLAYFAB_LOGIN_CONTENT"));
        m_game.Click("SecondaryButton");
        m_game.Step(60);
        m_game.Click("FirstName");
        foreach (string word in (string[])["Half", "Coin", "secret"])
        {
            m_game.Type(word);
            m_game.Press(Key.Tab);
        }
        m_game.Click("NewButton");
        OwnService.WaitFor(m_game, () => m_game.Sees("MENU_ARENA_PLAY"));
        m_game.Step(60);
        KeyTests.Walk(m_game);    // lobby and board lie beside each other, and arrows reach both
        m_game.Click("PlayButton");

        Bot bot = new(m_game);
        for (int steps = 0; Level.I is not { } level || level.m_stats.m_amountEnemiesKill < 12; steps++)
        {
            Assert.That(steps, Is.LessThan(60 * 120), "he is stuck");
            bot.Step();
        }
        bot.Release();
        int beaten = Level.I!.m_stats.m_amountEnemiesKill;
        Level.I.Lose();
        for (int steps = 0; m_game.World.Scenes.Active != "ArenaScene"; steps++)
        {
            Assert.That(steps, Is.LessThan(60 * 60), "no way leads back");
            bot.Step();
        }
        bot.Release();
        OwnService.WaitFor(m_game, () => m_game.World.Find("Score") is { IsActive: true } score && score.Get<Label>()!.Text.StartsWith($"{beaten} ", StringComparison.Ordinal));
        Assert.That(beaten, Is.GreaterThanOrEqualTo(12));
        m_game.Step(60);
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => m_game.World.Scenes.Active == "HomeScene");
    }

    /// <summary>Nobody has to log in anew to hear of it.</summary>
    [Test]
    public void WhoIsOnlineAtMidnightIsToldAndPaid()
    {
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.Service = m_service.Address;
        LogIn("Half");
        OwnService.WaitFor(m_game, () => PlayfabBackendHandler.Instance.pushToken.Length > 0 && !PlayfabBackendHandler.Instance.IsBusy());
        Submit(12);
        m_service.Now = m_service.Now.AddHours(13);
        PlayfabBackendHandler.Instance.GetLeaderboard(GameManager.DAILY_LEADERBOARD, 20, true, FilterType.Global);
        PassTime();
        OwnService.WaitFor(m_game, () => UserStorageHandler.Instance.GetCoins() > 0);
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(500));
    }

    [Test]
    public void ThePlaceOnTheBoardIsPaidOnceAndOnlyToItsOwner()
    {
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.Service = m_service.Address;
        LogIn("Half");
        Submit(12);
        m_service.Now = m_service.Now.AddDays(1);
        GameManager.I.Logout();
        LogIn("Other");    // asks first on the new day: the one before him is paid
        PassTime();
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.Zero);
        GameManager.I.Logout();
        LogIn("Half", isNew: false);
        PassTime();
        int coins = 0;
        OwnService.WaitFor(m_game, () => (coins = UserStorageHandler.Instance.GetCoins()) > 0);
        PassTime();
        Assert.That((coins, UserStorageHandler.Instance.GetCoins()), Is.EqualTo((500, 500)));
    }

    /// <summary>Else he would be paid again at each start.</summary>
    [Test]
    public void NobodyIsPaidBeforeTheBoardsHaveNotedIt()
    {
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.Service = m_service.Address;
        LogIn("Half");
        PassTime();
        GameManager.I.OnMessageReceivedListener(GameManager.DAILY_RANK_REWARD);
        m_service.Kill();
        PassTime();
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.Zero);
        m_service.Restart();
        PassTime();
        OwnService.WaitFor(m_game, () => UserStorageHandler.Instance.GetCoins() == 500);
    }

    [Test]
    public void FriendsSendEachOtherKeys()
    {
        m_game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.AsKnown(store);
            store.GetKeyData().RemoveKeys(2);
        });
        m_game.Service = m_service.Address;
        LogIn("Other");
        string other = FacebookManager.GetUserID()!;
        GameManager.I.Logout();
        LogIn("Half");
        FacebookManager.Instance.SendLife(other, "Found it under the mat.");
        OwnService.WaitFor(m_game, () => m_game.Sees("MENU_FB_REQUEST_SENT"));
        GameManager.I.Logout();
        LogIn("Other", isNew: false);
        OwnService.WaitFor(m_game, () => FacebookManager.Instance.GetPendingRequestMessage().Count == 1);
        m_game.Reopen("HomeScene");    // it is there at the next start, too
        OwnService.WaitFor(m_game, () => FacebookManager.Instance.GetPendingRequestMessage().Count == 1);
        m_game.Step(200);
        m_game.Click("FBMessageButton");
        m_game.Step(60);
        uint keys = UserStorageHandler.Instance.GetKeyData().m_uKeys;
        m_game.Click("YesButton");
        m_game.Step(5);
        Assert.That((UserStorageHandler.Instance.GetKeyData().m_uKeys, FacebookManager.Instance.GetPendingRequestMessage().Count), Is.EqualTo((keys + 1, 0)));
        FacebookManager.Instance.FetchData();
        for (int i = 0; i < 50; i++) OwnService.WaitFor(m_game, () => true);
        Assert.That(FacebookManager.Instance.GetPendingRequestMessage(), Is.Empty, "it was deleted at the service, too");
    }

    /// <summary>The boards have answered, and then enough for the game to pay what is due: all at once, for nobody is asked anything meanwhile.</summary>
    private void PassTime()
    {
        OwnService.WaitFor(m_game, () => !PlayfabBackendHandler.Instance.IsBusy());
        m_game.Step(60 * 40);
    }

    /// <summary>Until the board shows it: the answer to any other question also ends the waiting.</summary>
    private void Submit(int score)
    {
        Reader reader = new();
        PlayfabBackendHandler.Instance.m_getLeaderboardListeners.Add(reader);
        GameManager.I.SubmitScore(score);
        while (reader.Best != score)
        {
            reader.Best = null;
            PlayfabBackendHandler.Instance.GetLeaderboard(GameManager.DAILY_LEADERBOARD, 1, false, FilterType.Global);
            OwnService.WaitFor(m_game, () => reader.Best != null);
        }
        PlayfabBackendHandler.Instance.m_getLeaderboardListeners.Remove(reader);
    }

    private sealed class Reader : IGetLeaderboardResult
    {
        public int? Best { get; set; }

        public void OnLeaderboarResult(LeaderboardResult result) => Best = result.Leaderboard.Count > 0 ? result.Leaderboard[0].StatValue : 0;
        public void OnLeaderboarAroundPlayerResult(LeaderboardResult result) { }
        public void OnFriendLeaderboarAroundPlayerResult(LeaderboardResult result) { }
        public void OnPlayFabError(string error) => Assert.Fail(error);
    }

    private void LogIn(string name, bool isNew = true)
    {
        FacebookManager.Instance.FbLogin();
        m_game.Step(60);
        foreach (string field in (string[])["FirstName", "LastName", "Password"]) m_game.World.Find(field)!.Get<TextField>()!.Text = name;
        m_game.Click(isNew ? "NewButton" : "LoginButton");
        OwnService.WaitFor(m_game, GameManager.I.IsPlayfabLoggedIn);
    }
}
