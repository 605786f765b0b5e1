namespace Halvanes;

// Whether the player can afford something new.
public sealed partial class GameCfg
{
    private const int GROUND_COMBOS = 3;

    /// <summary>Some combo can be raised now.</summary>
    public static bool CanUpgradePlayer() => FirstUpgrade((int)ComboEnum.COUNT) >= 0;

    /// <summary>The map points at a ground combo that can be raised now.</summary>
    public static bool CanForceUpgrade() => Focus(FirstUpgrade(GROUND_COMBOS));

    /// <summary>The map points at a locked combo that can be had now.</summary>
    public static bool CanForceUnlock() => Focus(FirstUnlock());

    public static bool CanUpgradeCombo(int comboIndex)
    {
        if (I is not { } cfg) return false;
        int level = UserStorageHandler.Instance.GetComboLevel(comboIndex);
        SkillSettings combo = cfg.ComboSettings[comboIndex];
        return !combo.IsMaxLevel(level) && combo.GetPrice(level) <= UserStorageHandler.Instance.GetCoins();
    }

    private static bool Focus(int combo)
    {
        if (combo < 0) return false;
        if (UIMapOverlayPage.I is { } page) page.m_indexForcus = combo;
        return true;
    }

    private static int FirstUpgrade(int below)
    {
        for (int i = 0; i < below; i++)
        {
            if (CanUpgradeCombo(i)) return i;
        }
        return -1;
    }

    private static int FirstUnlock()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        for (int i = 0; i < I?.ComboSettings.Length; i++)
        {
            if (!store.IsComboUnlock(i) && I.ComboSettings[i].GetPrice(0) <= store.GetCoins()) return i;
        }
        return -1;
    }
}
