using System.IO;

namespace Halvanes.Tests;

/// <summary>The coupon machine, from the first account to the list.</summary>
public class CouponTests
{
    private OwnService m_service = null!;
    private HeadlessGame m_game = null!;

    [SetUp]
    public void SetUp()
    {
        m_service = new OwnService();
        m_game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        m_game.Service = m_service.Address;
        m_game.World.Prefs.Set(ServiceSettings.COUPON_KEY, File.ReadAllText(Path.Combine(m_service.Folder, "coupon.key")));
    }

    [TearDown]
    public void TearDown()
    {
        m_game.Dispose();
        m_service.Dispose();
    }

    [Test]
    public void FromTheFirstAccountToTheList()
    {
        UITovraPage page = UIHandler.I!.GetMenu<UITovraPage>()!;
        page.OpenTovraUI();
        Type("LoginEmail", "vuz@half.example");
        Type("LoginPass", "secret");
        m_game.Click("LoginOKButton");
        WaitFor("EMAIL_NOT_EXIST");
        m_game.Click("SigninButton");
        m_game.Step(60);
        Type("SigninName", "Vuz");
        Type("SigninEmail", "vuz@half.example");
        Type("SigninPass", "secret");
        m_game.Click("SigninOKButton");
        WaitFor("Signin Successed, Please Login!");
        m_game.Step(60);
        m_game.Click("LoginOKButton");
        WaitFor("Login Successed!");
        OwnService.WaitFor(m_game, () => page.m_profileName.Text == "Vuz");
        string? made = null;
        TovraManager.Instance.GetAndCreateCoupon((_, coupon) => made = coupon);
        OwnService.WaitFor(m_game, () => made != null);
        m_game.Step(60);    // the sheet has come out
        m_game.Click("CouponButton");
        OwnService.WaitFor(m_game, () => page.m_couponContainer.GetBelow<UITovraCouponMessage>() is { Object.IsActive: true } row && row.m_coupon!.Text == made);

        void WaitFor(string message) => OwnService.WaitFor(m_game, () => page.m_messageUI.IsActive && page.m_messageText.Text == message);
    }

    /// <summary>Somebody has mistyped it in his settings.</summary>
    [TestCase("123"), TestCase("")]
    public void WithoutTheRightKeyNobodyGetsIn(string key)
    {
        m_game.World.Prefs.Set(ServiceSettings.COUPON_KEY, key);
        TovraError? told = null;
        TovraManager.Instance.OnLoginEvent += (error, _) => told = error;
        TovraManager.Instance.LoginUser("vuz@half.example", "secret");
        OwnService.WaitFor(m_game, () => told != null);
        Assert.That(told!.Value.Message, Is.EqualTo("WRONG_CODE"));
    }

    [Test]
    public void WhoeverListensTwiceHearsItOnce()
    {
        int heard = 0;
        TovraManager.Instance.OnLogoutEvent += Hear;
        TovraManager.Instance.OnLogoutEvent += Hear;
        TovraManager.Instance.LogoutUser();
        TovraManager.Instance.OnLogoutEvent -= Hear;
        TovraManager.Instance.LogoutUser();
        Assert.That(heard, Is.EqualTo(1));

        void Hear(TovraError error, TovraUser? user) => heard++;
    }

    private void Type(string field, string text)
    {
        m_game.Click(field);
        m_game.Type(text);
        m_game.Step(2);
    }
}
