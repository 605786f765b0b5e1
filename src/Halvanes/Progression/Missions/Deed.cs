namespace Halvanes;

/// <summary>Something that the player has done and a mission may count.</summary>
public readonly record struct Deed(Deed.Kind What, int Amount)
{
    public enum Kind
    {
        None, EndGame, CollectCoins, Revive, KillEnemy, Die, SpendCoins, ChangeHat, WinSecretArea, DestroyBox, ChangeCharacter,
        SpinCoins, UpgradeCombo, CollectHelper, WinBoss, AskFriend, UpgradeWeapon, UpgradeSupport,
    }

    public EnemyType Enemy { get; init; }       // who fell, or whom the hero fell to
    public DeathBy? Cause { get; init; }        // of that enemy's end
    public SupportType Helper { get; init; }
    public BossType Boss { get; init; }
    public ComboEnum Combo { get; init; }       // it was upgraded
    public int Level { get; init; }             // the hero has now
    public bool InSecretArea { get; init; }
    public bool Revived { get; init; }
}
