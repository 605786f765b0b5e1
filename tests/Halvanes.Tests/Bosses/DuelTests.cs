namespace Halvanes.Tests;

/// <summary>Whole fights, by somebody who knows all answers and has what a player has bought by then.</summary>
public class DuelTests
{
    private const float SHORTEST = 35f, LONGEST = 95f, LAST = 140f;    // seconds; the last keeper has three rounds

    [TestCaseSource(typeof(Keepers), nameof(Keepers.ALL))]
    public void WhoKnowsHimWins(string name, string level)
    {
        int tries = name == "Nullcoin" ? 3 : 1;    // he beats even the best now and then
        float time = 0f;
        for (int seed = 1; seed <= tries && time == 0f; seed++) time = Fight(name, level, seed);
        Assert.That(time, Is.GreaterThan(SHORTEST), "he can be beaten, and is worth his name");
    }

    /// <returns>Seconds. 0: lost, or not won in time.</returns>
    private static float Fight(string name, string level, int seed)
    {
        using HeadlessGame game = Arena.Fight(name, level, store => Purchases.Make(store, level[0] - '1', level[2] == '4'), seed);
        Bot bot = new(game);
        BossEntity boss = game.Boss();
        float begin = Level.I!.GetTimer();
        float longest = boss is FinalBoss ? LAST : LONGEST;
        for (int steps = 0; steps < longest * 60f && !boss.IsDead() && !Player.I!.IsDeath(); steps++) bot.Step();
        return boss.IsDead() ? Level.I!.GetTimer() - begin : 0f;
    }
}
