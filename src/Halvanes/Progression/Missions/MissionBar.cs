namespace Halvanes;

/// <summary>Here missions pay: their stars fly to the row of stars, and a full row pays coins and a booster.</summary>
public sealed class MissionBar : UIPage
{
    private const float START = 1f, FULL = 0.5f, FLIGHT = 0.5f;      // seconds: before the first star, before the reward, for a star
    private const float LANDS = 0.95f;                               // of its way: then the ring opens
    private const float SLIDE = 503f;                                // a row and its gap
    private const float ASIDE = 1400f, BELOW = -700f;                // out of any window
    private const float NEAR = 1f;                                   // canvas units
    private const float BESIDE = -72f;                               // of the coins, while a booster stands beside them
    private const float DARK = 0.62f;

    public UIMissionElement[] m_listUImissionElement = [];           // by slot
    public UIMissionElement m_missionNext = null!;                   // the spare one: the next mission comes in on it
    public SceneObject m_objStarDrop = null!;                        // the star that flies
    public StarOrder m_starBar = null!;
    public Area m_rectMissionBar = null!;                            // the panel of the rows
    public Button m_btnBgDarkContinue = null!;                       // behind the reward; a press goes on
    public Picture m_bgDark = null!;
    public Area m_objGroupReward = null!;
    public UIMovHelper m_levelUpMoveHelper = null!;                  // says that all stars are there
    public Button m_btnBack = null!;
    public Label m_tmpCoinReward = null!;
    public Label m_tmpStarsPay = null!;                              // says so before it happens
    public SceneObject m_boosterHolder = null!;
    public Picture m_imgIconBoosterReward = null!;
    public CircleEffect m_circleEffect = null!;
    public UIMovHelper m_coinHolder = null!, m_clerk = null!;          // make room for the reward
    public SwitchSkin m_hero = null!;
    public float m_speedMissionSlide = 16f, m_speedMovement = 10f;   // share of the rest, per second
    public float m_starBarScale = 1.2f;                              // while it is paid

    private Area m_starArea = null!;
    private Vector2 m_pStarBarOrigin, m_pMissionBarOrigin;
    private int m_maxStarMission, m_amountStarCurrent;
    private bool m_isContinue;

    public static MissionBar? I { get => Only<MissionBar>.One; private set => Only<MissionBar>.One = value; }

    protected override void OnCreated()
    {
        I = this;
        m_starArea = m_starBar.Object.Get<Area>()!;
        (m_pStarBarOrigin, m_pMissionBarOrigin) = (m_starArea.At, m_rectMissionBar.At);
        base.OnCreated();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        MissionHandler.HAVE_MISSION_COMPLETE = false;
        (m_starArea.At, m_rectMissionBar.At) = (m_pStarBarOrigin, m_pMissionBarOrigin);
        m_starBar.Object.LocalScale = Vector2.One;
        m_objStarDrop.SetActive(false);
        ShowReward(false);
        UpdateStar();
        MissionHandler.I.OnValidate();
        for (int i = 0; i < m_listUImissionElement.Length; i++)
        {
            m_listUImissionElement[i].SetIndex(i);
            m_listUImissionElement[i].UpdateMisison(MissionHandler.I.GetMissionDescByIndex(i));
        }
        PayStars();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicShop");
        KVOAdsHandler.Instance.HideBanner();
    }

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    /// <summary>Not while stars fly.</summary>
    public bool IsCanSkip() => m_btnBack.Interactable;

    /// <summary>Pays all that is finished. Each star counts from the moment it leaves, so the game may end at any time.</summary>
    public void PayStars()
    {
        StopRoutines();
        StartRoutine(GiveStars());
    }

    public override void OnButtonClicked(Button button)
    {
        if (button == m_btnBgDarkContinue) m_isContinue = true;
        else base.OnButtonClicked(button);
    }

    protected override void Close()
    {
        m_isContinue = true;
        if (!m_btnBack.Interactable) return;
        MissionHandler.HAVE_MISSION_COMPLETE = false;
        UserStorageHandler.Instance.Save();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicMainMenu");
        base.Close();
    }

