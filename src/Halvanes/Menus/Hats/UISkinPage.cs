using System.Linq;

namespace Halvanes;

/// <summary>Hats: the hero tries them on, buys them and wears one.</summary>
public sealed class UISkinPage : UIPage
{
    private const string GOTO_SHOP = "GOTO_SHOP";

    public UISkinList m_hatList = null!;
    public UpgradeButton m_upgradeButton = null!;      // buys or puts on
    public SceneObject m_worn = null!;                 // in its place, while there is nothing to do
    public SwitchSkin m_hero = null!;
    public SceneObject[] m_listName = [];              // name plates, by CharacterResources.Character
    public Label m_tmpBarInfo = null!;                 // the hat's bonus
    public Particles m_effectChangeHat = null!;

    private UISkinNode? m_nodeSkinselectOld;           // pressed last
    private int m_maxCharIndex;                        // heroes that can be played

    private static UserStorageHandler Store => UserStorageHandler.Instance;

    protected override void OnActivated()
    {
        base.OnActivated();
        m_maxCharIndex = UIHandler.I?.GetUIPage<UIUpgradePage>()?.m_characters.Count(static hero => !hero.m_notAvailable) ?? 0;
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicShop");
        UpdateList();
    }

    /// <summary>A hat that was only tried on gives no bonus, not even on the page below, which opens while this one closes.</summary>
    public override void Enable(bool bEnable)
    {
        base.Enable(bEnable);
        if (bEnable) KVOAdsHandler.Instance.HideBanner();
        else CharacterResources.I?.TakeHat();
    }

    public override void OnButtonClicked(Button button)
    {
        string name = button.Object.Name;
        UISkinNode? node = button.Object.Get<UISkinNode>();
        if (node is not null) SoundManager.PlaySoundEvent("event:/ui/UiButtonSelectSkin");
        else if (name is "Button_Pre_Char" or "Button_Next_Char") SoundManager.PlaySoundEvent("event:/ui/UI_click2");
        else base.OnButtonClicked(button);

        if (node is not null) TryOn(node);
        else if (name == "Button_Pre_Char") ChangeHero(-1);
        else if (name == "Button_Next_Char") ChangeHero(1);
        else if (name == "CoinAddButton") UIHandler.I?.GotoMenu(typeof(UIShopPage));
        else if (name == "UpgradeButton" && m_hatList.GetSkillSelected() is { } chosen) BuyOrWear(chosen);
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (sID == GOTO_SHOP && buttonSent == MB.YES) UIHandler.I?.GotoMenu(typeof(UIShopPage));
    }

    /// <summary>The hero who plays, in the hat that he wears.</summary>
    private void UpdateList()
    {
        int hero = Store.GetPlayerData().m_currCharacter;
        for (int i = 0; i < m_listName.Length; i++) m_listName[i].SetActive(i == hero);
        m_hero.UpdateSkin();
        int worn = Store.GetCurrentHat();
        if (Array.Find(m_hatList.m_list, node => node.m_index == worn) is { } node) m_hatList.SetSelected(node);
        UpdateHatSkins();
        ShowBonus(worn);
    }

    private void UpdateHatSkins()
    {
        if (CharacterResources.I is not { } resources || GameCfg.I is not { } cfg) return;
        foreach (UISkinNode node in m_hatList.m_list)
        {
            Sprite? icon = resources.GetCurrResource().GetHatIcon(node.m_index);
            node.Object.SetActive(icon is not null);
            if (icon is null) continue;
            node.SetIcon(icon);
            node.SetPrice(cfg.m_shopCfgs.GetHatPrice(node.m_index));
            node.SetUsing(node.m_index == Store.GetCurrentHat());
            node.SetBought(Store.IsHatOwned(node.m_index));
        }
        if (m_hatList.GetSkillSelected() is not { } chosen) return;
        UpdateBuyButton(chosen);
        Object.Get<Steering>()!.First = chosen.Object.Get<Button>();
    }

    private void UpdateBuyButton(UISkinNode selected)
    {
        m_upgradeButton.SetUpgradeText("MB_BUY");
        m_upgradeButton.SetPrice(selected.GetPrice());
        m_upgradeButton.SetUnlock(selected.IsBought(), theLocalizer.GetText(selected.IsUsing() ? "MENU_USING" : "MENU_USE"));
        m_upgradeButton.Object.SetActive(!selected.IsUsing());
        m_worn.SetActive(selected.IsUsing());
        if (selected.IsUsing()) SoundManager.PlaySoundEvent("event:/ui/GearEquipment");
    }

    /// <summary>One that he owns stays on.</summary>
    private void TryOn(UISkinNode node)
    {
        PutOnHead(node);
        if (node.IsBought()) Wear(node);
        else UpdateHatSkins();
        if (node != m_nodeSkinselectOld && m_hero.m_vuzSkel?.m_hatSkin is { } hat)
        {
            m_effectChangeHat.Object.Position = hat.Object.Position;
            m_effectChangeHat.Play();
        }
        m_nodeSkinselectOld = node;
    }

    private void BuyOrWear(UISkinNode node)
    {
        if (node.IsUsing()) return;
        if (!node.IsBought())
        {
            int price = node.GetPrice();
            if (!Store.CanBuyByCoins(price))
            {
                UIMessageBox.TellPrice(price, this, GOTO_SHOP);
                return;
            }
            Store.RemoveCoins((uint)price, false);    // the new hat saves both
            Store.SetHatOwned(node.m_index);
            HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.SPEND, AK.COINS), HAnalytics.GetParameter("BUYHAT", (float)price));
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/applause");
            SoundManager.PlaySoundEvent("event:/ui/UI_BuySuccess");
            PutOnHead(node);
        }
        Wear(node);
    }

    private void PutOnHead(UISkinNode node)
    {
        m_hatList.SetSelected(node);
        m_hero.m_vuzSkel?.UpdateHat(node.m_index);
        ShowBonus(node.m_index);
    }

    private void Wear(UISkinNode node)
    {
        Store.GetPlayerData().GetCharacterData(-1).m_hatSkin = node.m_index;
        Store.Save();
        UpdateHatSkins();
        MissionHandler.I.OnChangeHat(1);
    }

    private void ShowBonus(int hat) => m_tmpBarInfo.Text = CharacterResources.I?.GetCurrResource().GetDesc(hat) ?? "";

    /// <summary>Saved with whatever is saved next.</summary>
    private void ChangeHero(int way)
    {
        if (m_maxCharIndex == 0) return;
        PlayerSaveData player = Store.GetPlayerData();
        player.m_currCharacter = (player.m_currCharacter + way + m_maxCharIndex) % m_maxCharIndex;
        Store.SetDirty();
        UpdateList();
    }
}
