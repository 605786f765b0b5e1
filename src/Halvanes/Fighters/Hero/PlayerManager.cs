namespace Halvanes;

/// <summary>Names and numbers of all that the player can level up or carry.</summary>
public static partial class PlayerManager
{
    public enum Skill { Shield = 0, StopTimer = 1, MinerHunter = 2, Count = 3 }
    public enum Weapon { MachineGun = 0, Rocket = 1, Disc = 2, Pickaxe = 3, MatrixBomb = 4, Count = 5 }
    public enum AttackPart { Base = 0, HeadSkill = 1, DownKick = 2, HighKick = 3, PowerAttack = 4, Count = 5 }
    public enum Booster { Invalid = -1, Miner = 0, MatrixBomb = 1, Shield = 2, SlowTimer = 3, FullHealth = 4, Count = 5 }

    private const float FULL_HEALTH = 100f;

    public const string PLAYER_COMBO_PREFIX = "PLAYER_COMBO_";
    public const string CHARACTER_MALE = "MALE", CHARACTER_FEMALE = "FEMALE";

    public static readonly string[] l_szAttackNames =
        ["CHARACTER_ATTACK_BASE", "CHARACTER_ATTACK_HEADSKILL", "CHARACTER_ATTACK_DOWNKICK", "CHARACTER_ATTACK_HIGHKICK", "CHARACTER_ATTACK_POWERATTACK"];
    public static readonly string[] l_szSkins = ["vuz", "girl", "bch", "btg"];    // by CharacterResources.Character: their drawings
    public static readonly string[] l_szSkillNames = ["SKILL_SHIELD", "SKILL_STOPTIMER", "SKILL_MINERHUNTER"];
    public static readonly string[] l_szBulletNames = ["MachineGunBullet", "RocketBullet", "DiscBullet", "PickaxeBullet", "MatrixBombBullet"];

    private static readonly PerWorld<Booster> s_boosterActived = new(() => Booster.Invalid);
    private static readonly PerWorld<int> s_boosterPrice = new();

    /// <summary>Chosen for the next level.</summary>
    public static Booster m_boosterActived { get => s_boosterActived.Value; set => s_boosterActived.Value = value; }

    /// <summary>Coins that it has cost. 0: it is one of those that the player owns.</summary>
    public static int BoosterPrice { get => s_boosterPrice.Value; set => s_boosterPrice.Value = value; }

    public static string GetSkillIDName(int index) => l_szSkillNames[index];
    public static string GetSkillName(int index) => theLocalizer.GetText($"{l_szSkillNames[index]}_NAME");
    public static string GetSkillDesc(int index) => theLocalizer.GetText($"{l_szSkillNames[index]}_DESC");
    public static string GetBulletIDName(int index) => l_szBulletNames[index];
    public static string GetWeaponName(Weapon weapon) => theLocalizer.GetText($"GUN_{weapon.ToString().ToUpperInvariant()}_NAME");
    public static string GetWeaponDesc(Weapon weapon) => theLocalizer.GetText($"GUN_{weapon.ToString().ToUpperInvariant()}_DESC");
    public static string GetComboIDName(int index) => $"{PLAYER_COMBO_PREFIX}{index + 1:D3}";
    public static string GetComboName(int index) => theLocalizer.GetText($"{GetComboIDName(index)}_NAME");
    public static string GetCombokDesc(int index, int lvl) => theLocalizer.GetText($"{GetComboIDName(index)}_DESC");
    public static string GetAttackName(int index) => theLocalizer.GetText($"{l_szAttackNames[index]}_NAME");

    public static string GetAttackDesc(int index, int lvl) =>
        theLocalizer.GetText(lvl <= 0 ? $"{l_szAttackNames[index]}_DESC" : $"{l_szAttackNames[index]}_DESC_{lvl:D2}");

    public static string GetCurrCharacter() =>
        !UserStorageHandler.Instance.Exists() ? "" : UserStorageHandler.Instance.GetPlayerData().m_currCharacter == 0 ? CHARACTER_MALE : CHARACTER_FEMALE;

    public static Booster GetActivedBooster() => m_boosterActived;
    public static bool HasBooster() => m_boosterActived != Booster.Invalid;
    public static void SetActivedBooster(Booster b) => m_boosterActived = b;

    /// <summary>Takes effect now, and is used up.</summary>
    public static void ActivedBooster()
    {
        if (!HasBooster() || Player.I is not { } hero || Level.I is not { } level) return;
        if (m_boosterActived == Booster.FullHealth && hero.IsHealthFull()) return;    // it waits until he needs it
        switch (m_boosterActived)
        {
            case Booster.Miner: level.EatPickup(Pickup.TYPE.MinerHelper); break;
            case Booster.MatrixBomb: level.EatPickup(Pickup.TYPE.MatrixBomb); break;
            case Booster.Shield: level.EatPickup(Pickup.TYPE.Shield); break;
            case Booster.SlowTimer: level.EatPickup(Pickup.TYPE.StopTimer); break;
            case Booster.FullHealth: hero.AddHealth(FULL_HEALTH); break;
        }
        ref int left = ref UserStorageHandler.Instance.GetPlayerData().m_boosters[(int)m_boosterActived];
        m_boosterActived = Booster.Invalid;
        if (left <= 0 || BoosterPrice > 0) return;
        left--;
        UserStorageHandler.Instance.Save();
    }
}
