using System.IO;
using System.Linq;
using System.Text.Json.Nodes;
using Facebook;
using KVO;

namespace Halvanes.Tests;

/// <summary>Answers come late, or never, and the player has gone on meanwhile.</summary>
[Long]
public class LineTests
{
    private OwnService m_service = null!;
    private Line m_line = null!;
    private HeadlessGame m_game = null!;

    private static FacebookManager Account => FacebookManager.Instance;
    private static PlayfabBackendHandler Boards => PlayfabBackendHandler.Instance;

    [SetUp]
    public void SetUp()
    {
        m_service = new OwnService();
        m_line = new Line(m_service);
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.Service = m_line.Address;
    }

    [TearDown]
    public void TearDown()
    {
        m_game.Dispose();
        m_line.Dispose();
        m_service.Dispose();
    }

    [Test]
    public void WhoHasClosedTheLoginIsNotLoggedInLater()
    {
        m_line.Delay("POST accounts");
        Fill("Half", "NewButton");
        OwnService.WaitFor(m_game, () => m_line.Holds("POST accounts"));
        m_game.Press(Key.Escape);
        m_game.Step(60);
        m_line.LetThrough("POST accounts");
        Pass();
        Assert.That(FacebookManager.IsLoggedIn(), Is.False);
    }

    [Test]
    public void TheNextOneNeedNotWaitForTheAnswerToTheLast()
    {
        LogIn("Other");
        GameManager.I.Logout();
        m_line.Delay("POST accounts");
        Fill("Half", "NewButton");
        OwnService.WaitFor(m_game, () => m_line.Holds("POST accounts"));
        m_game.Press(Key.Escape);
        m_game.Step(60);
        LogIn("Other", isNew: false);
        string? id = FacebookManager.GetUserID();
        m_line.LetThrough("POST accounts");
        Pass();
        Assert.That((FacebookManager.GetUserID(), Boards.playFabId), Is.EqualTo((id, id)));
    }

    /// <summary>The game still asks whether its service knows the last player.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void WhoLogsInWhileTheLastOneIsRecognisedIsHimself(bool knowsPassword)
    {
        LogIn("Other");
        GameManager.I.Logout();
        LogIn("Half");
        m_line.Delay("GET me");
        m_game.Reopen("HomeScene");
        OwnService.WaitFor(m_game, () => m_line.Holds("GET me"));
        Account.FbLogin();
        m_game.Step(60);
        m_line.LetThrough("GET me");
        Pass();
        Fill("Other", "LoginButton", knowsPassword ? "Other" : "wrong", opens: false);
        Pass();
        Assert.That((FacebookManager.IsLoggedIn(), m_game.Sees("MENU_LOGIN_SUCCESSED")), Is.EqualTo((knowsPassword, knowsPassword)));
        if (knowsPassword) Assert.That(Boards.playFabId, Is.EqualTo(FacebookManager.GetUserID()));
    }

    /// <summary>The service has forgotten him, or his token has become too old.</summary>
    [Test]
    public void NothingOfHisGoesToTheNextOne()
    {
        LogIn("Other");
        string other = FacebookManager.GetUserID()!;
        GameManager.I.Logout();
        LogIn("Third");
        Account.SendLife(other, "");
        Pass();
        GameManager.I.Logout();
        LogIn("Other", isNew: false);
        OwnService.WaitFor(m_game, () => Account.GetPendingRequestMessage().Count == 1);
        m_service.Kill();
        File.WriteAllText(Path.Combine(m_service.Folder, "token.key"), "");
        m_service.Restart();
        Account.FetchData();
        OwnService.WaitFor(m_game, () => !FacebookManager.IsLoggedIn());
        LogIn("Half");
        Pass();
        Assert.That((Boards.playFabId, Account.GetPendingRequestMessage().Count), Is.EqualTo((FacebookManager.GetUserID(), 0)));
    }

