using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using Facebook;
using KVO;

namespace Halvanes.Tests;

/// <summary>Whom the service answers, and what the game does when it doesn't.</summary>
public class ServiceTests
{
    private OwnService m_service = null!;

    [SetUp]
    public void SetUp() => m_service = new OwnService();

    [TearDown]
    public void TearDown() => m_service.Dispose();

    [Test]
    public void ATokenOpensOnlyWhatItIsForAndNotForEver()
    {
        (string token, _) = NewAccount("Half");
        string session = (string)Send("POST", "boards/login", token, new() { ["title"] = "halvanes" }).Json["session"]!;
        using OwnService other = new();
        string stranger = (string)Send("POST", "accounts", null, Person("Half"), other.Address).Json["access_token"]!;

        Assert.That(Send("GET", "me", token).Status, Is.EqualTo(200));
        Assert.That(Send("GET", "boards/time", session).Status, Is.EqualTo(200));
        Assert.That(Send("GET", "boards/time", token).Status, Is.EqualTo(401), "for letters, not for boards");
        Assert.That(Send("GET", "me", session).Status, Is.EqualTo(401), "for boards, not for letters");
        Assert.That(Send("POST", "api/v1/statuses", token, new() { ["status"] = "hello" }).Status, Is.EqualTo(401), "for letters, not for posts");
        Assert.That(Send("GET", "me", stranger).Status, Is.EqualTo(401), "signed with another key");
        Assert.That(Send("GET", "me", token[..^4] + "AAAA").Status, Is.EqualTo(401), "changed");
        Assert.That(Send("POST", "boards/login", token, new() { ["title"] = "another game" }).Status, Is.EqualTo(400));
        m_service.Now = m_service.Now.AddDays(91);
        Assert.That(Send("GET", "me", token).Status, Is.EqualTo(401), "too old");
    }

    [Test]
    public void WhoeverGuessesPasswordsMustWait()
    {
        NewAccount("Half");
        NewAccount("Other");
        JsonObject right = Person("Half"), wrong = Person("Half");
        wrong["password"] = "1234";
        for (int guess = 0; guess < 10; guess++) Assert.That(LogIn(wrong), Is.EqualTo(403));
        Assert.That((LogIn(wrong), LogIn(right), LogIn(Person("Other"))), Is.EqualTo((429, 429, 200)), "only that account waits");
        m_service.Now = m_service.Now.AddSeconds(31);
        Assert.That(LogIn(right), Is.EqualTo(200));

        int LogIn(JsonObject who) => (int)Send("POST", "accounts/login", null, (JsonObject)who.DeepClone()).Status;
    }

    [Test]
    public void ALetterBelongsToWhomItWasSent()
    {
        (string half, _) = NewAccount("Half");
        (string other, string id) = NewAccount("Other");
        (string third, _) = NewAccount("Third");
        Assert.That(Send("POST", "me/apprequests", half, new() { ["message"] = "FB_SEND_LIFE", ["data"] = "'); drop table requests; --", ["to"] = new JsonArray(id) }).Status, Is.EqualTo(200));
        JsonNode letter = Send("GET", "me/apprequests", other).Json["data"]![0]!;
        Assert.That((string?)letter["data"], Is.EqualTo("'); drop table requests; --"));
        Assert.That(Send("GET", "me/apprequests", third).Json["data"]!.AsArray(), Is.Empty);
        Assert.That(Send("DELETE", (string)letter["id"]!, third).Status, Is.EqualTo(404));
        Assert.That(Send("DELETE", (string)letter["id"]!, other).Status, Is.EqualTo(200));
        Assert.That(Send("POST", "me/apprequests", half, new() { ["message"] = "FB_SEND_LIFE", ["data"] = new string('x', 1000), ["to"] = new JsonArray(id) }).Status, Is.EqualTo(400), "some of these, and the game reads none any more");
    }

    [Test]
    public void NobodyElseGetsAnAnswer()
    {
        NewAccount("Half");
        foreach ((string header, string value) in ((string, string)[])[("Host", "evil.example"), ("Origin", "http://evil.example")])
        {
            using HttpRequestMessage request = new(HttpMethod.Get, m_service.Address);
            request.Headers.TryAddWithoutValidation(header, value);
            using HttpClient client = new();
            Assert.That(client.Send(request).StatusCode, Is.EqualTo(HttpStatusCode.BadRequest), header);
        }
        Assert.That(Send("GET", "storage/halvanes/AdsConfig.json", null).Status, Is.EqualTo(200));
        Assert.That(Send("GET", "storage/halvanes/..%2f..%2fservice.db", null).Status, Is.EqualTo(404));
        m_service.Kill();
        foreach (string file in Directory.EnumerateFiles(m_service.Folder)) Assert.That(File.ReadAllBytes(file).AsSpan().IndexOf("open sesame"u8), Is.Negative, $"{file} holds a password");
        m_service.Restart();
    }

