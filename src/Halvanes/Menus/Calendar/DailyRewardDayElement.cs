namespace Halvanes;

/// <summary>A day of the calendar, and what it brings.</summary>
public sealed class DailyRewardDayElement : Component
{
    public int m_dayIndex;                               // from 0
    public int m_coinReward;
    public GiftBonusInfo[] m_listGiftBonus = [];
    public bool m_isBonusMoreTurn;                       // of the wheel
    public Label m_tmpDay = null!;
    public Label? m_tmpCoinReward;
    public Picture m_imgBgTitleDay = null!;

    protected override void OnActivated() => UpdateInfo();

    public void UpdateInfo()
    {
        if (m_tmpCoinReward is not null) m_tmpCoinReward.Text = $"x{m_coinReward} <sprite=0>";
    }

    public void ShowDayNormal(Sprite? background) => ShowDay(theLocalizer.Format("MENU_REWARD_DAY", m_dayIndex + 1), background);
    public void ShowDayRecive(Sprite? background) => ShowDay(theLocalizer.GetText("MENU_REWARD_TODAY"), background);

    /// <summary>All of it, before anything is shown: whoever leaves now has it.</summary>
    public void Give()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        PlayerSaveData player = store.GetPlayerData();
        store.AddCoins((uint)m_coinReward, false);
        foreach (GiftBonusInfo gift in m_listGiftBonus) player.m_boosters[(int)gift.m_boosterType] += gift.m_amount;
        if (m_isBonusMoreTurn) player.m_spinCount++;
        MissionHandler.I.OnGetCoinWithSpin(m_coinReward);
        store.Save();
    }

    /// <summary>Holds up the coins, and the rest once the player has seen them.</summary>
    public IEnumerator<Wait> ReciveGift(UIDailyRewardPage page)
    {
        if (UIReward.I is not { } reward) yield break;
        string title = theLocalizer.GetText("MENU_YOU_GOT_TITLE");
        reward.ShowReward(title, page.m_sprCoin, m_coinReward, theLocalizer.GetText("MENU_GIFT_COIN"));
        UICoinDropPage.I?.ShowCoins(2 * m_coinReward);
        while (reward.IsEnabled()) yield return Wait.Frame;
        foreach (GiftBonusInfo gift in m_listGiftBonus)
        {
            reward.ShowReward(title, GameCfg.I!.m_shopCfgs.m_boosterItems[(int)gift.m_boosterType].m_icon, gift.m_amount, GetNameBoosterByType(gift.m_boosterType));
            yield return Wait.Frame;
        }
        if (m_isBonusMoreTurn) reward.ShowReward(title, page.m_sprTurn, 1, theLocalizer.GetText("MENU_GIFT_TURN"));
    }

    public static string GetNameBoosterByType(PlayerManager.Booster booster) => theLocalizer.GetText(booster switch
    {
        PlayerManager.Booster.Miner => "SKILL_MINERHUNTER_NAME",
        PlayerManager.Booster.MatrixBomb => "GUN_MATRIXBOMB_NAME",
        PlayerManager.Booster.Shield => "SKILL_SHIELD_NAME",
        PlayerManager.Booster.FullHealth => "MENU_BOOSTER_FULL_HEALTH",
        _ => "SKILL_STOPTIMER_NAME",
    });

    private void ShowDay(string title, Sprite? background)
    {
        m_tmpDay.Text = title;
        m_imgBgTitleDay.Sprite = background;
    }
}
