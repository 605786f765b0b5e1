namespace Halvanes;

/// <summary>The coins of a run, counted once more on the win page. They are the player's already; a film adds as many again.</summary>
public sealed class RewardBonus : Component
{
    private const int FEW_COINS = 50;            // aren't worth a panel; and a count takes so many steps
    private const float POP_SPEED = 7f, SETTLE_SPEED = 2.5f, POP_SIZE = 1.2f;
    private const int SOUND_EVERY = 6;           // steps

    public SceneObject m_objIconGold = null!, m_textYouGot = null!, m_textCoinBonus = null!;
    public Label m_tmpCoinGet = null!;
    public SceneObject m_objTut = null!;         // what a film would bring
    public SceneObject m_btVideoAds = null!;     // its button
    public SceneObject m_btnNext = null!;
    public bool m_isDoubleCoinBonus;             // it was watched

    private int m_coinGet = 100, m_count;
    private bool m_canNext;

    protected override void OnActivated()
    {
        ResetMe();
        if (m_coinGet > FEW_COINS) StartRoutine(ShowReward());
        else Object.GetAbove<UIWinPage>()?.ShowPanelCountScore();
    }

    public void SetCoinReward(int amount) => m_coinGet = amount;

    public void ResetMe()
    {
        m_objIconGold.LocalScale = m_textYouGot.LocalScale = m_textCoinBonus.LocalScale = Vector2.Zero;
        m_count = 0;
        m_tmpCoinGet.Text = "0";
        m_btVideoAds.SetActive(false);
        m_objTut.SetActive(false);
        m_btnNext.SetActive(false);
        m_canNext = m_isDoubleCoinBonus = false;
    }

    public IEnumerator<Wait> ShowReward()
    {
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ItemPopup");
        yield return Wait.For(Pop(m_objIconGold));
        UICoinDropPage.I?.ShowCoins(3 * m_coinGet);
        yield return Wait.For(Pop(m_textYouGot));
        yield return Wait.For(Pop(m_textCoinBonus));
        for (int step = 1; m_count < m_coinGet; step++)
        {
            m_count = Object.GetAbove<UIWinPage>()?.TakeSkip() == true ? m_coinGet : m_count + m_coinGet / FEW_COINS;
            m_tmpCoinGet.Text = $"{m_count}";
            if (step % SOUND_EVERY == 0) SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupCoin");
            yield return Wait.Frame;
        }
        m_tmpCoinGet.Text = $"{m_coinGet}";
        m_objTut.Get<Label>()!.Text = $"{theLocalizer.GetText("MENU_VIDEO_ADS_RECIVE_BONUS")} {m_coinGet}<sprite=0>";
        m_objTut.SetActive(KVOAdsHandler.Instance.HasNetwork);
        m_btVideoAds.SetActive(KVOAdsHandler.Instance.HasNetwork);
        m_btnNext.SetActive(true);
        m_canNext = true;
    }

    public void WatchVideo()
    {
        if (!RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.ADS_DOUBLECOIN, default, OnWatched))
        {
            UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
            return;
        }
        m_objTut.SetActive(false);
        m_btVideoAds.SetActive(false);
    }

    public void GetDoubleCoin()
    {
        m_isDoubleCoinBonus = true;
        UserStorageHandler.Instance.AddCoins((uint)m_coinGet, false);
        m_tmpCoinGet.Text = $"{2 * m_coinGet}";
        StartRoutine(Pop(m_tmpCoinGet.Object));
    }

    public void ButtonNext()
    {
        if (!m_canNext) return;
        Object.GetAbove<UIWinPage>()?.ShowPanelCountScore();
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ReciveReward");
    }

    private void OnWatched(bool toTheEnd)
    {
        if (toTheEnd) GetDoubleCoin();
    }

    private static IEnumerator<Wait> Pop(SceneObject target) => AnimPopup.Popup(target, 0f, POP_SIZE, 1f, POP_SPEED, SETTLE_SPEED);
}
