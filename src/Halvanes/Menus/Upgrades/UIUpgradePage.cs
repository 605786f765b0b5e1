namespace Halvanes;

/// <summary>Moves, weapons and helpers get stronger here, for coins.</summary>
public sealed partial class UIUpgradePage : UIPage
{
    public enum TAB { Character = 0, Weapon = 1, Skill = 2 }

    private const string GOTO_SHOP = "GOTO_SHOP";

    public TAB m_tab;
    public SceneObject m_charactersTab = null!, m_weaponsTab = null!, m_skillsTab = null!;
    public UITabButton m_charactersButton = null!, m_weaponsButton = null!, m_skillsButton = null!;
    public UISkillList m_playerSkillList = null!, m_weaponSkillList = null!, m_skillsList = null!;
    public Sprite? m_tabSprite;                    // of the tab that is open
    public UICharacterNode[] m_characters = [];    // by CharacterResources.Character
    public SceneObject m_charactersRow = null!;    // holds them
    public SceneObject? m_heroesNote;              // weapons and helpers belong to all heroes
    public SceneObject m_arrow = null!;            // over the hero who plays
    public SwitchSkin? m_hero;                     // himself

    private UISkillNode? m_selectedSkill;          // what is shown and bought

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_pickupUpgrade.m_uiUpgradePage = this;
        UpdateTab();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        UpdateTab();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicShop");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_selectedSkill?.OnUpdate();
        if (m_waitsForChoice && Keys.Chosen is not null) LetEnterBuy();
        m_enterKey.SetActive(!m_waitsForChoice && (World.Input.Chosen is null || World.Input.Chosen == BuyButton));
    }

    public override void Enable(bool bEnable)
    {
        base.Enable(bEnable);
        m_btnPreviewCombo.LocalScale = Vector2.One;
        foreach (UICharacterNode node in m_characters) node.m_comingSoonText?.SetActive(false);
        if (bEnable) KVOAdsHandler.Instance.HideBanner();
    }

    public override void OnButtonClicked(Button button)
    {
        string name = button.Object.Name;
        PlaySound(name);
        switch (name)
        {
            case "CoinAddButton":
                OpenShop();
                break;
            case "BackButton":
                Close();
                break;
            case "SkinButton":
                GotoSinPage();
                break;
            case "CharactersButton" or "WeaponsButton" or "SkillsButton":
                m_tab = name == "CharactersButton" ? TAB.Character : name == "WeaponsButton" ? TAB.Weapon : TAB.Skill;
                UpdateTab();
                LetEnterBuy();
                break;
            case "NextLevelButton" or "PreLevelButton":
                if (m_selectedSkill is null) break;
                if (name == "NextLevelButton") m_selectedSkill.GetNextLevel();
                else m_selectedSkill.GetPreLevel();
                UpdateInfo(false);
                break;
            case "ViewButton":
                if (m_selectedSkill is null) break;
                UIHandler.I?.GotoMenu(typeof(UIComboPreviewPage));
                UIComboPreviewVUZ.I?.SetCurrCombo((ComboEnum)m_selectedSkill.m_index, false);
                break;
            case "UpgradeButton":
                Buy();
                break;
            default:
                if (button.Object.Get<UISkillNode>() is { } node)
                {
                    Select(node);
                    LetEnterBuy();
                    if (World.Input.Chosen == button && BuyButton.Object.IsOn) World.Input.Chosen = BuyButton;    // Enter chooses a move, and Enter buys it
                }
                else if (button.Object.Get<UICharacterNode>() is { } character) Select(character);
                break;
        }
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (sID == GOTO_SHOP && buttonSent == MB.YES) OpenShop();
    }

    /// <summary>Stores it only.</summary>
    public void SetTab(TAB tab) => m_tab = tab;

    public void UpdateTab()
    {
        ShowTab(TAB.Character, m_charactersTab, m_charactersButton);
        ShowTab(TAB.Weapon, m_weaponsTab, m_weaponsButton);
        ShowTab(TAB.Skill, m_skillsTab, m_skillsButton);
        m_btnPreviewCombo.SetActive(m_tab == TAB.Character);
        m_charactersRow.SetActive(m_tab == TAB.Character);
        m_heroesNote?.SetActive(m_tab == TAB.Character);
        m_btnNextLevel.SetActive(false);
        m_btnPreLevel.SetActive(false);
        m_detailText.Object.SetActive(m_tab != TAB.Character);
        switch (m_tab)
        {
            case TAB.Character: UpdatePlayerSkills(); break;
            case TAB.Weapon: UpdateWeapons(); break;
            case TAB.Skill: UpdatePickupSkills(); break;
        }
        UpdateCharacters();
    }

    /// <summary>To the hats of the hero who plays.</summary>
    public void GotoSinPage() => UIHandler.I?.GotoMenu(typeof(UISkinPage));

    /// <summary>Shows the move that the map points at.</summary>
    public void SetForcusSkillUpgrade()
    {
        if (UIMapOverlayPage.I is not { } map || map.m_indexForcus < 0 || map.m_indexForcus >= m_playerSkillList.m_list.Count) return;
        m_playerSkillList.SetSelected(m_playerSkillList.m_list[map.m_indexForcus]);
        UpdatePlayerSkills();
    }

    public void UpdatePlayerSkills()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        foreach (UISkillNode node in m_playerSkillList.m_list)
        {
            node.m_maxLvl = (int)Table[node.m_index].m_maxLevel;
            node.m_canUpgrade = GameCfg.CanUpgradeCombo(node.m_index);
            node.SetLvl(store.GetComboLevel(node.m_index));
        }
        ShowSelected(m_playerSkillList);
        UpdateCharacters();
    }

    public void UpdateWeapons()
    {
        foreach (UISkillNode node in m_weaponSkillList.m_list) UpdateNode(node, UserStorageHandler.Instance.GetWeaponLevel(node.m_index));
        ShowSelected(m_weaponSkillList);
    }

    public void UpdatePickupSkills()
    {
        foreach (UISkillNode node in m_skillsList.m_list) UpdateNode(node, UserStorageHandler.Instance.GetSkillLevel(node.m_index));
        ShowSelected(m_skillsList);
    }

    private void UpdateNode(UISkillNode node, int level)
    {
        SkillSettings table = Table[node.m_index];
        node.m_maxLvl = (int)table.m_maxLevel;
        node.m_canUpgrade = level < node.m_maxLvl && UserStorageHandler.Instance.CanBuyByCoins(table.GetPrice(level));
        node.SetLvl(level);
    }

    private void ShowSelected(UISkillList list)
    {
        m_selectedSkill = list.GetSkillSelected();
        UpdateInfo(true);
    }

    private void ShowTab(TAB tab, SceneObject panel, UITabButton button)
    {
        panel.SetActive(m_tab == tab);
        button.SetSelected(m_tab == tab);
        button.Object.Get<Picture>()!.Instead = m_tab == tab ? m_tabSprite : null;
    }

    private void UpdateCharacters()
    {
        UICharacterNode.m_selected = (CharacterResources.Character)UserStorageHandler.Instance.GetPlayerData().m_currCharacter;
        foreach (UICharacterNode node in m_characters)
        {
            node.UpdateStatus();
            if (node.m_type == UICharacterNode.m_selected) m_arrow.Position = m_arrow.Position with { X = node.m_icon.Object.Position.X };
        }
        m_hero?.UpdateSkin();
    }

    private void Select(UISkillNode node)
    {
        UISkillList list = m_tab switch { TAB.Character => m_playerSkillList, TAB.Weapon => m_weaponSkillList, _ => m_skillsList };
        if (list.SetSelected(node)) UpdateTab();
    }

    private void Select(UICharacterNode node)
    {
        if (node.m_notAvailable)
        {
            node.ShowComingSoon();
            return;
        }
        if (node.m_type == UICharacterNode.m_selected)
        {
            GotoSinPage();
            return;
        }
        node.SetSelected();
        UserStorageHandler.Instance.SetCurrentCharacter((int)node.m_type);
        CharacterResources.I?.TakeHat();    // its bonus counts in what is shown next
        UpdatePlayerSkills();
    }

    /// <summary>The page below may want its own music.</summary>
    protected override void Close()
    {
        LetEnterBuy();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicMainMenu");
        base.Close();
    }

    private void OpenShop()
    {
        UIHandler.I?.GotoMenu(typeof(UIShopPage));
    }

    private static void PlaySound(string button)
    {
        if (button.Contains("NodeButton", StringComparison.Ordinal)) SoundManager.PlaySoundEvent("event:/ui/UiSelectNode");
        else if (button == "ViewButton") SoundManager.PlaySoundEvent("event:/ui/UiButtonPreviewCombo");
        else SoundManager.Click();
    }
}