    private void UpdateStar()
    {
        m_maxStarMission = MissionHandler.I.GetLevelStar();
        m_amountStarCurrent = MissionHandler.I.GetCurrentStar();
        m_starBar.ConfigMissionStar(theLocalizer.GetText(MissionHandler.I.GetLevelName()), m_maxStarMission, m_amountStarCurrent);
        m_starBar.Object.SetActive(m_maxStarMission > 0);    // after the last row there is none
        if (MissionManager.I is not { } all) return;
        bool gift = all.GetBoosterReward(MissionHandler.I.GetLevel()) != PlayerManager.Booster.Invalid;
        m_tmpStarsPay.Text = theLocalizer.Format(gift ? "MENU_STARS_PAY_GIFT" : "MENU_STARS_PAY", all.GetCoinsReward(MissionHandler.I.GetLevel()));
    }

    private IEnumerator<Wait> GiveStars()
    {
        m_btnBack.Interactable = !IsFull() && FindFinished() < 0;
        if (m_btnBack.Interactable) yield break;
        while (m_fTransitionFactor <= 0.99f) yield return Wait.Frame;
        yield return Wait.Seconds(START);
        if (IsFull()) yield return Wait.For(PayRow());    // the game ended just then
        for (int row = FindFinished(); row >= 0; row = FindFinished()) yield return Wait.For(DoneSubMissionAnim(row));
        UserStorageHandler.Instance.Save();
        m_btnBack.Interactable = true;
        if (MissionManager.I!.IsReachMaxLevel()) Close();
    }

    private bool IsFull() => m_maxStarMission > 0 && m_amountStarCurrent >= m_maxStarMission;
    private int FindFinished() => Array.FindIndex(m_listUImissionElement, static row => row.IsFinish());

    private IEnumerator<Wait> DoneSubMissionAnim(int missionIndex)
    {
        UIMissionElement row = m_listUImissionElement[missionIndex];
        MissionDesc mission = row.GetCurrMissionDesc()!;
        for (int i = 0; mission.STAR > 0; i++)
        {
            yield return Wait.For(StarMoveDown(row.GetStar(i), mission));
            if (IsFull()) yield return Wait.For(PayRow());
            if (MissionManager.I!.IsReachMaxLevel()) yield break;
        }
        yield return Wait.For(Slide(missionIndex));
    }

    private IEnumerator<Wait> StarMoveDown(SceneObject star, MissionDesc mission)
    {
        MissionHandler.I.TakeStar(mission);
        Vector3 start = star.Position, target = m_starBar.GetStarTarget(m_amountStarCurrent).Position;
        star.Get<Picture>()!.Colour = default;    // its place stays free, so that the others don't move
        m_objStarDrop.Position = start;
        m_objStarDrop.SetActive(true);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectStarDrop");
        bool landing = false;
        for (float time = 0f; time <= FLIGHT; time += Delta)
        {
            float way = MathF.Pow(time / FLIGHT, 7f);
            m_objStarDrop.Position = Vector3.Lerp(start, target, way);
            if (way > LANDS && !landing)
            {
                landing = true;
                m_circleEffect.StartEffect(target);
            }
            yield return Wait.EndOfFrame;
        }
        m_circleEffect.StartEffect(target);
        m_starBar.SetGotStar(m_amountStarCurrent++);
        m_objStarDrop.SetActive(false);
    }

    /// <summary>The next mission pushes the finished one out.</summary>
    private IEnumerator<Wait> Slide(int missionIndex)
    {
        UIMissionElement old = m_listUImissionElement[missionIndex], next = m_missionNext;
        Area from = old.Object.Get<Area>()!, to = next.Object.Get<Area>()!;
        Vector2 place = from.At, way = new(SLIDE, 0f);
        next.UpdateMisison(MissionHandler.I.GetNewMission(old.GetCurrMissionDesc()!));
        UserStorageHandler.Instance.Save();
        next.Object.SetActive(true);
        for (float rest = 1f; rest * SLIDE > NEAR; rest *= 1f - MathF.Min(m_speedMissionSlide * Delta, 1f))
        {
            to.At = place + way * rest;
            from.At = to.At - way;
            yield return Wait.EndOfFrame;
        }
        to.At = place;
        old.Object.SetActive(false);
        for (int i = 0; i < old.m_objStarGroup!.Children.Count; i++) old.GetStar(i).Get<Picture>()!.Colour = Colour.White;
        next.SetIndex(missionIndex);
        (m_listUImissionElement[missionIndex], m_missionNext) = (next, old);
    }

