namespace Halvanes;

// What its buttons do.
public sealed partial class UIMapPlayPopup
{
    private const string ASK_PLAY_CONTINUTE = "ASK_PLAY_CONTINUTE", GOTO_SHOP = "GOTO_SHOP";

    public override void OnButtonClicked(Button button)
    {
        if (m_showBoosterTUT) return;
        string name = button.Object.Name;
        if (name == "DarkPanel" && !m_currentMissionBarShow) return;
        if (name.Contains("BoosterButton", StringComparison.Ordinal))
        {
            if (button.Object.Get<UIBoosterItem>() is { } item) ChooseBooster(item);
            return;
        }
        base.OnButtonClicked(button);
        if (name is "MissionExitButton" or "DarkPanel") m_currentMissionBarShow = false;
        else if (name == "MissionButton")
        {
            m_currentMissionBar.UpdateMissions();
            m_currentMissionBarShow = !m_currentMissionBarShow;
        }
        if (name.Contains("PlayButton", StringComparison.Ordinal))
        {
            if (!UserStorageHandler.Instance.CheckExistCheckPoint()) PlayGameLostCheckPoint();
            else UIMessageBox.Ask(ASK_PLAY_CONTINUTE, "ASK_PLAY_CONTINUTE_DESC", this, ASK_PLAY_CONTINUTE, loses: true);
        }
        else if (name.Contains("UpgradeButton", StringComparison.Ordinal))
        {
            Close();
            UIHandler.I?.GotoMenu(typeof(UIUpgradePage));
        }
        else if (name.Contains("ResetButton", StringComparison.Ordinal))
        {
            UIMessageBox.Ask("ASK_RESET_CHECKPOIN", "ASK_PLAY_CONTINUTE_DESC", this, ASK_PLAY_CONTINUTE, loses: true);
        }
        else if (name.Contains("PlayFreeButton", StringComparison.Ordinal))
        {
            if (!RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.CHECK_POINT, default, OnWatched)) UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
        }
        else if (name.Contains("MoreCoinButton", StringComparison.Ordinal)) PlayContinuteWithCoin();
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (buttonSent != MB.YES) return;
        if (sID == ASK_PLAY_CONTINUTE) PlayGameLostCheckPoint();
        if (sID != GOTO_SHOP) return;
        OnExitBoosterHandler();    // its price may be what he is short of
        UIHandler.I?.GotoMenu(typeof(UIShopPage));
    }

    /// <summary>From the beginning. The flag goes, wherever it stands.</summary>
    public void PlayGameLostCheckPoint() => Play(UserStorageHandler.Instance.GetCheckPointData().ResetCheckPoint);
    public void PlayGameWithCheckPoint() => Play();

    public void PlayContinuteWithCoin()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        if (!store.CanBuyByCoins(m_coinContinute)) NotEnoughCoin(m_coinContinute);
        else
        {
            HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.SPEND, AK.COINS), HAnalytics.GetParameter("CHECKPOINT", (float)m_coinContinute));
            store.RemoveCoins((uint)m_coinContinute, true);
            Play();
        }
    }

    public void NotEnoughCoin(int price) => UIMessageBox.TellPrice(price, this, GOTO_SHOP);

    /// <summary>Gives a chosen booster back.</summary>
    public void OnExitBoosterHandler()
    {
        if (UIBoosterItem.m_selectedItem is { } item) GiveBack(item);
    }

    public void HideAllGlow()
    {
        foreach (UIBoosterItem item in m_listBoosterItem) item.m_glow.SetActive(false);
    }

    public static void SoundEffectSelectBooster(UIBoosterItem item)
    {
        string? sound = item.m_type switch
        {
            PlayerManager.Booster.Miner => "PickupSupporter",
            PlayerManager.Booster.MatrixBomb => "PickupWeapon",
            PlayerManager.Booster.Shield => "PickupShield",
            PlayerManager.Booster.SlowTimer => "PickupClockTick",
            PlayerManager.Booster.FullHealth => "PickupHealth",
            _ => null,
        };
        if (sound is not null) SoundManager.PlaySoundEvent($"event:/gameplay/Pickup/{sound}");
    }

    private void ChooseBooster(UIBoosterItem item)
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        if (store.GetPlayerData().m_showBooster)
        {
            UIMessageBox.Tell("MENU_BOOSTER_LOCKED", "MENU_BOOSTER_LOCKED_CONTENT");
            return;
        }
        bool drops = item.IsSelected();
        OnExitBoosterHandler();
        if (drops) return;
        if (!store.CanBuyByCoins(item.GetPrice()))
        {
            NotEnoughCoin(item.GetPrice());
            return;
        }
        HideAllGlow();
        SoundManager.PlaySoundEvent("event:/ui/UiSetTick");
        item.SetTick(true);
        PlayerManager.BoosterPrice = item.GetPrice();
        store.RemoveCoins((uint)item.GetPrice(), false);
        SoundEffectSelectBooster(item);
    }

    /// <summary>A booster that is paid and never used.</summary>
    private void GiveBackAtTheEnd()
    {
        OnExitBoosterHandler();
        if (PlayerManager.HasBooster()) GiveBack(m_listBoosterItem[(int)PlayerManager.GetActivedBooster()]);
        if (UserStorageHandler.Instance.IsDirty()) UserStorageHandler.Instance.Save();
    }

    private static void GiveBack(UIBoosterItem item)
    {
        UserStorageHandler.Instance.AddCoins((uint)PlayerManager.BoosterPrice, false);    // he may have been given one since
        item.SetTick(false);
    }

    private void OnWatched(bool toTheEnd)
    {
        if (toTheEnd) PlayGameWithCheckPoint();
    }

    protected override void Close()
    {
        OnExitBoosterHandler();
        Enable(false);
        SoundManager.UIMoveOut();
    }

    private void Play(Action? beforeSave = null)
    {
        Enable(false);
        UIMapPage.I?.Enable(false);
        UIMapOverlayPage.I?.Enable(false);
        MapHandler.I?.m_staminaUI.Enable(false);
        SoundManager.PlaySoundEvent("event:/ui/ButtonPlay");
        beforeSave?.Invoke();
        UserStorageHandler.Instance.RemoveKeys(1, true);
        UIBoosterItem.m_selectedItem = null;    // it is used now
        FadeOutScreen.LoadSceneAsync(LoadDataForLevel.GetLoadLevelSceneFromLevelInfo(LoadDataForLevel.m_levelSelected).ToString(), 2f);
    }
}
