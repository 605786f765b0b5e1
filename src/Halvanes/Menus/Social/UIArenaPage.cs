namespace Halvanes;

/// <summary>The arena's lobby.</summary>
public sealed class UIArenaPage : UIPage
{
    private const float FADE_SPEED = 3f;

    protected override void OnActivated()
    {
        base.OnActivated();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicMainMenu");
    }

    public override void OnButtonClicked(Button button)
    {
        switch (button.Object.Name)
        {
            case "PlayButton":
                LoadDataForLevel.m_levelSelected = LevelInfo.Arena;
                SoundManager.PlaySoundEvent("event:/ui/ButtonPlay");
                Leave(SceneEnum.LoadLevelArenaScene);
                break;
            case "SubmitScoreButton":
                int score = World.Prefs.Int(GameManager.DAILY_LEADERBOARD) + 1;
                GameManager.I.SubmitScore(score);
                World.Prefs.Set(GameManager.DAILY_LEADERBOARD, score);
                SoundManager.PlaySoundEvent("event:/ui/UiNotification");
                break;
            case "BackButton":
                Leave(SceneEnum.HomeScene);
                break;
        }
    }

    public override void OnBackButtonDown() => Leave(SceneEnum.HomeScene);

    private void Leave(SceneEnum scene)
    {
        Enable(false);
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.LoadSceneAsync(scene.ToString(), FADE_SPEED);
    }
}