    /// <summary>The row is full: it comes to the middle, pays, and waits for a press. The new one takes its place.</summary>
    private IEnumerator<Wait> PayRow()
    {
        yield return Wait.Seconds(FULL);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectFinishMission");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/applause");
        m_tmpCoinReward.Object.SetActive(false);
        m_boosterHolder.SetActive(false);
        ShowReward(true);
        m_hero.m_vuzSkel?.SetAnim("Win", true);
        yield return Wait.For(MoveBars(Vector2.Zero, m_pMissionBarOrigin with { X = ASIDE }, m_starBarScale, DARK));
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectShowRewardMission");
        foreach (SceneObject star in m_starBar.Stars)
        {
            if (star.IsOn) yield return Wait.For(AnimPopup.Popup(star, 0f, 1f, 20f, 30f));
        }
        for (float rest = 1f; rest * -BELOW > NEAR; rest *= 1f - MathF.Min(m_speedMovement * Delta, 1f))
        {
            m_objGroupReward.At = new Vector2(0f, BELOW * rest);
            yield return Wait.EndOfFrame;
        }

        MissionManager all = MissionManager.I!;
        int level = MissionHandler.I.GetLevel(), coins = all.GetCoinsReward(level);
        PlayerManager.Booster booster = all.GetBoosterReward(level);
        MissionHandler.I.LevelUp();
        HAnalytics.LogEvent("FINISH_MISSION", HAnalytics.GetParameter("FINISH_MISSION", ""));
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectMissionRewardGift");
        m_isContinue = false;
        Area price = m_tmpCoinReward.Object.Get<Area>()!;
        price.At = price.At with { X = booster == PlayerManager.Booster.Invalid ? 0f : BESIDE };
        if (coins != 0)
        {
            m_tmpCoinReward.Text = $"{coins}<sprite=0>";
            yield return Wait.For(AnimPopup.Popup(m_tmpCoinReward.Object, 0f, 1f, 20f, 15f));
        }
        if (booster != PlayerManager.Booster.Invalid)
        {
            m_imgIconBoosterReward.Sprite = GameCfg.I!.m_shopCfgs.m_boosterItems[(int)booster].m_icon;
            yield return Wait.For(AnimPopup.Popup(m_boosterHolder, 0f, 1f, 20f, 15f));
        }
        while (!m_isContinue) yield return Wait.Frame;

        SoundManager.UIMoveOut();
        UpdateStar();
        m_objGroupReward.Object.SetActive(false);
        m_levelUpMoveHelper.SetParentStatus(true);
        m_hero.m_vuzSkel?.SetAnim("IdleLoop", true);
        if (!all.IsReachMaxLevel()) yield return Wait.For(MoveBars(m_pStarBarOrigin, m_pMissionBarOrigin, 1f, 0f));
        ShowReward(false);
    }

    private IEnumerator<Wait> MoveBars(Vector2 stars, Vector2 rows, float scale, float dark)
    {
        while (Vector2.Distance(m_starArea.At, stars) > NEAR || Vector2.Distance(m_rectMissionBar.At, rows) > NEAR)
        {
            float share = MathF.Min(m_speedMovement * Delta, 1f);
            m_starArea.At = Vector2.Lerp(m_starArea.At, stars, share);
            m_rectMissionBar.At = Vector2.Lerp(m_rectMissionBar.At, rows, share);
            m_starBar.Object.LocalScale = Vector2.Lerp(m_starBar.Object.LocalScale, new Vector2(scale), share);
            m_bgDark.Colour = m_bgDark.Colour with { A = (byte)float.Lerp(m_bgDark.Colour.A, dark * byte.MaxValue, share) };
            yield return Wait.EndOfFrame;
        }
        (m_starArea.At, m_rectMissionBar.At, m_starBar.Object.LocalScale) = (stars, rows, new Vector2(scale));
    }

    private void ShowReward(bool shows)
    {
        m_btnBgDarkContinue.Object.SetActive(shows);
        m_objGroupReward.Object.SetActive(shows);
        m_objGroupReward.At = new Vector2(0f, BELOW);
        m_bgDark.Colour = m_bgDark.Colour with { A = 0 };
        m_levelUpMoveHelper.SetParentStatus(!shows);
        m_coinHolder.SetParentStatus(shows);
        m_clerk.SetParentStatus(shows);
    }
}
