namespace Halvanes;

/// <summary>What the narrator does; his clips have these names.</summary>
public enum AshState
{
    intro = 0,
    outstorys = 1,
    SaystorysLoop = 2,
    IdlestorysLoop = 3,
}