    [TestCase("late")]
    [TestCase("lost")]
    public void AGiftIsTakenOnce(string line)
    {
        LogIn("Other");
        string other = FacebookManager.GetUserID()!;
        GameManager.I.Logout();
        LogIn("Half");
        Account.SendCoins(other, "");
        Pass();
        GameManager.I.Logout();
        LogIn("Other", isNew: false);
        OwnService.WaitFor(m_game, () => Account.GetPendingRequestMessage().Count == 1);
        if (line == "late")
        {
            m_line.Delay("GET me/apprequests");
            Account.FetchData();
            OwnService.WaitFor(m_game, () => m_line.Holds("GET me/apprequests"));
        }
        else m_line.Broken = "DELETE";
        m_game.Click("FBMessageButton");
        m_game.Step(60);
        m_game.Click("YesButton");
        Pass();
        if (line == "late") m_line.LetThrough("GET me/apprequests");
        else Account.FetchData();
        Pass();
        Assert.That(Account.GetPendingRequestMessage(), Is.Empty);
        m_line.Broken = null;
        Account.FetchData();
        Pass();
        GameManager.I.Logout();
        LogIn("Other", isNew: false);
        Pass();
        Assert.That(Account.GetPendingRequestMessage(), Is.Empty, "deleted at last");
    }

    [Test]
    public void EachFriendStandsInTheListOnce()
    {
        LogIn("Other");
        GameManager.I.Logout();
        LogIn("Half");
        m_line.Delay("GET me/friends");
        Account.SendLife("", "");
        OwnService.WaitFor(m_game, () => m_line.Holds("GET me/friends"));
        m_game.Press(Key.Escape);
        m_game.Step(60);
        Account.SendLife("", "");
        Pass();
        m_line.LetThrough("GET me/friends");
        Pass();
        Assert.That(m_game.Find<UIFriendsPage>()!.m_rows.Children.Count, Is.EqualTo(1));
    }

    [Test]
    public void NobodyIsCalledAloneWhenTheLineIsBroken()
    {
        LogIn("Half");
        m_line.Broken = "GET me/friends";
        Account.SendLife("", "");
        Pass();
        Assert.That(m_game.Sees("FRIEND_NONE"), Is.False);
    }

    /// <summary>His name comes when somebody else plays already.</summary>
    [Test]
    public void ALateNameIsNobodyElses()
    {
        LogIn("Half");
        m_line.Delay("GET me");
        m_game.World.Scenes.Load("ArenaScene");
        OwnService.WaitFor(m_game, () => m_line.Holds("GET me"));
        m_game.World.Scenes.Load("HomeScene");
        m_game.Step(60);
        GameManager.I.Logout();
        LogIn("Other");
        m_line.LetThrough("GET me");
        Pass();
        Assert.That(FacebookManager.GetUserName(), Is.Empty);
    }

    /// <summary>The boards no longer know him when he comes back from the fight, and he goes home.</summary>
    [TestCase("Half")]
    [TestCase("Other")]
    public void AScoreBelongsToWhoeverHasFought(string next)
    {
        LogIn("Half");
        ArenaSenceHandler.LAST_SCORE = 12;
        GameManager.I.Logout();
        LogIn(next, next != "Half");
        m_game.World.Scenes.Load("ArenaScene");
        OwnService.WaitFor(m_game, () => m_game.Sees("MENU_ARENA_PLAY"));
        Pass();
        Assert.That(m_game.World.Find("Score") is { IsActive: true } score && score.Get<Label>()!.Text.StartsWith("12 ", StringComparison.Ordinal), Is.EqualTo(next == "Half"));
    }

    [Test]
    public void TheBoardIsTheChosenOne()
    {
        LogIn("Half");
        GameManager.I.SubmitScore(12);
        Pass();
        m_service.Now = m_service.Now.AddHours(13);    // today nobody has fought
        m_game.World.Scenes.Load("ArenaScene");
        OwnService.WaitFor(m_game, () => m_game.Sees("MENU_ARENA_PLAY"));
        Pass();
        m_line.Delay("GET boards/scores/WEEKLY");
        m_game.Click("WeeklyButton");
        OwnService.WaitFor(m_game, () => m_line.Holds("GET boards/scores/WEEKLY"));
        m_game.World.Scenes.Load("HomeScene");
        m_game.Step(60);
        m_game.World.Scenes.Load("ArenaScene");
        m_game.Step(60);
        Pass();
        Assert.That(m_game.World.Find("Score") is { IsActive: true }, Is.False);
        m_line.LetThrough("GET boards/scores/WEEKLY");
        Pass();
        Assert.That(m_game.World.Find("Score") is { IsActive: true }, Is.False);
    }

