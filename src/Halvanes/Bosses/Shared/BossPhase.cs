namespace Halvanes;

/// <summary>How far a boss fight is.</summary>
public enum BossPhase
{
    Waits,     // nobody has come yet
    Meets,     // his entrance, and what he says
    Fights,
    Falls,     // beaten: his last word, and his way out
    Over,      // the road may go on
}
