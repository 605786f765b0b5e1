namespace Halvanes;

/// <summary>A row of stars and what it pays.</summary>
public sealed class MissionLvl
{
    public string NAME = "";    // the id of its title
    public int LEVEL;           // from 1, without gaps
    public int STAR;            // 12 at most
    public int COINS;
    public PlayerManager.Booster BOOSTER = PlayerManager.Booster.Invalid;
}
