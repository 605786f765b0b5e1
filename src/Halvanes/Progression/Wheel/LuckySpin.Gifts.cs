namespace Halvanes;

// What was won.
public sealed partial class LuckySpin
{
    private const int HATS = 5;      // from number 1 on: dearer ones must be bought

    private IEnumerator<Wait> PopupGiftResult()
    {
        int index = Segment;
        for (int i = 0; i < PULSES; i++) yield return Wait.For(Pop(m_gifts[index], 1f, 1f, 2f));
        GetReward(m_listGiftSpin[index]);
        m_hero.m_vuzSkel?.SetAnim("Win", false);
        while (UIReward.I?.IsEnabled() == true) yield return Wait.Frame;
        ButtonNext();
    }

    /// <summary>It is the player's and saved before he sees it.</summary>
    private void GetReward(GiftData gift)
    {
        switch (gift.m_giftType)
        {
            case GiftType.MoreTurns:
                Player.m_spinCount++;
                UpdateAmountTurn(Player.m_spinCount);
                Show(gift.m_sprite, gift.m_amount, theLocalizer.GetText(gift.m_text));
                break;
            case GiftType.HatSkin:
                GiftHat();
                break;
            case GiftType.ReviveFree:
                Player.m_freeReiveCount++;
                Show(gift.m_sprite, gift.m_amount, theLocalizer.GetText(gift.m_text));
                break;
            case GiftType.Booster:
                GiftBooster();
                break;
            default:
                GiftCoin(gift);
                break;
        }
    }

    private void GiftCoin(GiftData gift)
    {
        UserStorageHandler.Instance.AddCoins((uint)gift.m_amount, false);
        MissionHandler.I.OnGetCoinWithSpin(gift.m_amount);
        UICoinDropPage.I?.ShowCoins(2 * gift.m_amount);
        Show(gift.m_sprite, gift.m_amount, theLocalizer.GetText(gift.m_text));
    }

    /// <summary>One that the hero who plays doesn't own. When he has them all, it is many coins.</summary>
    private void GiftHat()
    {
        List<int> hats = [];
        for (int hat = 1; hat <= HATS; hat++)
        {
            if (!UserStorageHandler.Instance.IsHatOwned(hat)) hats.Add(hat);
        }
        if (hats.Count == 0)
        {
            GiftCoin(Find(GiftType.BigCoin));
            return;
        }
        int won = hats[World.Dice.Int(0, hats.Count)];
        UserStorageHandler.Instance.SetHatOwned(won);
        Show(CharacterResources.I?.GetCurrResource().GetHatIcon(won), 1, theLocalizer.GetText("MENU_HAT_GIFT"));
    }

    /// <summary>Whoever doesn't know boosters yet gets coins.</summary>
    private void GiftBooster()
    {
        if (Player.m_showBooster)
        {
            GiftCoin(Find(GiftType.Coin));
            return;
        }
        int booster = World.Dice.Int(0, (int)PlayerManager.Booster.Count);
        Player.m_boosters[booster]++;
        Show(GameCfg.I!.m_shopCfgs.m_boosterItems[booster].m_icon, 1, theLocalizer.GetText("MENU_BOOSTER"));
    }

    private GiftData Find(GiftType type) => Array.Find(m_listGiftSpin, gift => gift.m_giftType == type)!;

    private static void Show(Sprite? picture, int amount, string name)
    {
        UserStorageHandler.Instance.Save();
        UIReward.I?.ShowReward(theLocalizer.GetText("MENU_YOU_GOT_TITLE"), picture, amount, name);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/applause");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/SpinGetLuckyItem");
    }
}
