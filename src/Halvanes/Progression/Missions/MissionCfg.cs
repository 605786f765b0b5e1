using System.Linq;

namespace Halvanes;

/// <summary>The levels of missions: each is a row of stars, and pays when it is full.</summary>
public sealed class MissionCfg : Record
{
    public MissionLvl[] m_levels = [];
    public int SKIP_COINS = 500;    // shown for each star of a mission that a film skips; nobody pays it

    public int GetMaxLevel() => m_levels.Max(static level => level.LEVEL);
}