    /// <summary>Other has fought yesterday, Half today.</summary>
    [Test]
    public void APictureIsItsOwners()
    {
        string[] ids = new string[2];
        foreach (int i in (int[])[0, 1])
        {
            if (i > 0) GameManager.I.Logout();
            LogIn(i == 0 ? "Other" : "Half");
            ids[i] = FacebookManager.GetUserID()!;
            GameManager.I.SubmitScore(12 - i);
            Pass();
            m_line.Delay($"GET {ids[1]}/picture");
            m_game.World.Scenes.Load("ArenaScene");
            OwnService.WaitFor(m_game, () => m_game.Sees("MENU_ARENA_PLAY"));
            if (i > 0) break;
            m_game.World.Scenes.Load("HomeScene");
            m_game.Step(60);
            m_service.Now = m_service.Now.AddHours(13);
        }
        OwnService.WaitFor(m_game, () => m_line.Holds($"GET {ids[1]}/picture"));
        m_line.Broken = $"GET {ids[0]}/picture";
        Pass();
        m_game.Click("WeeklyButton");
        Pass();
        UILeaderboardEntry first = m_game.Find<UILeaderboardPage>()!.m_listHolder.GetBelow<UILeaderboardEntry>()!;
        Assert.That(first.GetLeaderboardEntry()!.PlayFabId, Is.EqualTo(ids[0]));
        m_line.LetThrough($"GET {ids[1]}/picture");
        Pass();
        Assert.That(first.m_avataImage.Instead, Is.Null);
    }

