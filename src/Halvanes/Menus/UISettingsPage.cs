using Facebook;

namespace Halvanes;

/// <summary>Sound, music and films, on or off.</summary>
public sealed class UISettingsPage : UIPage
{
    public Button m_btnSound = null!, m_btnMusic = null!, m_btnFilms = null!;
    public Picture m_imgSoundStatus = null!, m_imgMusicStatus = null!, m_imgFilmsStatus = null!;
    public Sprite? m_sprOn, m_sprOff;
    public Button m_btnCredit = null!;
    public Button m_btnAbout = null!, m_btnRateUs = null!;    // hidden while there is no such page
    public SceneObject m_loginButtonObj = null!, m_logoutButtonObj = null!;

    protected override void OnActivated()
    {
        base.OnActivated();
        UpdateSoundStatus();
        UpdateMusicStatus();
        UpdateFilmsStatus();
        m_btnAbout.Object.SetActive(AppInfo.HasHome);
        m_btnRateUs.Object.SetActive(AppInfo.HasStore);
        KVOAdsHandler.Instance.ShowBanner();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_loginButtonObj.SetActive(!FacebookManager.IsLoggedIn());
        m_logoutButtonObj.SetActive(FacebookManager.IsLoggedIn());
    }

    public void UpdateSoundStatus() => m_imgSoundStatus.Sprite = SoundManager.ON ? m_sprOn : m_sprOff;
    public void UpdateMusicStatus() => m_imgMusicStatus.Sprite = MusicManager.ON ? m_sprOn : m_sprOff;
    public void UpdateFilmsStatus() => m_imgFilmsStatus.Sprite = KVOAdsHandler.Instance.NoVideo ? m_sprOff : m_sprOn;

    public override void OnButtonClicked(Button button)
    {
        if (button == m_btnSound)
        {
            SoundManager.PlaySoundEvent("event:/ui/UiSwitchOnOff");    // heard once more before it goes off
            SoundManager.Toggle();
            UpdateSoundStatus();
        }
        else if (button == m_btnMusic)
        {
            SoundManager.PlaySoundEvent("event:/ui/UiSwitchOnOff");
            MusicManager.Toggle();
            UpdateMusicStatus();
        }
        else if (button == m_btnFilms)
        {
            SoundManager.PlaySoundEvent("event:/ui/UiSwitchOnOff");
            KVOAdsHandler.Instance.NoVideo = !KVOAdsHandler.Instance.NoVideo;
            UpdateFilmsStatus();
        }
        else if (IsButtonClicked(button, "FBLogoutButton"))
        {
            SoundManager.Click();
            GameManager.I.Logout();
        }
        else if (button.Object.Name is "FBLoginButton" or "FBShareButton" or "TwitterShareButton" or "CouponsButton") GoOnline(button.Object.Name);
        else
        {
            base.OnButtonClicked(button);
            if (button == m_btnCredit)
            {
                Enable(false);
                HomeManager.I?.m_creditUI.Enable(true);
            }
            else if (button == m_btnAbout) AppInfo.AboutUs();
            else if (button == m_btnRateUs) AppInfo.RateUs();
        }
    }

    protected override void Close() => FuncBack();

    public void FuncBack()
    {
        Enable(false);
        KVOAdsHandler.Instance.HideBanner();
        if (HomeManager.I is { } home) UIHandler.I?.GotoMenu(home.m_homeUI, true);
    }

    private static void GoOnline(string button)
    {
        SoundManager.Click();
        if (ServiceSettings.Address == null)
        {
            UIMessageBox.Tell("ONLINE_NOT_ONLINE", "ONLINE_NOT_ONLINE2");
            return;
        }
        KVOAdsHandler.Instance.HideBanner();
        switch (button)
        {
            case "FBLoginButton": FacebookManager.Instance.FbLogin(); break;
            case "FBShareButton": FacebookManager.Instance.ShareFB(); break;
            case "TwitterShareButton": KVOTwitterHandler.Instance.Share(); break;
            case "CouponsButton": UIHandler.I?.GetMenu<UITovraPage>()?.OpenTovraUI(); break;
        }
    }
}
