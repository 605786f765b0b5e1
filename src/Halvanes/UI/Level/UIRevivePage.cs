using System.Globalization;

namespace Halvanes;

/// <summary>Offers another life. The hero is in pieces, and can be put together for coins or films.</summary>
public sealed class UIRevivePage : UIPage
{
    public enum State { Invalid = -1, Start = 0, IdleLoop = 1, Revive = 2, Count = 3 }

    private const float REVIVE_TIME = 2.667f;      // seconds until he stands
    private const float HEART_BEAT = 1f;           // seconds
    private const float BEAT = 0.08f;              // how much the ring widens
    private const float BEAT_OUT = 0.1f, BEAT_BACK = 0.23f;
    private const string GOTO_SHOP = "GOTO_SHOP";

    private static readonly string[] l_animNames = ["start", "Idle_Loop", "Revive"];

    public UIShopItem m_reviveItem = null!;
    public Button m_freeVideoButton = null!;
    public Label m_videoText = null!;
    public Puppet m_skelGraphic = null!;
    public SceneObject? m_ring;
    public SceneObject? m_film;                    // around the one for films
    public Label m_laterText = null!, m_laterDesc = null!;

    private int m_videoCount, m_videoNeeded = 1;
    private bool m_waittingForVideo, m_isAnimationRunning;
    private bool m_isGranted;                      // paid: nothing takes it back
    private bool m_leadsBack;                      // to the flag or the start, without a stop
    private State m_state, m_oldState = State.Invalid;
    private float m_countTimeHeartBeep = HEART_BEAT;

    public bool IsAnimationRunning => m_isAnimationRunning;
    public State GetState() => m_state;
    protected override bool WaitsForFingers => true;

    protected override void OnActivated()
    {
        base.OnActivated();
        m_isGranted = m_waittingForVideo = false;
        m_videoCount = 0;
        UpdatePrice();
        m_skelGraphic.Clear();
        m_skelGraphic.Skin = HeroPortrait.CurrentSkin;
        m_oldState = State.Invalid;
        SetAnimation(State.Start);
        ShowButton(true);
        m_film?.SetActive(KVOAdsHandler.Instance.HasNetwork);
        ShowWayOn();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_freeVideoButton.Interactable = !m_waittingForVideo && !m_isGranted && KVOAdsHandler.Instance.IsRewardBasedVideoLoaded();
        if (IsKeyDown(Key.R)) m_reviveItem.Object.Get<Button>()!.Click();    // Enter never pays
        if (IsKeyDown(Key.F)) m_freeVideoButton.Click();
        if (m_state == State.Start && !m_isAnimationRunning) SetAnimation(State.IdleLoop);
        if (m_state != State.IdleLoop) return;
        m_countTimeHeartBeep -= Delta;
        if (m_countTimeHeartBeep >= 0f) return;
        m_countTimeHeartBeep = HEART_BEAT;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectHeartBeep");
        BeatRing();
    }

    /// <summary>Every revive of a run costs more than the one before.</summary>
    public void UpdatePrice()
    {
        int power = Math.Max(0, Level.I?.GetReviveCount() ?? 0);
        m_videoNeeded = 1 << power;
        ShowVideosLeft();
        m_reviveItem.ResetMe();
        m_reviveItem.SetPrice((power + 1) * m_reviveItem.m_price);
        m_reviveItem.SetFree(UserStorageHandler.Instance.GetPlayerData().m_freeReiveCount > 0);
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (m_isGranted) return;
        switch (button.Object.Name)
        {
            case "NoButton":
                ShowButton(false);
                GiveUp(m_leadsBack);
                SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectNoHeartFail");
                SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectNoRevive");
                break;
            case "WatchVideoButton":
                WatchVideo();
                break;
            case "ReviveItem":
                Buy();
                break;
        }
    }

    protected override void Close()
    {
        if (!m_isGranted) GiveUp(leadsBack: false);
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (buttonSent != MB.YES || sID != GOTO_SHOP) return;
        UIHandler.I?.GotoMenu(typeof(UIShopPage));
        KVOAdsHandler.Instance.HideBanner();
    }

