namespace Halvanes;

/// <summary>What a point of the tutorial does.</summary>
public enum TutorialType
{
    PressButton = 0,
    Speech = 1,
}