    /// <summary>It is Wednesday.</summary>
    [TestCase("DAILY_LEADERBOARD", "2030-01-03T00:00:00Z")]
    [TestCase("WEEKLY_LEADERBOARD", "2030-01-07T00:00:00Z")]
    public void ABoardBeginsAnewAtMidnight(string board, string next)
    {
        string session = (string)Send("POST", "boards/login", NewAccount("Half").Token, new() { ["title"] = "halvanes" }).Json["session"]!;
        Assert.That((string?)Send("GET", $"boards/scores/{board}", session).Json["next_reset"], Is.EqualTo(next));
    }

    [Test]
    public async Task WhatWasSharedStandsOnItsPageAsItWasTyped()
    {
        (string token, _) = NewAccount("Half");
        string posts = (string)Send("POST", "posts/login", token, []).Json["access_token"]!;
        Send("POST", "api/v1/statuses", posts, new() { ["status"] = "look <b>here</b>" });
        using HttpClient client = new();
        Assert.That(await client.GetStringAsync(new Uri(m_service.Address, "posts")), Does.Contain("Half Coin").And.Contain("look &lt;b&gt;here"));
    }

    [Test]
    public void TwoQuickPressesMakeOneCoupon()
    {
        string key = File.ReadAllText(Path.Combine(m_service.Folder, "coupon.key")), code = AES_ECB.Encrypt("""{"email":"a@bc.de","password":"x"}""", key);
        Send("POST", "api/user", null, new() { ["code"] = code, ["username"] = "Vuz" });
        string token = (string)Send("POST", "api/login", null, new() { ["code"] = code }).Json["data"]!["token"]!;
        JsonNode one = Send("POST", "api/coupon/keys", token, new() { ["limitKey"] = 1 }, bearer: false).Json["data"]![0]!;
        int[] made = [.. Enumerable.Range(0, 6).AsParallel().Select(_ => Send("POST", "api/coupon/create", token, new() { ["id"] = (string)one["_id"]!, ["key"] = (string)one["key"]! }, bearer: false).Status)];
        Assert.That(made.Count(status => status == 200), Is.EqualTo(1));
        Assert.That(Send("PUT", "api/user/somebody", token, new() { ["username"] = "Me", ["birthYear"] = 1 }, bearer: false).Status, Is.EqualTo(403));
        Assert.That(Send("GET", "api/user", token).Status, Is.EqualTo(401), "this one wants the bare token");
    }

    /// <summary>A full disk leaves empty files, a broken one worse.</summary>
    [TestCase("service.db", "This is no database, and never was one.")]
    [TestCase("token.key", "")]
    [TestCase("coupon.key", "")]
    public void WhatIsDamagedBeginsAnew(string file, string text)
    {
        m_service.Kill();
        File.WriteAllText(Path.Combine(m_service.Folder, file), text);
        m_service.Restart();
        (string token, _) = NewAccount("Half");
        Assert.That(Send("GET", "me", token).Status, Is.EqualTo(200));
        Assert.That(File.ReadAllText(Path.Combine(m_service.Folder, "coupon.key")), Has.Length.EqualTo(16));
    }

