namespace Halvanes;

/// <summary>Who stands on a board.</summary>
public enum FilterType
{
    None = 0,
    Global = 1,
    Friend = 2,
}
