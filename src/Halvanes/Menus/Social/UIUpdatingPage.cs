using Facebook;
using KVO;

namespace Halvanes;

/// <summary>Brings the player's name and picture to the boards before he enters the arena. It closes by itself.</summary>
public sealed class UIUpdatingPage : UIPage
{
    private const float LOOK = 1f;        // seconds that the page stands before it asks anything
    private const float BREATH = 0.1f;    // seconds between two requests
    private const float FADE_SPEED = 3f;
    private const string LOGIN = "LOGIN", GET_FB_USERNAME = "GET_FB_USERNAME", UPDATE_INFO = "UPDATE_INFO";

    private bool m_isLogging, m_updatingInfo, m_pending;

    private static PlayfabBackendHandler Backend => PlayfabBackendHandler.Instance;
    private static FacebookManager Account => FacebookManager.Instance;
    private static bool IsAsking => UIMessageBox.instance is { } box && box.IsEnabled();

    protected override void OnActivated()
    {
        base.OnActivated();
        After(LOOK, CheckInfo);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!m_enabled || FacebookManager.IsBusy || GameManager.I.IsLoggingIn || Backend.IsBusy()) return;
        if (m_isLogging)
        {
            if (!GameManager.I.IsPlayfabLoggedIn()) Ask("PLAYFAB_LOGIN_FAILED", "PLAYFAB_LOGIN_FAILED_CONTENT", LOGIN);
            m_isLogging = false;
        }
        else if (!m_updatingInfo && !IsAsking && GameManager.I.IsPlayfabLoggedIn()) UpdateInfo();
    }

    public override void OnBackButtonDown() => GoHome();

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (buttonSent != MB.YES) GoHome();
        else if (sID != LOGIN && GameManager.I.IsPlayfabLoggedIn())
        {
            StopRoutines();
            UpdateInfo();
        }
        else
        {
            m_isLogging = true;
            GameManager.I.Login();
        }
    }

    public void CheckInfo()
    {
        if (!m_enabled || m_updatingInfo || m_isLogging) return;
        if (GameManager.I.IsPlayfabLoggedIn()) UpdateInfo();
        else Ask("PLAYFAB_LOGIN", "PLAYFAB_LOGIN_CONTENT", LOGIN);
    }

    public void UpdateInfo()
    {
        m_updatingInfo = true;
        StartRoutine(OnUpdateInfo());
    }

    private IEnumerator<Wait> OnUpdateInfo()
    {
        yield return Wait.Frame;
        if (FacebookManager.GetUserName() is not { Length: > 0 })
        {
            m_pending = true;
            Account.FetchProfile(FetchProfileCallback);
            while (m_pending) yield return Wait.Frame;
            yield return Wait.Seconds(BREATH);
        }
        if (IsAsking || FacebookManager.GetUserName() is not { Length: > 0 } name) yield break;
        if (name != PlayfabBackendHandler.GetUserName())
        {
            m_pending = true;
            Backend.UpdateDisplayName(name, () => Done(() => PlayfabBackendHandler.SetUserName(name)), OnPlayfabError);
            while (m_pending) yield return Wait.Frame;
            yield return Wait.Seconds(BREATH);
        }
        if (IsAsking) yield break;
        string picture = Account.GetFBAvaraUrl();
        if (picture != PlayfabBackendHandler.GetUserAvataUrl())
        {
            m_pending = true;
            Backend.UpdateAvatarUrl(picture, () => Done(() => PlayfabBackendHandler.SetUserAvataUrl(picture)), OnPlayfabError);
            while (m_pending) yield return Wait.Frame;
            yield return Wait.EndOfFrame;
        }
        if (!IsAsking) Enable(false);
    }

    private void FetchProfileCallback(Answer answer)
    {
        m_pending = false;
        if ($"{answer.Text("last_name")} {answer.Text("first_name")}".Trim() is { Length: > 0 } name) FacebookManager.SetUserName(name);
        else Ask("PLAYFAB_LOGIN_FAILED", "PLAYFAB_LOGIN_FAILED_CONTENT", GET_FB_USERNAME);
    }

    private void Done(Action note)
    {
        note();
        m_pending = false;
    }

    private void OnPlayfabError(string error)
    {
        m_pending = false;
        Ask("PLAYFAB_LOGIN_FAILED", "PLAYFAB_LOGIN_FAILED_CONTENT", UPDATE_INFO);
    }

    private void Ask(string title, string text, string id)
    {
        if (this.Exists() && m_enabled) UIMessageBox.Ask(title, text, this, id);
    }

    private static void GoHome() => FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.HomeScene), FADE_SPEED);
}