    /// <summary>Whatever the game asks of it: it plays on, nothing fails, and nobody stays logged in who isn't.</summary>
    [TestCase("gone", null)]
    [TestCase("silent", "")]
    [TestCase("hangs up", "\r\n")]
    [TestCase("nonsense", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\nConnection: close\r\n\r\n{\"data\":7")]
    [TestCase("other things", "HTTP/1.1 200 OK\r\nContent-Length: 47\r\nConnection: close\r\n\r\n{\"data\":[1,null,{\"from\":[]}],\"success\":\"maybe\"}")]
    [TestCase("says all twice", "HTTP/1.1 200 OK\r\nContent-Length: 39\r\nConnection: close\r\n\r\n{\"data\":1,\"data\":2,\"error\":1,\"error\":2}")]
    [TestCase("half a character", "HTTP/1.1 200 OK\r\nContent-Length: 34\r\nConnection: close\r\n\r\n{\"time\":\"\\ud800\",\"token\":\"\\ud800\"}")]
    [TestCase("a damaged letter", "HTTP/1.1 200 OK\r\nContent-Length: 17\r\nConnection: close\r\n\r\n{\"data\":[],\"\u00f3\":7}")]
    [TestCase("no longer knows him", "HTTP/1.1 401 Unauthorized\r\nContent-Length: 2\r\nConnection: close\r\n\r\n[]")]
    [TestCase("broken", "HTTP/1.1 500 Internal Server Error\r\nContent-Length: 0\r\nConnection: close\r\n\r\n")]
    public void TheGamePlaysOn(string service, string? answer)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Service = m_service.Address;
        game.World.Prefs.Set(ServiceSettings.COUPON_KEY, File.ReadAllText(Path.Combine(m_service.Folder, "coupon.key")));
        FacebookManager.Instance.FbLogin();
        game.Step(60);
        foreach (string field in (string[])["FirstName", "LastName", "Password"]) game.World.Find(field)!.Get<TextField>()!.Text = "Half";
        game.Click("NewButton");
        OwnService.WaitFor(game, GameManager.I.IsPlayfabLoggedIn);
        OwnService.WaitFor(game, KVOAdsHandler.Instance.IsRewardBasedVideoLoaded);

        using TcpListener bad = new(IPAddress.Loopback, 0);
        bad.Start();
        game.Service = new Uri($"http://127.0.0.1:{((IPEndPoint)bad.LocalEndpoint).Port}/");
        if (answer == null) bad.Stop();
        else _ = Serve(bad, answer);

        int told = 0;
        PlayfabBackendHandler boards = PlayfabBackendHandler.Instance;
        FacebookManager.Instance.FetchData();
        FacebookManager.Instance.FetchProfile(_ => told++);
        FacebookManager.Instance.ShareFB();
        FacebookManager.Instance.SendLife("somebody", "");
        KVOTwitterHandler.Instance.Share();
        boards.RequestGetTime(_ => told++, _ => told++);
        boards.SubmitLeaderboard([GameManager.DAILY_LEADERBOARD], 5);
        boards.GetLeaderboard(GameManager.DAILY_LEADERBOARD, 20, true, FilterType.Global);
        boards.GetAccountInfo("somebody", (_, _) => told++);
        boards.GetUserData();
        boards.UpdateUserData("a", "b", () => told++, _ => told++);
        boards.UpdateDisplayName("a", () => told++, _ => told++);
        boards.LoginFBAccount("a");
        HStorage.Instance.Download("AdsConfig.json", _ => told++);
        HRemoteCfg.FetchData(() => told++);
        TovraManager.Instance.LoginUser("a@bc.de", "x");
        TovraManager.Instance.SigninUser("a", "a@bc.de", "x");
        KVOAdsHandler.Instance.RequestAds();
        long begin = Environment.TickCount64;
        game.Step(120);
        Assert.That(Environment.TickCount64 - begin, Is.LessThan(60_000), "nobody waits for it: that would take ten seconds each time");
        if (answer != "") OwnService.WaitFor(game, () => told >= 7);
        game.Step(60);
        Assert.That((TovraManager.Instance.IsLogin, game.World.Scenes.Active), Is.EqualTo((false, "HomeScene")));
        Assert.That(RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.SHOP), Is.True, "what was fetched can still be shown");
    }

    private static async Task Serve(TcpListener listener, string answer)
    {
        List<TcpClient> silent = [];
        try
        {
            while (true)
            {
                TcpClient client = await listener.AcceptTcpClientAsync();
                silent.Add(client);
                if (answer.Length == 0) continue;
                int read = await client.GetStream().ReadAsync(new byte[4096]);
                if (read == 0) continue;
                await client.GetStream().WriteAsync(Encoding.Latin1.GetBytes(answer));
                client.Close();
            }
        }
        catch (Exception problem) when (problem is SocketException or IOException or ObjectDisposedException)
        {
            silent.ForEach(client => client.Dispose());
        }
    }

    private (string Token, string Id) NewAccount(string name)
    {
        JsonNode made = Send("POST", "accounts", null, Person(name)).Json;
        return ((string)made["access_token"]!, (string)made["user_id"]!);
    }

    private static JsonObject Person(string name) => new() { ["first_name"] = name, ["last_name"] = "Coin", ["password"] = "open sesame", ["picture"] = 0 };

    private (int Status, JsonNode Json) Send(string method, string path, string? token, JsonObject? body = null, Uri? service = null, bool bearer = true)
    {
        using HttpRequestMessage request = new(new HttpMethod(method), new Uri(service ?? m_service.Address, path)) { Content = body == null ? null : JsonContent.Create(body) };
        if (token != null) request.Headers.TryAddWithoutValidation("Authorization", bearer ? $"Bearer {token}" : token);
        using HttpClient client = new();
        using HttpResponseMessage response = client.Send(request);
        string text = new StreamReader(response.Content.ReadAsStream()).ReadToEnd();
        return ((int)response.StatusCode, text.StartsWith('{') ? JsonNode.Parse(text)! : new JsonObject());
    }
}
