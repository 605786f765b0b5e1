using System.Globalization;

namespace Halvanes;

/// <summary>A level is won: a cheer, the coins, then what the run was worth, line by line.</summary>
public sealed class UIWinPage : UIPage
{
    private const float TIME_WAIT = 0.02f;         // seconds between two steps of a count
    private const float PAUSE = 0.1f;              // seconds between two things that appear
    private const float POP_TIME = 0.25f;          // seconds
    private const float CHEER_TIME = 3f;           // seconds
    private const float LEAST_CHEER = 0.75f;       // before a press ends it: its banner has popped up
    private const float PALE = 0.4f;               // of a row that waits for its count
    private const int DIAMOND_LEVEL = 2;           // of each map: it hides one
    private const int MOST_STEPS = 50;             // of the enemies' count
    private const string COUNT_SOUND = "event:/ui/CountScore";

    public Label m_tmpEnemiesTitle = null!, m_tmpEnemiesValue = null!, m_tmpEnemiesScore = null!;
    public Label m_tmpSmashObjTitle = null!, m_tmpSmashObjValue = null!, m_tmpSmashObjScore = null!;
    public Label m_tmpSecretAreaTitle = null!, m_tmpSecretAreaValue = null!, m_tmpSecretAreaScore = null!;
    public Label m_tmpTotalTitle = null!, m_tmpTotalScore = null!;
    public Label m_tmpLevelTitle = null!, m_levelName = null!;
    public SceneObject m_btnContinute = null!;
    public SceneObject m_panelCountScore = null!;
    public SceneObject m_diamondMissed = null!;
    public SceneObject? m_congratulationFinish;
    public RewardBonus? m_rewarBonus;
    public SceneObject? m_bgFill;
    public Puppet? m_hero;                         // looks on

    private bool m_skip;                           // a press ends the cheer or the count that runs
    private int m_count, m_Value;

    protected override void OnActivated()
    {
        base.OnActivated();
        UpdateInfo();
        ResetMe();
        StartRoutine(ShowCongratulation(0f));
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_skip |= World.Input.WantsToGoOn;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        StopSoundCount();
    }

    public void UpdateInfo()
    {
        if (Level.I is { } level)
        {
            LevelInfo info = level.m_LevelPlatform.m_info;
            string name = level.Beaten is { } keeper ? theLocalizer.Format("MENU_KEEPER_BEATEN", keeper.Title) : info.GetName().ToUpperInvariant();
            m_tmpLevelTitle.Text = info.GetTitle();
            m_tmpLevelTitle.Object.SetActive(name.Length > 0);
            m_diamondMissed.SetActive(info is { IsNormalLevel: true, m_levelID: DIAMOND_LEVEL } && !UserStorageHandler.Instance.WasDiamondGet(info));
            m_levelName.Text = name.Length > 0 ? name : info.GetTitle();
        }
        if (m_hero is null) return;
        m_hero.Skin = HeroPortrait.CurrentSkin;
        m_hero.Play("IdleLoop", loop: true);
        Player.I?.ShowLosses(m_hero);
    }

    public void ResetMe()
    {
        m_bgFill?.SetActive(false);
        m_btnContinute.SetActive(false);
        foreach (Label title in (ReadOnlySpan<Label>)[m_tmpEnemiesTitle, m_tmpSmashObjTitle, m_tmpSecretAreaTitle]) RowOf(title).Alpha = PALE;
        ReadOnlySpan<Label> rows =
        [
            m_tmpEnemiesTitle, m_tmpSmashObjTitle, m_tmpSecretAreaTitle,
            m_tmpEnemiesValue, m_tmpSmashObjValue, m_tmpSecretAreaValue,
            m_tmpEnemiesScore, m_tmpSmashObjScore, m_tmpSecretAreaScore,
        ];
        foreach (Label text in rows) text.Object.SetActive(false);
        m_tmpTotalTitle.Object.SetActive(false);
        m_tmpTotalScore.Object.SetActive(false);
        m_panelCountScore.SetActive(false);
        m_rewarBonus?.Object.SetActive(false);
    }

    public IEnumerator<Wait> ShowCongratulation(float timeWait)
    {
        yield return Wait.Seconds(timeWait);
        m_congratulationFinish?.SetActive(true);
        m_skip = false;
        for (float time = 0f; time < (m_skip ? LEAST_CHEER : CHEER_TIME); time += Delta) yield return Wait.Frame;
        m_skip = false;
        NextCongratulation();
    }

    /// <summary>The coins' panel shows the scores when it is done: at once, if there is little to count.</summary>
    public void NextCongratulation()
    {
        m_congratulationFinish?.SetActive(false);
        m_bgFill?.SetActive(true);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ReciveReward");
        if (m_rewarBonus is not null) m_rewarBonus.Object.SetActive(true);
        else ShowPanelCountScore();
    }

    public void ShowPanelCountScore()
    {
        m_congratulationFinish?.SetActive(false);
        m_rewarBonus?.Object.SetActive(false);
        m_bgFill?.SetActive(true);
        m_panelCountScore.SetActive(true);
        StopRoutines();
        StartRoutine(Show());
    }

