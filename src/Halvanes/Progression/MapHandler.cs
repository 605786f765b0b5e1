namespace Halvanes;

/// <summary>The world map.</summary>
public partial class MapHandler : Component
{
    private static readonly PerWorld<bool> s_newUnlock = new();

    /// <summary>A level was won for the first time: the map shows what it opens.</summary>
    public static bool NEW_UNLOCK { get => s_newUnlock.Value; set => s_newUnlock.Value = value; }
}
