using System.Linq;

namespace Halvanes.Engine;

/// <summary>The way of one bone or foot through a clip. A curve runs through its keys and never beyond one.</summary>
internal sealed class Track
{
    /// <param name="Ease">How it goes on from here: "even", "fast", "slow", "step", or "" for the curve.</param>
    public readonly record struct Key(float At, Stance Value, string Ease);

    /// <summary>From one key to the next: Start + t * (One + t * (Two + t * Three)), t in steps.</summary>
    private readonly record struct Stretch(float At, Stance Start, Stance One, Stance Two, Stance Three);

    private readonly Stretch[] m_stretches;

    /// <param name="keys">In the file's order.</param>
    /// <param name="loop">Steps of a pass; 0 for a clip that ends.</param>
    public Track(IEnumerable<Key> keys, float loop)
    {
        // Of two keys in one step the later line counts. The end of a loop is its beginning.
        List<Key> all = [.. keys.GroupBy(key => key.At).Select(same => same.Last()).OrderBy(key => key.At)];
        if (all.Count == 0) all.Add(new Key(0f, Stance.REST, ""));
        if (loop > 0f && all[0].At == 0f) all.RemoveAll(key => key.At >= loop);

        if (all.TrueForAll(key => key.Value == all[0].Value)) all.RemoveRange(1, all.Count - 1);
        else if (loop > 0f)    // two keys of the passes before and after show it the way
        {
            List<Key> before = [.. all.TakeLast(2).Select(key => key with { At = key.At - loop })];
            List<Key> after = [.. all.Take(2).Select(key => key with { At = key.At + loop })];
            all = [.. before, .. all, .. after];
        }
        m_stretches = [.. all.Select((_, i) => From(all, i))];
    }

    public bool IsStill => m_stretches.Length == 1;

    public Stance At(float time)
    {
        int i = m_stretches.Length - 1;
        while (i > 0 && m_stretches[i].At > time) i--;
        ref readonly Stretch stretch = ref m_stretches[i];
        float t = MathF.Max(time - stretch.At, 0f);
        return stretch.Start + (stretch.One + (stretch.Two + stretch.Three * t) * t) * t;
    }

    private static Stretch From(List<Key> keys, int i)
    {
        Key key = keys[i];
        if (i == keys.Count - 1 || key.Ease == "step") return new Stretch(key.At, key.Value, default, default, default);
        float time = keys[i + 1].At - key.At;
        Stance way = keys[i + 1].Value - key.Value;
        Stance speed = Speed(keys, i) * time, arrival = Speed(keys, i + 1) * time;
        (Stance one, Stance two, Stance three) = key.Ease switch
        {
            "even" => (way, default, default),
            "fast" => (way * 3f, way * -3f, way),    // shoots out, settles
            "slow" => (default, default, way),       // gathers, arrives at full speed
            _ => (speed, way * 3f - speed * 2f - arrival, speed + arrival - way * 2f),
        };
        return new Stretch(key.At, key.Value, one * (1f / time), two * (1f / (time * time)), three * (1f / (time * time * time)));
    }

    /// <summary>At a key, a step: none where the value turns round, else between those before and after.</summary>
    private static Stance Speed(List<Key> keys, int i)
    {
        if (i == 0 || i == keys.Count - 1) return default;
        (Key last, Key key, Key next) = (keys[i - 1], keys[i], keys[i + 1]);
        if (last.Ease is "fast" or "slow" or "step" || key.Ease == "step") return default;
        Stance before = (key.Value - last.Value) * (1f / (key.At - last.At));
        Stance after = (next.Value - key.Value) * (1f / (next.At - key.At));
        Stance mean = (next.Value - last.Value) * (1f / (next.At - last.At));
        return new Stance(
            Between(before.Angle, after.Angle, mean.Angle),
            new Vector2(Between(before.Shift.X, after.Shift.X, mean.Shift.X), Between(before.Shift.Y, after.Shift.Y, mean.Shift.Y)),
            new Vector2(Between(before.Size.X, after.Size.X, mean.Size.X), Between(before.Size.Y, after.Size.Y, mean.Size.Y)));
    }

    private static float Between(float before, float after, float mean)
    {
        if (before * after <= 0f) return 0f;
        float most = 3f * MathF.Min(MathF.Abs(before), MathF.Abs(after));
        return Math.Clamp(mean, -most, most);
    }
}
