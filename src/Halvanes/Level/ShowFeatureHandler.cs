namespace Halvanes;

/// <summary>Shows what the hero will be able to do.</summary>
public class ShowFeatureHandler : Component
{
    public bool IsBeginCheckCondition { get; set; }
}