    /// <returns>Somebody has pressed something since the last answer: he doesn't want to wait.</returns>
    public bool TakeSkip()
    {
        bool skip = m_skip;
        m_skip = false;
        return skip;
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (IsButtonClicked(button, "ContinuteButton")) Leave();
    }

    /// <summary>Goes on where the page lets him.</summary>
    protected override void Close()
    {
        if (m_btnContinute.IsActive) Leave();
        else if (m_rewarBonus is { Object.IsActive: true } bonus) bonus.ButtonNext();
    }

    /// <summary>Whoever has just watched one is spared.</summary>
    public void ShowAds()
    {
        if (m_rewarBonus?.m_isDoubleCoinBonus != true) KVOAdsHandler.Instance.ShowInterstitial(true);
    }

    public void PlaySoundCount()
    {
        if (SoundManager.ON) SoundManager.PlaySoundLoop(COUNT_SOUND);
    }

    public void StopSoundCount() => SoundManager.StopSoundLoop(COUNT_SOUND);

    private void Leave()
    {
        Enable(false);
        MissionHandler.I.OnMissionReset();
        bool arena = Level.I?.m_LevelPlatform.m_info.IsArenaLevel == true;
        FadeOutScreen.LoadSceneAsync((arena ? SceneEnum.ArenaScene : SceneEnum.Stage001Scene).ToString(), 2f);
    }

    private IEnumerator<Wait> Show()
    {
        if (Level.I?.m_stats is not { } stats) yield break;
        m_btnContinute.SetActive(false);

        m_Value = stats.GetEnemiesKilled();
        BeginCount(m_tmpEnemiesTitle, m_tmpEnemiesValue);
        int step = Math.Max(1, m_Value / MOST_STEPS);
        while (m_count < m_Value)
        {
            Advance(step);
            ShowCount(m_tmpEnemiesValue, stats.GetEnemiesKillMax());
            yield return Wait.Seconds(TIME_WAIT);
        }
        yield return Wait.For(EndCount(m_tmpEnemiesValue, stats.GetEnemiesKillMax(), m_tmpEnemiesScore, stats.GetEnemiesKillScore()));
        yield return Wait.For(Count(m_tmpSmashObjTitle, m_tmpSmashObjValue, stats.GetSmashedObject(), stats.GetObjectSmashMax(), m_tmpSmashObjScore, stats.GetObjectsSmashScore()));
        yield return Wait.For(Count(m_tmpSecretAreaTitle, m_tmpSecretAreaValue, stats.GetSecretAreas(), stats.GetAreaSecretMax(), m_tmpSecretAreaScore, stats.GetAreaSecretScore()));

        m_tmpTotalTitle.Object.SetActive(true);
        m_tmpTotalScore.Text = ToText(stats.GetTotalScore());
        Pop(m_tmpTotalScore.Object);
        SoundManager.PlaySoundEvent("event:/ui/BonusScoreReward");
        if (Level.I is { } level && (stats.GetEnemiesKilled() > 0 || !level.m_player.IsDeath()))
            m_hero?.Play("Win", loop: true);    // whoever has beaten nobody and lies there is not glad
        yield return Wait.Seconds(PAUSE);
        Pop(m_btnContinute, Ease.InOutBack).Then(ShowAds);
    }

    private IEnumerator<Wait> Count(Label title, Label value, int count, int most, Label score, int points)
    {
        m_Value = count;
        BeginCount(title, value);
        while (m_count <= m_Value)
        {
            Advance(1);
            ShowCount(value, most);
            yield return Wait.Seconds(TIME_WAIT);
        }
        yield return Wait.For(EndCount(value, most, score, points));
    }

    private void BeginCount(Label title, Label value)
    {
        RowOf(title).Alpha = 1f;
        title.Object.SetActive(true);
        value.Object.SetActive(true);
        m_count = 0;
        m_skip = false;
        PlaySoundCount();
    }

    private void Advance(int step)
    {
        m_count = TakeSkip() ? m_Value : m_count + step;
    }

    private IEnumerator<Wait> EndCount(Label value, int most, Label score, int points)
    {
        StopSoundCount();
        m_count = m_Value;
        ShowCount(value, most);
        yield return Wait.Seconds(PAUSE);
        score.Text = ToText(points);
        Pop(score.Object);
        SoundManager.PlaySoundEvent("event:/ui/LastCountScore");
        yield return Wait.Seconds(PAUSE);
    }

    private Tween Pop(SceneObject target, Ease ease = Ease.OutQuad)
    {
        target.SetActive(true);
        target.LocalScale = Vector2.Zero;
        return World.Tweens.Scale(target, Vector2.One, POP_TIME, ease);
    }

    /// <summary>The guests of a keeper come on top: nobody sees 15 of 13.</summary>
    private void ShowCount(Label value, int most) => value.Text = $"{ToText(Math.Min(m_count, most))}/{ToText(most)}";
    private static Group RowOf(Label title) => title.Object.Parent!.Get<Group>()!;
    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
