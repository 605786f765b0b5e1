using System.Globalization;
using System.Text.RegularExpressions;

namespace Halvanes;

/// <summary>The coupon machine. Each sheet that it prints is a panel: login, sign-up, profile, changes, the list, and in a level a new coupon.</summary>
public sealed partial class UITovraPage : UIPage
{
    private const float SHEET = 0.6f;        // seconds that a sheet takes out of the slot
    private const float HIDDEN = 480f;       // canvas units up in there
    private const float BESIDE = 0.05f;      // seconds between two new rows
    private const string NO_NAME = "NoName", NO_YEAR = "NA";
    private const string INPUT = "Input not valid", EMAIL = "Email not valid", USER = "User not valid";

    public SceneObject m_bg = null!, m_paper = null!;
    public SceneObject m_loginUI = null!, m_signinUI = null!, m_profileUI = null!, m_profileUpdateUI = null!, m_couponUI = null!, m_createCouponUI = null!;
    public SceneObject m_loadingUI = null!, m_messageUI = null!;
    public TextField m_loginEmail = null!, m_loginPass = null!, m_signinEmail = null!, m_signinName = null!, m_signinPass = null!, m_updateName = null!, m_updateBirthYear = null!;
    public Label m_profileName = null!, m_profileEmail = null!, m_profileBirthYear = null!, m_messageText = null!, m_createCouponText = null!;
    public SceneObject m_couponContainer = null!, m_noCouponItem = null!, m_couponButton = null!;
    public Template m_row = null!;

    private readonly List<UITovraCouponMessage> m_cachedList = [];

    private Action<string>? m_uiEvent;
    private int m_printed;    // sheets: what the last one has asked is not for this one

    /// <summary>"LoginDone", also after a failed one, and "CloseCouponButton". Whoever listens twice hears it once.</summary>
    public event Action<string> OnUIEvent { add => m_uiEvent = m_uiEvent - value + value; remove => m_uiEvent -= value; }

