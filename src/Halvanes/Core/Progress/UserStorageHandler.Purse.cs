namespace Halvanes;

// Coins, keys, hats, heroes and upgrades.
public sealed partial class UserStorageHandler
{
    public int GetCoins() => (int)Math.Min(Player.m_uCoins, int.MaxValue);
    public bool CanBuyByCoins(int nCoins) => Player.m_uCoins >= (uint)nCoins;

    public void AddCoins(uint uCoins, bool bSave)
    {
        Player.m_uCoins = (uint)Math.Min((ulong)Player.m_uCoins + uCoins, uint.MaxValue);
        Changed(bSave);
    }

    public void RemoveCoins(uint uCoins, bool bSave)
    {
        HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(AK.GetString(AK.SPEND, AK.COINS), (float)uCoins));
        uint taken = Math.Min(uCoins, Player.m_uCoins);
        Player.m_uCoins -= taken;
        MissionHandler.I.OnSpendCoins((int)Math.Min(taken, int.MaxValue));
        Changed(bSave);
    }

    /// <returns>How many found room.</returns>
    public int AddKeys(uint uKeys, bool bSave)
    {
        int added = GetKeyData().AddKeys(uKeys);
        Changed(bSave);
        return added;
    }

    public void RemoveKeys(uint uKeys, bool bSave)
    {
        HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(AK.GetString(AK.SPEND, AK.KEYS), (float)uKeys));
        GetKeyData().RemoveKeys(uKeys);
        Changed(bSave);
    }

    public bool HaveEnoughKeys(int keys) => GetKeyData().CanPlay(keys);

    // Of the hero who is played now.
    public int GetCurrentHat() => Character.m_hatSkin;
    public bool IsHatOwned(int index) => IsMarked(Character.m_hatSkins, index);

    /// <summary>Doesn't save.</summary>
    public void SetHatOwned(int index) => Mark(Character.m_hatSkins, index);

    public void SetCurrentCharacter(int index)
    {
        if (index == Player.m_currCharacter) return;
        MissionHandler.I.OnChangeCharacter(1);
        Player.m_currCharacter = index;
        Save();
    }

    /// <summary>The sum of all combo levels.</summary>
    /// <param name="character">-1: the one who is played now.</param>
    public int GetCharacterLevel(int character)
    {
        int sum = 0;
        foreach (int level in Player.GetCharacterData(character).m_comboLvl) sum += Math.Max(level, 0);
        return sum;
    }

    public int GetSkillLevel(int index) => Player.m_skillLevels[index];
    public int GetWeaponLevel(int index) => Player.m_weaponLevels[index];

    /// <summary>-1: locked.</summary>
    public int GetComboLevel(int index) => Character.m_comboLvl[index];
    public bool IsComboUnlock(int index) => GetComboLevel(index) >= 0;

    public bool IsComboMax(int index) =>
        GameCfg.I.Exists() && index >= 0 && index < GameCfg.I.ComboSettings.Length
        && GameCfg.I.ComboSettings[index].IsMaxLevel(GetComboLevel(index));

    public void IncreaseSkillLevel(int index)
    {
        NoteUpgrade(AK.SKILL, PlayerManager.GetSkillIDName(index), ++Player.m_skillLevels[index]);
    }

    public void IncreaseWeaponSkillLevel(int index)
    {
        NoteUpgrade(AK.WEAPON, PlayerManager.GetBulletIDName(index), ++Player.m_weaponLevels[index]);
    }

    /// <summary>A locked one is unlocked.</summary>
    public void IncreaseComboLevel(int index)
    {
        NoteUpgrade($"{AK.COMBO}_{PlayerManager.GetCurrCharacter()}", PlayerManager.GetComboIDName(index), ++Character.m_comboLvl[index]);
    }

    private void NoteUpgrade(string kind, string name, int level)
    {
        Save();
        HAnalytics.LogEvent(AK.GetString(AK.PLAYER, AK.UPGRADE, kind), HAnalytics.GetParameter(name, level));
    }

    private static bool IsMarked(bool[] table, int index) => index >= 0 && index < table.Length && table[index];

    private static void Mark(bool[] table, int index)
    {
        if (index >= 0 && index < table.Length) table[index] = true;
    }
}
