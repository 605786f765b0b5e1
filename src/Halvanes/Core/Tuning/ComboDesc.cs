namespace Halvanes;

/// <summary>The clips of which a step shows one.</summary>
public sealed class ComboDesc
{
    public readonly List<string> m_list = [];

    public string GetRandom() => m_list[World.Current.Dice.Int(0, m_list.Count)];
}
