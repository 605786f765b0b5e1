namespace Halvanes;

/// <summary>The steps of an attack.</summary>
public sealed class Combo
{
    public readonly List<ComboDesc> m_desc = [];

    /// <param name="combo">The step; past the last one it begins again.</param>
    public string GetAnim(ref int combo)
    {
        combo %= m_desc.Count;
        return m_desc[combo].GetRandom();
    }
}
