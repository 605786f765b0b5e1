namespace Halvanes;

/// <summary>Coins become levels.</summary>
public sealed partial class UIUpgradePage
{
    public UpgradeButton m_upgradeButton = null!;
    public SceneObject m_btnUpgrade = null!;       // all that belongs to it
    public SceneObject m_btUpgradeGlow = null!;    // the coins suffice
    public SceneObject m_enterKey = null!;         // names the key that buys
    public PickupUpgrade m_pickupUpgrade = null!;
    public bool m_isCanUpgradePickup = true;       // no weapon or helper is being celebrated

    private bool m_waitsForChoice;                 // else Enter buys

    private Steering Keys => Object.Get<Steering>()!;
    private Button BuyButton => m_upgradeButton.Object.Get<Button>()!;

    /// <summary>What the open tab's upgrades bring and cost.</summary>
    private SkillSettings[] Table => m_tab switch
    {
        TAB.Character => GameCfg.I!.ComboSettings,
        TAB.Weapon => GameCfg.I!.m_weaponSettings,
        _ => GameCfg.I!.m_skillSettings,
    };

    public void CanUpgrade()
    {
        if (m_selectedSkill is not { } node) return;
        m_btUpgradeGlow.SetActive(m_btnUpgrade.IsOn && UserStorageHandler.Instance.CanBuyByCoins(Table[node.m_index].GetPrice(node.m_lvl)));
    }

    /// <summary>The next level of what is chosen, whichever level the player looks at.</summary>
    private void Buy()
    {
        if (m_selectedSkill is not { } node) return;
        if (node.IsMax())
        {
            UIMessageBox.instance?.ShowMessage(theLocalizer.GetText("UPGRADE_LIMIT"),
                theLocalizer.Format("UPGRADE_LIMIT_DES", m_skillUpgradeNameText.Text), MB.OK, MB.OK, MB.INVALID);
            return;
        }
        int price = Table[node.m_index].GetPrice(node.m_lvl);
        if (!UserStorageHandler.Instance.CanBuyByCoins(price))
        {
            UIMessageBox.TellPrice(price, this, GOTO_SHOP);
            return;
        }
        if (m_tab == TAB.Character) BuyCombo(node, price);
        else if (m_isCanUpgradePickup) BuyPickup(node, price);
    }

    /// <summary>The page has opened by itself, and the player may still press Enter to get on: that leads back.</summary>
    public void LeadBack() => WaitForChoice(Object.Find("BackButton")!.Get<Button>()!);

    /// <summary>Enter buys nothing until the player has chosen again, by arrow, mouse or finger: he may press it to get on.</summary>
    /// <param name="main">What it presses instead.</param>
    private void WaitForChoice(params Button[] main)
    {
        m_waitsForChoice = true;
        Keys.Forget();
        Keys.Main = main;
    }

    private void LetEnterBuy()
    {
        m_waitsForChoice = false;
        Keys.Main = [BuyButton];
    }

    private void BuyCombo(UISkillNode node, int price)
    {
        Pay(price, AK.COMBO);
        UserStorageHandler.Instance.IncreaseComboLevel(node.m_index);
        UpdatePlayerSkills();
        UIComboPreviewVUZ.I?.SetComboLevelCurrent(node.m_lvl);
        UIComboPreviewVUZ.I?.SetCurrCombo((ComboEnum)node.m_index, false);
        UIHandler.I?.GotoMenu(typeof(UIUpgradeView));
        MissionHandler.I.OnUpgradeCombo((ComboEnum)node.m_index, 1);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectPlayerLvUp");
    }

    private void BuyPickup(UISkillNode node, int price)
    {
        m_isCanUpgradePickup = false;
        if (m_tab == TAB.Weapon)
        {
            Pay(price, AK.WEAPON);
            UserStorageHandler.Instance.IncreaseWeaponSkillLevel(node.m_index);
            UpdateWeapons();
            MissionHandler.I.OnUpgradeWeapon(1);
        }
        else
        {
            Pay(price, AK.SKILL);
            UserStorageHandler.Instance.IncreaseSkillLevel(node.m_index);
            UpdatePickupSkills();
            MissionHandler.I.OnUpgradeSupport(1);
        }
        m_pickupUpgrade.Show(node);
    }

    /// <summary>The level that follows saves both.</summary>
    private void Pay(int price, string what)
    {
        UserStorageHandler.Instance.RemoveCoins((uint)price, false);
        WaitForChoice();
        HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.SPEND, AK.COINS), HAnalytics.GetParameter(AK.GetString(AK.UPGRADE, what), (float)price));
    }
}
