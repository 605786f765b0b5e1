namespace Halvanes;

/// <summary>What a held button does, for lessons and previews.</summary>
public enum ButtonBehaviour
{
    Left = 0,
    Right = 1,
    Fight = 2,
    Jump = 3,
    Shoot = 4,
}