    private static TovraManager Coupons => TovraManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        HideAll();
    }

    /// <summary>His account, or the way to one.</summary>
    public void OpenTovraUI()
    {
        Enable(true);
        ShowBG(true);
        HideAll();
        if (Coupons.IsLogin) ShowProfile();
        else ShowLogin();
    }

    public void ShowLogin() => Print(m_loginUI);
    public void ShowSignin() => Print(m_signinUI);
    public void ShowLoading() => m_loadingUI.SetActive(true);
    public void HideLoading() => m_loadingUI.SetActive(false);
    public void ShowBG(bool enable) => m_bg.SetActive(enable);

    public void ShowMessage(bool show, string? message)
    {
        m_messageUI.SetActive(show);
        m_messageText.Text = message ?? "";
    }

    public void ShowCreateCoupon()
    {
        HideAll();
        Print(m_createCouponUI);
    }

    public void SetCreateCouponText(string text, bool show)
    {
        m_createCouponText.Text = text;
        m_createCouponText.Object.SetActive(show);
    }

    public void SetCreateCouponButton(bool show) => m_couponButton.SetActive(show);

    public void HideAll()
    {
        m_printed++;
        ReadOnlySpan<SceneObject> sheets = [m_loginUI, m_signinUI, m_profileUI, m_profileUpdateUI, m_couponUI, m_createCouponUI, m_loadingUI, m_messageUI];
        foreach (SceneObject sheet in sheets) sheet.SetActive(false);
    }

    public void ClearButtonEvent() => m_uiEvent = null;

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        switch (button.Object.Name)
        {
            case "LoginOKButton": LogIn(); break;
            case "SigninButton":
                HideAll();
                ShowSignin();
                break;
            case "LoginButton":
                HideAll();
                ShowLogin();
                break;
            case "SigninOKButton": SignUp(); break;
            case "UpdateButton": ShowUpdate(); break;
            case "UpdateOKButton": UpdateProfile(); break;
            case "CouponButton": ShowCoupons(); break;
            case "LogoutButton":
                Coupons.LogoutUser();
                HideAll();
                ShowLogin();
                break;
            case "CloseCouponButton": m_uiEvent?.Invoke("CloseCouponButton"); break;
        }
    }

    /// <summary>In a level whoever has opened it hears that it closes, and goes on.</summary>
    protected override void Close()
    {
        Enable(false);
        if (Level.I.Exists()) m_uiEvent?.Invoke("CloseCouponButton");
    }

    private void LogIn()
    {
        if (!IsValid(m_loginEmail.Text, m_loginPass.Text)) return;
        ShowLoading();
        Once(login => Coupons.OnLoginEvent += login, login => Coupons.OnLoginEvent -= login, error =>
        {
            HideLoading();
            if (error.Code == TovraErrorCode.Successed)
            {
                m_loginPass.Text = "";
                HideAll();
                ShowProfile();
                ShowMessage(true, "Login Successed!");
            }
            else ShowMessage(true, error.Message);
            m_uiEvent?.Invoke("LoginDone");
        });
        Coupons.LoginUser(m_loginEmail.Text, m_loginPass.Text);
    }

    private void SignUp()
    {
        if (m_signinName.Text.Length == 0)
        {
            ShowMessage(true, INPUT);
            return;
        }
        if (!IsValid(m_signinEmail.Text, m_signinPass.Text)) return;
        ShowLoading();
        Once(signin => Coupons.OnSigninEvent += signin, signin => Coupons.OnSigninEvent -= signin, error =>
        {
            HideLoading();
            if (error.Code != TovraErrorCode.Successed)
            {
                ShowMessage(true, error.Message);
                return;
            }
            m_signinPass.Text = "";
            HideAll();
            ShowLogin();
            ShowMessage(true, "Signin Successed, Please Login!");
        });
        Coupons.SigninUser(m_signinName.Text, m_signinEmail.Text, m_signinPass.Text);
    }

    private void ShowProfile()
    {
        Print(m_profileUI);
        FillProfile();
        if (!Coupons.IsLogin || Coupons.HasFullInfo()) return;
        ShowLoading();
        Once(changed => Coupons.OnUserChangedEvent += changed, changed => Coupons.OnUserChangedEvent -= changed, error =>
        {
            HideLoading();
            if (error.Code == TovraErrorCode.Successed) FillProfile();
        });
        Coupons.GetUserProfile();
    }

    private void FillProfile()
    {
        if (Coupons.User is not { } user) return;
        m_profileName.Text = user.m_displayName.Length > 0 ? user.m_displayName : NO_NAME;
        m_profileEmail.Text = user.m_email;
        m_profileBirthYear.Text = Year(user);
    }

    private void ShowUpdate()
    {
        HideAll();
        Print(m_profileUpdateUI);
        if (Coupons.User is not { } user) return;
        m_updateName.Text = user.m_displayName.Length > 0 ? user.m_displayName : NO_NAME;
        m_updateBirthYear.Text = Year(user);
    }

    private void UpdateProfile()
    {
        string name = m_updateName.Text;
        if (Coupons.User is not { } user) ShowMessage(true, USER);
        else if (name.Length == 0 || !int.TryParse(m_updateBirthYear.Text, CultureInfo.InvariantCulture, out int year)) ShowMessage(true, INPUT);
        else if (name != user.m_displayName || year != user.m_birthYear)
        {
            ShowLoading();
            Once(changed => Coupons.OnUserChangedEvent += changed, changed => Coupons.OnUserChangedEvent -= changed, error =>
            {
                HideLoading();
                if (error.Code != TovraErrorCode.Successed)
                {
                    ShowMessage(true, error.Message);
                    return;
                }
                HideAll();
                ShowProfile();
            });
            Coupons.UpdateUserProfile(name, year);
        }
    }

    private void ShowCoupons()
    {
        HideAll();
        Print(m_couponUI);
        foreach (UITovraCouponMessage row in m_cachedList) row.Object.SetActive(false);
        m_noCouponItem.SetActive(false);
        if (!Coupons.IsLogin) return;
        ShowLoading();
        int printed = m_printed;
        Coupons.GetHistory((error, coupons) =>
        {
            if (!this.Exists() || printed != m_printed) return;
            HideLoading();
            if (error.Code != TovraErrorCode.Successed) ShowMessage(true, error.Message);
            else if (coupons.Count == 0) m_noCouponItem.SetActive(true);
            else StartRoutine(FillRows(coupons));
        });
    }

    private IEnumerator<Wait> FillRows(List<TovraHistoryCoupon> coupons)
    {
        for (int i = 0; i < coupons.Count; i++)
        {
            if (i == m_cachedList.Count)
            {
                yield return Wait.Seconds(BESIDE);
                m_cachedList.Add(m_row.Create(m_couponContainer).Get<UITovraCouponMessage>()!);
            }
            m_cachedList[i].Object.SetActive(true);
            m_cachedList[i].SetCouponText(coupons[i].Coupon);
            m_cachedList[i].SetValueText($"{coupons[i].Value}xu");
            m_cachedList[i].SetExpiredText(DateTime.TryParse(coupons[i].ExpireAt, CultureInfo.InvariantCulture, out DateTime end)
                ? end.ToString("MMMM dd, yyyy H:mm:ss", CultureInfo.InvariantCulture) : "");
        }
    }

    /// <summary>A new sheet slides out of the slot.</summary>
    private void Print(SceneObject panel)
    {
        panel.SetActive(true);
        World.Tweens.Stop(m_paper);
        Vector3 place = m_paper.LocalPosition with { Y = 0f };
        m_paper.LocalPosition = place with { Y = HIDDEN };
        World.Tweens.Move(m_paper, place, SHEET, Ease.OutQuad);
    }

    /// <summary>Whatever is wrong is said at once.</summary>
    private bool IsValid(string email, string password)
    {
        if (password.Length == 0) ShowMessage(true, INPUT);
        else if (!MatchEmail().IsMatch(email)) ShowMessage(true, EMAIL);
        else return true;
        return false;
    }

    private void Once(Action<Action<TovraError, TovraUser?>> add, Action<Action<TovraError, TovraUser?>> remove, Action<TovraError> then)
    {
        int printed = m_printed;
        add(Hear);

        void Hear(TovraError error, TovraUser? user)
        {
            remove(Hear);
            if (this.Exists() && printed == m_printed) then(error);
        }
    }

    private static string Year(TovraUser user) => user.m_birthYear == 0 ? NO_YEAR : user.m_birthYear.ToString(CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\A(?:(?:[\w-]+\.)+[\w-]+|[a-zA-Z]|[\w-]{2,})@(?:(?:(?:[01]?\d{1,2}|25[0-5]|2[0-4]\d)\.){3}(?:[01]?\d{1,2}|25[0-5]|2[0-4]\d)|(?:[a-zA-Z0-9]+[\w-]+\.)+[a-zA-Z][a-zA-Z0-9-]{1,23})\z", RegexOptions.CultureInvariant)]
    private static partial Regex MatchEmail();
}
