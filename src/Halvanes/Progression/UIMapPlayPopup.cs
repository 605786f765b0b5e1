namespace Halvanes;

/// <summary>The card of a level: what is known of it, the best run, boosters to take along, and the way in.</summary>
public sealed partial class UIMapPlayPopup : UIPage
{
    private const float FACT_WIDTH = 138f, WIDE_FACT = 197f;    // canvas units
    private const string NONE = "--";

    public Label m_textState = null!;
    public Label m_textCoinContinute = null!;
    public Label m_tmpTimeValue = null!, m_tmpEnemiesValue = null!, m_tmpSmashObjValue = null!, m_tmpScretAreaValue = null!;
    public Label m_tmpTimeScore = null!, m_tmpEnemiesScore = null!, m_tmpSmashObjScore = null!, m_tmpScretAreaScore = null!, m_tmpTotalScore = null!;
    public Label m_characterNameText = null!, m_characterLevelText = null!;
    public Label m_levelDetailText = null!;
    public SceneObject m_transfScoreContent = null!, m_transfContinueContent = null!;    // best run; check point
    public SceneObject m_panelContinue = null!, m_panelPlay = null!;                     // the buttons for each
    public UIBoosterItem[] m_listBoosterItem = [];

    public SceneObject m_timeFact = null!;
    public Area[] m_otherFacts = [];

    public Button m_playButton = null!, m_goOnButton = null!;
    public SceneObject m_filmButton = null!;

    private int m_coinContinute = 1000;
    private bool m_showBoosterTUT;

    private static LevelInfo Info => MapHandler.I!.GetInfoLevelCurrent();

    protected override void OnActivated()
    {
        base.OnActivated();
        if (!MapHandler.I.Exists()) return;
        ResetMissions();
        m_coinContinute = GameCfg.I!.m_shopCfgs.m_items[0].m_amount;
        UpdateInfo();
        CheckMyCheckPoint();
        UserStorageHandler store = UserStorageHandler.Instance;
        m_characterNameText.Text = theLocalizer.GetText($"CHARACTER_{(CharacterResources.Character)store.GetPlayerData().m_currCharacter}_NAME");
        m_characterLevelText.Text = $"{theLocalizer.GetText("MENU_LEVEL")} {store.GetCharacterLevel(-1) + 1:D2}";
        m_showBoosterTUT = store.GetPlayerData().m_showBooster && store.GetLastLevelID(false) > 1;
    }

    /// <summary>From wherever the player ends the game.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        World.Quitting += GiveBackAtTheEnd;
    }

    protected override void OnDestroyed() => World.Quitting -= GiveBackAtTheEnd;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        HideAllGlow();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        UnfoldMissions();
        DescribeBoosters();
        if (m_showBoosterTUT && m_fTransitionFactor > OPEN && IsEnabled()) IntroduceBoosters();
        Steering keys = Object.Get<Steering>()!;
        if (IsEnabled() && IsOnTopUI() && !keys.Waits && keys.Chosen is null && World.Input.Take(Key.Space))
            keys.Main[0].Click();    // on the map that key has opened the card
    }

    public void UpdateInfo()
    {
        m_textState.Text = $"{theLocalizer.GetText("STATE")} {Info.m_mapID + 1}-{Info.m_levelID + 1}";
        SetDescText(theLocalizer.GetText($"{MapHandler.I!.GetLevelLoc(Info)?.GetDescText()}_DESC"));
    }

    public void SetDescText(string text) => m_levelDetailText.Text = text;

    /// <summary>Whoever has left a flag in this level can go on from there; everybody else sees his best run.</summary>
    public void CheckMyCheckPoint()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        store.GetLevelOrCreateNew(Info);
        bool flag = store.GetCheckPointData().IsCurrCheckPoint(Info);
        m_transfContinueContent.SetActive(flag);
        m_panelContinue.SetActive(flag);
        m_filmButton.SetActive(KVOAdsHandler.Instance.HasNetwork);
        Object.Get<Steering>()!.Main = [flag ? m_goOnButton : m_playButton];    // one press never loses the flag
        m_transfScoreContent.SetActive(!flag);
        m_panelPlay.SetActive(!flag);
        m_textCoinContinute.Text = $"{m_coinContinute}<sprite=0>";
        m_textCoinContinute.Colour = UpgradeButton.InkOf(m_coinContinute);
        if (!flag) ShowLevelDataInfo();
    }

    public void ShowLevelDataInfo()
    {
        if (UserStorageHandler.Instance.GetLevel(Info) is not { m_finishedCount: > 0 } level)
        {
            ResetLevelDataInfo();
            return;
        }
        var best = level.Best;
        int time = best.Time * GameCfg.TIME_RATIO, enemies = best.Enemies * GameCfg.ENEMYKILL_RATIO;
        int boxes = best.Objects * GameCfg.OBJECTSMASH_RATIO, secrets = best.Secrets * GameCfg.AREASECRET_RATIO;
        ShowTime(time > 0);    // else nobody has taken it
        Show(m_tmpTimeValue, $"{best.Time / 60:00}:{best.Time % 60:00}", m_tmpTimeScore, time);
        Show(m_tmpEnemiesValue, Share(best.Enemies, level.m_enemiesMax), m_tmpEnemiesScore, enemies);
        Show(m_tmpSmashObjValue, Share(best.Objects, level.m_objectSmashMax), m_tmpSmashObjScore, boxes);
        Show(m_tmpScretAreaValue, Share(best.Secrets, level.m_areaSecretMax), m_tmpScretAreaScore, secrets);
        m_tmpTotalScore.Text = $"{time + enemies + boxes + secrets}";
    }

    public void ResetLevelDataInfo()
    {
        ShowTime(false);
        ReadOnlySpan<Label> numbers =
        [
            m_tmpEnemiesValue, m_tmpSmashObjValue, m_tmpScretAreaValue,
            m_tmpTimeScore, m_tmpEnemiesScore, m_tmpSmashObjScore, m_tmpScretAreaScore, m_tmpTotalScore,
        ];
        foreach (Label label in numbers) label.Text = NONE;
    }

    /// <summary>Without it the others take its room.</summary>
    private void ShowTime(bool shows)
    {
        m_timeFact.SetActive(shows);
        foreach (Area fact in m_otherFacts) fact.Size = fact.Size with { X = shows ? FACT_WIDTH : WIDE_FACT };
    }

    /// <summary>As the results say it: a keeper's guests come on top, and so does a television's box.</summary>
    private static string Share(int count, int most) => $"{Math.Min(count, most)}/{most}";

    private static void Show(Label value, string text, Label scoreLabel, int score)
    {
        value.Text = text;
        scoreLabel.Text = $"{score}";
    }

    private void IntroduceBoosters()
    {
        m_showBoosterTUT = false;
        UIInformPage.instance?.ShowText(theLocalizer.GetText("TUT_BOOSTER_UNLOCK"), autoHide: false, left: true);
        UserStorageHandler.Instance.GetPlayerData().m_showBooster = false;
        UserStorageHandler.Instance.Save();
    }
}
