using System.Globalization;

namespace Halvanes;

/// <summary>What the chosen one does, and what its next level brings.</summary>
public sealed partial class UIUpgradePage
{
    private const float ICON_SIZE = 0.78f;     // units: its frame is hardly larger

    public Label m_skillUpgradeNameText = null!, m_skillUpgradeDescText = null!, m_detailText = null!;
    public Label m_stateText = null!;          // in place of the buy button
    public Label m_stepText = null!;           // below it: which level that is, and what the one after costs
    public Picture m_selectedSkillIcon = null!;
    public SceneObject m_btnPreviewCombo = null!;
    public SceneObject m_btnNextLevel = null!, m_btnPreLevel = null!;

    public void UpdateUpgradeBarInfoSkill(UISkillNode? node, bool isSelectType)
    {
        if (node is null) return;
        StopRoutines();
        StartRoutine(AnimPopup.Popup(m_btnPreviewCombo, 1f, 1f, 20f, 7f));
        if (isSelectType) node.GetNextLevelUpgrade();

        SkillSettings combo = Table[node.m_index];
        float now = combo.GetComboValue(node.m_lvl, 0), more = combo.GetComboValue(node.m_lvlTemp, 0) - now;
        string damage = more > 0f ? $"{Show(now)} <color=#00ff00ff>+{Show(more)}</color>" : Show(now + more);
        m_skillUpgradeNameText.Text = $"<color=#ffffffff>{PlayerManager.GetComboName(node.m_index)}</color> [{theLocalizer.GetText("DAMAGE")} {damage}]";
        m_skillUpgradeDescText.Text = PlayerManager.GetCombokDesc(node.m_index, node.m_lvl);

        bool locked = node.m_lvl < 0;
        m_upgradeButton.SetMax(false);
        m_upgradeButton.SetUpgradeText(locked ? "MENU_UNLOCK" : null);
        UIComboPreviewVUZ.I?.SetComboLevelCurrent(locked ? 0 : node.m_lvlTemp);
        m_btnPreLevel.SetActive(!locked && node.m_lvlTemp > 1);
        m_btnNextLevel.SetActive(!locked && node.m_lvlTemp < node.m_maxLvl);
        ShowCommon(node, locked || (!node.IsMax() && node.m_lvlTemp <= node.m_lvl + 1));    // who looks back can still buy the next one
    }

    public void UpdateUpgradeBarInfoWeapon(UISkillNode? node, bool isSelectType)
    {
        if (node is null || GameCfg.I is not { } cfg) return;
        if (isSelectType) node.GetNextLevelUpgrade();
        SkillSettings weapon = Table[node.m_index];
        GunDesc gun = cfg.m_gunDescs[node.m_index];
        m_skillUpgradeNameText.Text = PlayerManager.GetWeaponName((PlayerManager.Weapon)node.m_index);
        m_skillUpgradeDescText.Text = PlayerManager.GetWeaponDesc((PlayerManager.Weapon)node.m_index);
        m_detailText.Text = Growth("AMOUNT", node, (int)weapon.GetValue(node.m_lvl), (int)weapon.GetValue(node.m_lvl + 1));
        if (node.m_index != (int)PlayerManager.Weapon.MatrixBomb)
            m_detailText.Text += " " + Growth("DAMAGE", node, gun.GetDamage(node.m_lvl, false), gun.GetDamage(node.m_lvl + 1, false));
        m_upgradeButton.SetUpgradeText(null);
        m_upgradeButton.SetMax(node.IsMax());
        ShowCommon(node, !node.IsMax());
    }

    public void UpdateUpgradeBarPickupSkills(UISkillNode? node, bool isSelectType)
    {
        if (node is null) return;
        if (isSelectType) node.GetNextLevelUpgrade();
        SkillSettings skill = Table[node.m_index];
        m_skillUpgradeNameText.Text = PlayerManager.GetSkillName(node.m_index);
        m_skillUpgradeDescText.Text = PlayerManager.GetSkillDesc(node.m_index);
        m_detailText.Text = Growth("DURATION", node, (int)skill.GetValue(node.m_lvl), (int)skill.GetValue(node.m_lvl + 1));
        m_upgradeButton.SetUpgradeText(null);
        m_upgradeButton.SetMax(node.IsMax());
        ShowCommon(node, !node.IsMax());
    }

    private void UpdateInfo(bool isSelectType)
    {
        switch (m_tab)
        {
            case TAB.Character: UpdateUpgradeBarInfoSkill(m_selectedSkill, isSelectType); break;
            case TAB.Weapon: UpdateUpgradeBarInfoWeapon(m_selectedSkill, isSelectType); break;
            case TAB.Skill: UpdateUpgradeBarPickupSkills(m_selectedSkill, isSelectType); break;
        }
        CanUpgrade();
    }

    private void ShowCommon(UISkillNode node, bool canBuy)
    {
        Vector2 size = node.m_icon.Size;
        (m_selectedSkillIcon.Sprite, m_selectedSkillIcon.Size) = (node.m_icon.Sprite, size * MathF.Min(1f, ICON_SIZE / MathF.Max(size.X, size.Y)));
        m_upgradeButton.SetPrice(Table[node.m_index].GetPrice(node.m_lvl));
        m_btnUpgrade.SetActive(canBuy);
        m_stateText.Object.SetActive(!canBuy);
        m_stateText.Text = !node.IsMax() ? theLocalizer.Format("MENU_PRICE_TEXT", Table[node.m_index].GetPrice(node.m_lvlTemp - 1))
            : theLocalizer.GetText(node.m_maxLvl == 0 ? "MENU_UNLOCKED" : "MENU_MAX");
        m_stepText.Text = DescribeStep(node);
        node.ShowMarkerCurrent();
    }

    /// <summary>"Buys level 1 of 2: stronger, new hits. Level 2 will cost 420."</summary>
    private string DescribeStep(UISkillNode node)
    {
        int next = node.m_lvl + 1;
        if (node.m_lvl < 0 || node.IsMax()) return "";
        if (node.m_lvlTemp > next) return theLocalizer.Format("MENU_STEP_FIRST", next);
        bool hasNewBlows = m_tab == TAB.Character && node.m_index <= (int)ComboEnum.COMBO_F;
        string text = theLocalizer.Format(hasNewBlows ? "MENU_STEP_BLOWS" : "MENU_STEP", next, node.m_maxLvl);
        return next == node.m_maxLvl ? text : $"{text} {theLocalizer.Format("MENU_STEP_AFTER", next + 1, Table[node.m_index].GetPrice(next))}";
    }

    /// <summary>"Shots [30 +10]".</summary>
    private static string Growth(string textId, UISkillNode node, int now, int next) =>
        node.IsMax() || now == next ? $"{theLocalizer.GetText(textId)} [{now}]" : $"{theLocalizer.GetText(textId)} [{now} +{next - now}]";

    private static string Show(float value) => value.ToString(CultureInfo.InvariantCulture);
}
