namespace Halvanes.Engine;

/// <summary>What is wrong with content files, as a compiler would say it.</summary>
internal sealed class Faults
{
    private const int FAR = 3;    // letters that differ; more is no slip

    /// <summary>Each once, however many templates contain it.</summary>
    public List<string> All { get; } = [];

    /// <summary>Grows with every fault, told before or not: whoever compares it before and after knows whether all went well.</summary>
    public int Count { get; private set; }

    public void Add(Place place, string problem)
    {
        Count++;
        string fault = $"{place}: {problem}";
        if (!All.Contains(fault)) All.Add(fault);
    }

    /// <summary>What is read now contains something whose faults are told already.</summary>
    public void AddKnown() => Count++;

    /// <summary>"; did you mean ...?", or nothing.</summary>
    public static string Suggest(string wrong, IEnumerable<string> known)
    {
        string? best = null;
        int least = Math.Min(FAR, wrong.Length / 2 + 1);
        foreach (string name in known)
        {
            int distance = Distance(wrong, name);
            if (distance >= least) continue;
            (least, best) = (distance, name);
        }
        return best == null ? "" : $"; did you mean \"{best}\"?";
    }

    /// <summary>How many letters must change, capitals apart.</summary>
    private static int Distance(string a, string b)
    {
        int[] row = new int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++) row[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            int corner = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int same = char.ToUpperInvariant(a[i - 1]) == char.ToUpperInvariant(b[j - 1]) ? 0 : 1;
                (corner, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, corner + same));
            }
        }
        return row[b.Length];
    }
}
