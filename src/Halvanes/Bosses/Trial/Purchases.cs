namespace Halvanes;

/// <summary>What most players have bought by the time they meet a boss.</summary>
public static class Purchases
{
    /// <summary>In their order: c is an attack, w a weapon, s a support, each by its number.</summary>
    public static readonly string[] WISHES = "c0 c6 w0 c1 s0 c7 c0 c6 w2 c2 c7 s1 w3 c1 c2 c7 c4 w0 c9 s0 w1 c5 w2 s2 c10".Split(' ');

    /// <summary>How many of them, by map: before its fourth level and before its eighth.</summary>
    private static readonly (int Half, int End)[] COUNTS = [(3, 5), (8, 11), (14, 16), (18, 20), (22, 24), (25, 25), (25, 25)];

    public static void Make(UserStorageHandler store, int map, bool half) => Make(store, half ? COUNTS[map].Half : COUNTS[map].End);

    /// <param name="count">Of the wishes.</param>
    public static void Make(UserStorageHandler store, int count)
    {
        foreach (string wish in WISHES.AsSpan(0, count))
        {
            int index = int.Parse(wish.AsSpan(1), System.Globalization.CultureInfo.InvariantCulture);
            if (wish[0] == 'c') store.IncreaseComboLevel(index);
            else if (wish[0] == 'w') store.IncreaseWeaponSkillLevel(index);
            else store.IncreaseSkillLevel(index);
        }
    }
}
