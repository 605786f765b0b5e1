using System.Linq;

namespace Halvanes.People;

/// <summary>Fights with a keeper alone, by people who know his answers and have bought what most have by then.</summary>
internal static class Duel
{
    private const int LONGEST = 10800;    // steps

    /// <summary>Runs there and strikes, whatever comes: nobody wins like that.</summary>
    private static readonly Person.Kind s_brawler = new("brawler", int.MaxValue, 8, 11, 3f, 0.25f);

    /// <summary>Knows one answer, that to a stamp, and repeats it: nobody should win like that either.</summary>
    private static readonly Person.Kind s_dancer = s_brawler with { Name = "dancer" };

    /// <param name="who">"Stellar:4-8", his template and his level.</param>
    /// <param name="only">One kind of people. Null: all.</param>
    /// <param name="clips">Also what each of the keeper's clips cost them both.</param>
    public static void Play(string who, int runs, string? only, bool clips)
    {
        string[] parts = who.Split(':');
        (string boss, string level) = (parts[0], parts[1]);
        foreach (Person.Kind kind in (ReadOnlySpan<Person.Kind>)[.. Person.ALL, s_brawler, s_dancer])
        {
            if ((only ?? kind.Name) != kind.Name) continue;
            float[] times = new float[runs], lost = new float[runs];    // a time of 0: he has lost
            Dictionary<string, Cost>[] costs = [.. Enumerable.Range(0, runs).Select(static _ => new Dictionary<string, Cost>())];
            Parallel.For(0, runs, run =>
            {
                using HeadlessGame game = Arena.Fight(boss, level, store => Purchases.Make(store, level[0] - '1', level[2] == '4'), run + 1);
                game.ExpectsProblems = true;
                Action step = kind == s_dancer ? new Dancer(game).Step : new Person(game, kind, run + 1).Step;
                BossEntity keeper = game.Boss();
                int steps = 0;
                EntityStat hero = Player.I!.m_skelHanlder.m_health;
                Playing? last = null;
                for (; steps < LONGEST && !keeper.IsDead() && !Player.I!.IsDeath(); steps++)
                {
                    (float before, float his) = (hero.m_fCurrValue, keeper.m_health.m_fCurrValue);
                    Playing now = keeper.m_skelHanlder.m_skel.GetSkel().Current!;
                    step();
                    Cost cost = costs[run].GetValueOrDefault(now.Clip);
                    costs[run][now.Clip] = new Cost(cost.Times + (now == last ? 0 : 1), cost.Seconds + 1f / 60f, cost.Hits + (hero.m_fCurrValue < before ? 1 : 0), cost.Lost + MathF.Max(before - hero.m_fCurrValue, 0f), cost.Dealt + MathF.Max(his - keeper.m_health.m_fCurrValue, 0f));
                    last = now;
                }
                lost[run] = costs[run].Values.Sum(static cost => cost.Lost);
                times[run] = keeper.IsDead() && !Player.I!.IsDeath() ? steps / 60f : 0f;
            });
            float[] won = [.. times.Where(time => time > 0f).Order()];
            Array.Sort(lost);
            float Share(float share) => lost[(int)(share * (runs - 1) + 0.5f)];
            Console.WriteLine($"{boss}, {kind.Name}: wins {100 * won.Length / runs} %, mostly in {(won.Length > 0 ? won[won.Length / 2] : 0f):0} s; takes {Share(0.2f):0}, {Share(0.5f):0}, {Share(0.8f):0} health (one in five, the middle, four in five)");
            foreach (IGrouping<string, KeyValuePair<string, Cost>> clip in costs.SelectMany(static run => run).GroupBy(static cost => cost.Key).OrderByDescending(static clip => clip.Sum(static cost => cost.Value.Lost)))
            {
                if (!clips) break;
                float Mean(Func<Cost, float> part) => clip.Sum(cost => part(cost.Value)) / runs;
                Console.WriteLine($"    {clip.Key,-16} {Mean(static cost => cost.Times),5:0.0} times   {Mean(static cost => cost.Seconds),5:0.0} s   hits him {Mean(static cost => cost.Hits),4:0.0} times for {Mean(static cost => cost.Lost),5:0.0}   is hit for {Mean(static cost => cost.Dealt),5:0}");
            }
        }
    }

    /// <summary>Of one clip in one fight.</summary>
    private readonly record struct Cost(int Times, float Seconds, int Hits, float Lost, float Dealt);
}
