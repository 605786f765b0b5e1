namespace KVO;

/// <summary>One of several things that can happen, and how its weight changes after it has.</summary>
public sealed class StatResult<T>(T value)
{
    public readonly T m_value = value;
    public float m_startWeight = 1f;    // right after it has happened
    public float m_endWeight = 1f;      // when its time, or its number of draws, is over
    public float m_time;                // seconds
    public int m_tests;
    public bool m_invalid;              // it can't happen now

    internal double ChosenAt { get; set; }    // by the game's clock
    internal int TestsSince { get; set; }
}
