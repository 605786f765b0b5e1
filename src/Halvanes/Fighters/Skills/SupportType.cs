namespace Halvanes;

/// <summary>Supports as boxes and missions number them. <see cref="PlayerManager.Skill"/> has an order of its own.</summary>
public enum SupportType
{
    Timer = 0,
    Shield = 1,
    Miner = 2,
    Live = 3,
    Count = 4,
    Invalid = -1,
}