    /// <summary>A revive video has closed.</summary>
    public void OnRewared(bool rewarded)
    {
        m_waittingForVideo = false;
        if (rewarded)
        {
            KVOAdsHandler.Instance.ResetRewardedVideoFlags();
            m_videoCount++;
            HAnalytics.LogEvent("PLAYER", HAnalytics.GetParameter("REVIVE", "VIDEOADS"));
            if (m_videoCount >= m_videoNeeded) Grant();
            ShowVideosLeft();
        }
        Level.I?.OnVideoShown();
        KVOAdsHandler.Instance.RequestRewaredVideo();
    }

    /// <summary>Where Enter leads back to, and what that costs.</summary>
    private void ShowWayOn()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        LevelInfo? info = Level.I?.m_LevelPlatform.m_info;
        store.GetKeyData().UpdateTimer(out _);    // one may have grown during the run
        bool hasKey = store.HaveEnoughKeys(1), hasFlag = info is not null && store.GetCheckPointData().IsCurrCheckPoint(info);
        int price = (hasFlag ? GameCfg.I!.m_shopCfgs.m_items[0].m_amount : 0) + (hasKey ? 0 : UIStaminaPage.KeyPrice);
        m_leadsBack = info is { IsNormalLevel: true } && store.CanBuyByCoins(price);
        (string way, string cost) = info is not { IsNormalLevel: true } ? ("MENU_GIVE_UP", "MENU_GIVE_UP_DESC")
            : !m_leadsBack ? ("MENU_TO_MAP", hasKey ? "MENU_CHECKPOINT_WAITS" : "MENU_NO_KEY")
            : (hasFlag ? "MENU_TO_CHECKPOINT" : "MENU_TO_START", !hasKey ? "MENU_NEW_KEY_PRICE" : hasFlag ? "MENU_CHECKPOINT_PRICE" : "MENU_START_PRICE");
        m_laterText.Text = theLocalizer.GetText(way);
        m_laterDesc.Text = theLocalizer.Format(cost, price);
    }

    private void GiveUp(bool leadsBack)
    {
        MapHandler.LEADS_BACK = leadsBack;
        Enable(false);
        Level.I?.GameOver();
        KVOAdsHandler.Instance.HideBanner();
    }

    private void WatchVideo()
    {
        if (!KVOHelper.IsOnline()) UIMessageBox.Tell("ONLINE_NOT_ONLINE", "ONLINE_NOT_ONLINE2");
        else if (!RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.REVIVE, default, OnRewared)) UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
        else
        {
            Level.I?.OnVideoShow();
            m_waittingForVideo = true;
            HAnalytics.LogEvent("VIDEOADS", HAnalytics.GetParameter("REVIVE", ""));
        }
    }

    /// <summary>A free revive goes first, then coins. Who has neither can go to the shop.</summary>
    private void Buy()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        int price = (int)m_reviveItem.m_price;
        if (store.GetPlayerData().m_freeReiveCount > 0)
        {
            store.GetPlayerData().m_freeReiveCount--;
            store.Save();
        }
        else if (store.CanBuyByCoins(price)) store.RemoveCoins((uint)price, true);
        else
        {
            UIMessageBox.TellPrice(price, this, GOTO_SHOP);
            return;
        }
        m_reviveItem.OnItemBought();
        Grant();
    }

    private void Grant()
    {
        m_isGranted = true;
        ShowButton(false);
        SetAnimation(State.Revive);
        StartRoutine(Revive(false, REVIVE_TIME));
    }

    private static IEnumerator<Wait> Revive(bool free, float mTimeWait)
    {
        yield return Wait.Seconds(mTimeWait);
        Level.I?.Revive(free, false);
    }

    private void SetAnimation(State s)
    {
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        string clip = l_animNames[(int)s];
        bool loop = clip.Contains("Loop", StringComparison.Ordinal);
        m_isAnimationRunning = true;
        Playing playing = m_skelGraphic.Play(clip, loop);
        if (!loop) playing.Completed += () => m_isAnimationRunning = false;
    }

    /// <summary>The question goes with them.</summary>
    private void ShowButton(bool isShow)
    {
        foreach (UIMovHelper panel in m_moveUIs) panel.SetParentStatus(!isShow);
    }

    private void ShowVideosLeft() => m_videoText.Text = Math.Max(0, m_videoNeeded - m_videoCount).ToString(CultureInfo.InvariantCulture);

    private void BeatRing()
    {
        if (m_ring is null) return;
        World.Tweens.Scale(m_ring, new Vector2(1f + BEAT), BEAT_OUT).Then(() => World.Tweens.Scale(m_ring, Vector2.One, BEAT_BACK));
    }
}
