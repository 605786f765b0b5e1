namespace Halvanes;

/// <summary>All that one kind of mission has of its own.</summary>
/// <param name="What">The deed that it counts.</param>
/// <param name="Words">What its sentence fills in, in order: V target, E enemy, W weapon, C combo, H helper, B boss.</param>
/// <param name="Counts">Not every such deed does. Null: every one.</param>
/// <param name="IsDone">It can't be done any more, because it is done already. Then it counts at once.</param>
internal sealed record MissionKind(Deed.Kind What, string Words = "", Func<MissionDesc, Deed, bool>? Counts = null, Func<bool>? IsDone = null)
{
    /// <summary>In the order of <see cref="Mission.TYPE"/>.</summary>
    private static readonly MissionKind[] ALL =
    [
        new(Deed.Kind.EndGame, "V"),
        new(Deed.Kind.CollectCoins, "V"),
        new(Deed.Kind.CollectCoins, "V", static (_, deed) => deed.InSecretArea),
        new(Deed.Kind.Revive, "V"),
        new(Deed.Kind.KillEnemy, "V", static (_, deed) => deed.Cause!.Weapon != WeaponType.Invalid),
        new(Deed.Kind.KillEnemy, "VE", static (mission, deed) => deed.Cause!.Weapon != WeaponType.Invalid && mission.ID_ENEMY == deed.Enemy),
        new(Deed.Kind.KillEnemy, "WV", static (mission, deed) => IsWeapon(mission, deed)),
        new(Deed.Kind.KillEnemy, "WVE", static (mission, deed) => IsWeapon(mission, deed) && mission.ID_ENEMY == deed.Enemy),
        new(Deed.Kind.KillEnemy, "CV", static (mission, deed) => IsCombo(mission, deed)),
        new(Deed.Kind.KillEnemy, "CEV", static (mission, deed) => IsCombo(mission, deed) && mission.ID_ENEMY == deed.Enemy),
        new(Deed.Kind.SpendCoins, "V"),
        new(Deed.Kind.ChangeHat),
        new(Deed.Kind.KillEnemy, "V"),
        new(Deed.Kind.KillEnemy, "V", static (_, deed) => deed.Cause!.MinerHelper),
        new(Deed.Kind.KillEnemy, "EV", static (mission, deed) => mission.ID_ENEMY == deed.Enemy),
        new(Deed.Kind.WinSecretArea, "V"),
        new(Deed.Kind.DestroyBox, "V"),
        new(Deed.Kind.ChangeCharacter),
        new(Deed.Kind.Die, "EV", static (mission, deed) => mission.ID_ENEMY == deed.Enemy),
        new(Deed.Kind.SpinCoins, "V"),
        new(Deed.Kind.UpgradeCombo, "", static (_, deed) => Store.IsComboMax((int)deed.Combo), AllCombosAreMax),
        new(Deed.Kind.UpgradeCombo, "", null, AllCombosAreMax),
        new(Deed.Kind.UpgradeCombo, "V", static (_, _) => AllCombos(static combo => Store.IsComboUnlock(combo)), AllCombosAreMax),
        new(Deed.Kind.UpgradeCombo, "C", static (mission, deed) => mission.ID_COMBO == deed.Combo && Store.IsComboUnlock((int)deed.Combo)),
        new(Deed.Kind.CollectHelper, "V"),
        new(Deed.Kind.CollectHelper, "VH", static (mission, deed) => mission.ID_HELPER == deed.Helper),
        new(Deed.Kind.WinBoss, "BV", static (mission, deed) => mission.ID_BOSS == deed.Boss),
        new(Deed.Kind.WinBoss, "B", static (mission, deed) => mission.ID_BOSS == deed.Boss && !deed.Revived),
        new(Deed.Kind.AskFriend),
        new(Deed.Kind.UpgradeCombo, "V", static (mission, deed) => deed.Level >= mission.VALUE, AllCombosAreMax),
        new(Deed.Kind.UpgradeWeapon, "", null, static () => AreMax(GameCfg.I?.m_weaponSettings, Store.GetWeaponLevel)),
        new(Deed.Kind.UpgradeSupport, "", null, static () => AreMax(GameCfg.I?.m_skillSettings, Store.GetSkillLevel)),
    ];

    private static readonly MissionKind NONE = new(Deed.Kind.None);

    private static UserStorageHandler Store => UserStorageHandler.Instance;

    public static MissionKind Of(Mission.TYPE type) => RowOf(type) is { } row ? ALL[row] : NONE;

    /// <summary>Where it stands among kinds and pictures. Null: it is none.</summary>
    public static int? RowOf(Mission.TYPE type)
    {
        int row = type > Mission.TYPE.COUNT ? (int)type - 1 : (int)type;
        return type != Mission.TYPE.COUNT && row >= 0 && row < ALL.Length ? row : null;
    }

    private static bool IsWeapon(MissionDesc mission, Deed deed) => mission.ID_WEAPON != WeaponType.Invalid && mission.ID_WEAPON == deed.Cause!.Weapon;
    private static bool IsCombo(MissionDesc mission, Deed deed) => mission.ID_COMBO != ComboEnum.INVALID && mission.ID_COMBO == deed.Cause!.Combo;

    private static bool AllCombosAreMax() => AllCombos(static combo => Store.IsComboMax(combo));

    private static bool AllCombos(Func<int, bool> holds)
    {
        for (int i = 0; i < (int)ComboEnum.COUNT; i++)
        {
            if (!holds(i)) return false;
        }
        return true;
    }

    private static bool AreMax(SkillSettings[]? settings, Func<int, int> levelOf)
    {
        for (int i = 0; i < settings?.Length; i++)
        {
            if (!settings[i].IsMaxLevel(levelOf(i))) return false;
        }
        return settings is not null;
    }
}