    /// <summary>His session has ended meanwhile. What he is owed comes late, after the boards have paid it.</summary>
    [Test]
    public void APrizeIsPaidOnceAfterANewLogin()
    {
        LogIn("Half");
        Boards.UpdateUserData(GameManager.DAILY_RANK_REWARD, "1", () => { }, _ => { });
        Pass();
        GameManager.I.OnMessageReceivedListener(GameManager.DAILY_RANK_REWARD);
        m_service.Now = m_service.Now.AddHours(25);
        Boards.GetUserData();
        OwnService.WaitFor(m_game, () => !Boards.IsLoggedIn());
        m_game.Step(60 * 40);
        m_line.Delay("GET boards/data");
        GameManager.I.Login();
        OwnService.WaitFor(m_game, () => m_line.Holds("GET boards/data"));
        Pass();
        m_line.LetThrough("GET boards/data");
        for (int i = 0; i < 3; i++)
        {
            Pass();
            if (UIReward.I!.IsEnabled()) m_game.Press(Key.Escape);
            m_game.Step(60 * 40);
        }
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(500));
    }

    /// <summary>He is told of it when he has left, and the next one's own answer is lost.</summary>
    [Test]
    public void APrizeIsNotPaidToTheNextOne()
    {
        LogIn("Half");
        GameManager.I.Logout();
        GameManager.I.OnMessageReceivedListener(GameManager.DAILY_RANK_REWARD);
        m_line.Broken = "GET boards/data";
        LogIn("Other");
        m_game.Step(60 * 40);
        Pass();
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.Zero);
    }

    /// <summary>He wanted to share his home, and fights by now.</summary>
    [Test]
    public void NoPageOpensInTheMiddleOfAFight()
    {
        LogIn("Half");
        m_line.Delay("POST posts/login");
        KVOTwitterHandler.Instance.Share();
        OwnService.WaitFor(m_game, () => m_line.Holds("POST posts/login"));
        LoadDataForLevel.Prepare(m_game.World.Content.Template("1-2")!);
        m_game.World.Scenes.Load(nameof(SceneEnum.IngameScene));
        m_game.StepUntil(() => Player.I is { } hero && hero.IsRealOnGround());
        m_line.LetThrough("POST posts/login");
        Pass();
        Assert.That(UIHandler.I!.IsMenuEnabled(typeof(UIComposePage)), Is.False);
    }

    [Test]
    public void AnEmptyNameIsAskedForAgain()
    {
        LogIn("Half");
        m_line.Empty = "GET me";
        m_game.World.Scenes.Load("ArenaScene");
        OwnService.WaitFor(m_game, () => m_game.Sees("PLAYFAB_LOGIN_FAILED_CONTENT"), 5f);
    }

    [Test]
    public void TwoPressesOnTheMachinesLoginMakeOneCoupon()
    {
        m_game.Dispose();
        m_game = HeadlessGame.OpenRoom("");
        m_game.Service = m_line.Address;
        m_game.World.Prefs.Set(ServiceSettings.COUPON_KEY, File.ReadAllText(Path.Combine(m_service.Folder, "coupon.key")));
        TovraManager.Instance.SigninUser("half", "half@half.example", "x");
        Pass();
        Level.I!.CollectTovraReward();
        m_game.Step(60);
        UITovraPage page = UIHandler.I!.GetMenu<UITovraPage>()!;
        (page.m_loginEmail.Text, page.m_loginPass.Text) = ("half@half.example", "x");
        m_game.Click("LoginOKButton");
        m_game.Click("LoginOKButton");
        Pass();
        int made = -1;
        string code = "";
        TovraManager.Instance.GetHistory((_, coupons) => (made, code) = (coupons.Count, coupons.FirstOrDefault()?.Coupon ?? ""));
        OwnService.WaitFor(m_game, () => made >= 0);
        Assert.That((made, page.m_createCouponText.Text), Is.EqualTo((1, theLocalizer.Format("TOVRA_GETTING_RESULT_COUPON", code))));
    }

    [Test]
    public void ACouponBelongsToWhomItWasMadeFor()
    {
        m_game.World.Prefs.Set(ServiceSettings.COUPON_KEY, File.ReadAllText(Path.Combine(m_service.Folder, "coupon.key")));
        TovraManager coupons = TovraManager.Instance;
        foreach (string name in (string[])["half", "other"]) coupons.SigninUser(name, $"{name}@half.example", "x");
        Pass();
        coupons.LoginUser("half@half.example", "x");
        OwnService.WaitFor(m_game, () => coupons.IsLogin);
        m_line.Delay("GET api/user");
        UITovraPage page = UIHandler.I!.GetMenu<UITovraPage>()!;
        page.OpenTovraUI();
        OwnService.WaitFor(m_game, () => m_line.Holds("GET api/user"));
        m_game.Step(60);
        m_game.Click("LogoutButton");
        coupons.LoginUser("other@half.example", "x");
        OwnService.WaitFor(m_game, () => coupons.IsLogin);
        m_line.LetThrough("GET api/user");
        Pass();
        Assert.That(coupons.User!.m_displayName, Is.Not.EqualTo("half"));
    }

    /// <summary>All that is under way gets its answer.</summary>
    private void Pass()
    {
        for (int i = 0; i < 150; i++) OwnService.WaitFor(m_game, () => true);
        for (int quiet = 0; quiet < 40; quiet = m_line.IsQuiet ? quiet + 1 : 0)    // an answer may lead to the next question
        {
            Task.Delay(5).Wait();
            m_game.Step();
        }
    }

    private void LogIn(string name, bool isNew = true)
    {
        Fill(name, isNew ? "NewButton" : "LoginButton");
        OwnService.WaitFor(m_game, GameManager.I.IsPlayfabLoggedIn);
        Pass();
    }

    private void Fill(string name, string button, string? password = null, bool opens = true)
    {
        if (opens) Account.FbLogin();
        m_game.Step(60);
        foreach (string field in (string[])["FirstName", "LastName", "Password"]) m_game.World.Find(field)!.Get<TextField>()!.Text = field == "Password" ? password ?? name : name;
        m_game.Click(button);
    }
}
