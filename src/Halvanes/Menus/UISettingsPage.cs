namespace Halvanes;

/// <summary>Sound and music, on or off.</summary>
public sealed class UISettingsPage : UIPage
{
    public Button m_btnSound = null!, m_btnMusic = null!;
    public Picture m_imgSoundStatus = null!, m_imgMusicStatus = null!;
    public Sprite? m_sprOn, m_sprOff;

    protected override void OnActivated()
    {
        base.OnActivated();
        UpdateSoundStatus();
        UpdateMusicStatus();
        KVOAdsHandler.Instance.ShowBanner();
    }

    public void UpdateSoundStatus() => m_imgSoundStatus.Sprite = SoundManager.ON ? m_sprOn : m_sprOff;
    public void UpdateMusicStatus() => m_imgMusicStatus.Sprite = MusicManager.ON ? m_sprOn : m_sprOff;

    public override void OnButtonClicked(Button button)
    {
        if (IsButtonClicked(button, "BackButton")) FuncBack();
        else if (button == m_btnSound)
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
    }

    public override void OnBackButtonDown() => FuncBack();

    public void FuncBack()
    {
        SoundManager.Click();
        Enable(false);
        KVOAdsHandler.Instance.HideBanner();
        if (HomeManager.I is { } home) UIHandler.I?.GotoMenu(home.m_homeUI, true);
    }
}
