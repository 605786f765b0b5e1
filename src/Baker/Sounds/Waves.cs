namespace Halvanes.Baker;

/// <summary>One period of each wave, three tables an octave, none with partials above 20 kHz: no aliasing.</summary>
internal static class Waves
{
    private const int SIZE = 2048;         // samples of a table
    private const int COUNT = 31;          // tables of a wave
    private const float LOWEST = 20f;      // Hz, of the first table
    private const float HIGHEST = 20000f;  // Hz, of any partial

    private static readonly float[][] SAW = Build(partial => 2 / (MathF.PI * partial));
    private static readonly float[][] TRIANGLE = Build(partial => partial % 2 == 0 ? 0 : 8 / (MathF.PI * MathF.PI * partial * partial) * (partial % 4 == 1 ? 1 : -1));

    public static float[] Sine { get; } = Build(partial => partial == 1 ? 1 : 0)[^1];

    public static float[] Saw(float hz) => SAW[TableFor(hz)];

    public static float[] Triangle(float hz) => TRIANGLE[TableFor(hz)];

    /// <summary>Reads a table at a phase from 0 to 1.</summary>
    public static float Read(float[] table, float phase)
    {
        float place = phase * SIZE;
        int whole = (int)place;
        float before = table[whole & SIZE - 1], after = table[whole + 1 & SIZE - 1];
        return before + (after - before) * (place - whole);
    }

    private static int TableFor(float hz) => Math.Clamp((int)MathF.Ceiling(3 * MathF.Log2(hz / LOWEST)), 0, COUNT - 1);

    /// <summary>The highest table has the fewest partials; each below it adds its own to them.</summary>
    private static float[][] Build(Func<int, float> strengthOf)
    {
        float[][] tables = new float[COUNT][];
        float[] sum = new float[SIZE];
        int partial = 1;
        for (int table = COUNT - 1; table >= 0; table--)
        {
            int last = Math.Max(1, (int)(HIGHEST / (LOWEST * MathF.Pow(2, table / 3f))));
            for (; partial <= last; partial++)
            {
                float strength = strengthOf(partial);
                for (int i = 0; i < SIZE && strength != 0; i++) sum[i] += strength * MathF.Sin(MathF.Tau * (partial * i % SIZE) / SIZE);
            }
            tables[table] = (float[])sum.Clone();
        }
        return tables;
    }
}
