using System.Linq;

namespace Halvanes.People;

/// <summary>Fights with a keeper alone, by people who know his answers and have bought what most have by then.</summary>
internal static class Duel
{
    private const int LONGEST = 10800;    // steps

    /// <summary>Runs there and strikes, whatever comes: nobody wins like that.</summary>
    private static readonly Person.Kind s_brawler = new("brawler", int.MaxValue, 8, 11, 3f, 0.25f);

    /// <param name="who">"Stellar:4-8", his template and his level.</param>
    /// <param name="only">One kind of people. Null: all.</param>
    public static void Play(string who, int runs, string? only)
    {
        string[] parts = who.Split(':');
        (string boss, string level) = (parts[0], parts[1]);
        foreach (Person.Kind kind in (ReadOnlySpan<Person.Kind>)[.. Person.ALL, s_brawler])
        {
            if ((only ?? kind.Name) != kind.Name) continue;
            float[] times = new float[runs];    // 0: lost
            Parallel.For(0, runs, run =>
            {
                using HeadlessGame game = Arena.Fight(boss, level, store => Purchases.Make(store, level[0] - '1', level[2] == '4'), run + 1);
                game.ExpectsProblems = true;
                Person person = new(game, kind, run + 1);
                BossEntity keeper = game.Boss();
                int steps = 0;
                for (; steps < LONGEST && !keeper.IsDead() && !Player.I!.IsDeath(); steps++) person.Step();
                times[run] = keeper.IsDead() ? steps / 60f : 0f;
            });
            float[] won = [.. times.Where(time => time > 0f).Order()];
            Console.WriteLine($"{boss}, {kind.Name}: wins {100 * won.Length / runs} %, mostly in {(won.Length > 0 ? won[won.Length / 2] : 0f):0} s");
        }
    }
}
