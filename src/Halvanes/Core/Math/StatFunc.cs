namespace KVO;

/// <summary>Draws one of several things by their weights, which change with how long ago each has happened.</summary>
public sealed class StatFunc<T>(StatFunc<T>.Counted counted, StatFunc<T>.Curve curve)
{
    /// <summary>What counts: nothing, the time since then, the draws since then, or both.</summary>
    public enum Counted { STAT_NORMAL, STAT_TIME, STAT_TEST, STAT_COMBO }

    /// <summary>How a weight goes from its start to its end.</summary>
    public enum Curve { FUNC_LINEAR, FUNC_SMOOTH, FUNC_INV_COS, FUNC_SIN }

    public readonly List<StatResult<T>> m_results = [];

    /// <summary>Null when nothing can happen.</summary>
    public StatResult<T>? TestStat()
    {
        float left = 0f;
        foreach (StatResult<T> result in m_results) left += WeightOf(result);
        left *= Math.RandomGetFloat();

        StatResult<T>? chosen = null;
        foreach (StatResult<T> result in m_results)
        {
            float weight = WeightOf(result);
            if (weight <= 0f) continue;
            chosen = result;
            left -= weight;
            if (left <= 0f) break;
        }
        foreach (StatResult<T> result in m_results) result.TestsSince++;
        if (chosen == null) return null;
        chosen.TestsSince = 0;
        chosen.ChosenAt = World.Current.Clock.Now;
        return chosen;
    }

    private float WeightOf(StatResult<T> result)
    {
        if (result.m_invalid) return 0f;
        float time = Share((float)(World.Current.Clock.Now - result.ChosenAt), result.m_time);
        float tests = Share(result.TestsSince, result.m_tests);
        float way = counted switch
        {
            Counted.STAT_TIME => time,
            Counted.STAT_TEST => tests,
            Counted.STAT_COMBO => time * tests,
            _ => 0f,
        };
        return float.Lerp(result.m_startWeight, result.m_endWeight, curve switch
        {
            Curve.FUNC_SMOOTH => Math.SmoothStep(way),
            Curve.FUNC_INV_COS => 1f - MathF.Cos(way * MathF.PI / 2f),
            Curve.FUNC_SIN => MathF.Sin(way * MathF.PI / 2f),
            _ => way,
        });
    }

    private static float Share(float done, float whole) => whole <= 0f ? 1f : System.Math.Clamp(done / whole, 0f, 1f);
}
