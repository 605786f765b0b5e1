namespace Halvanes.Engine;

/// <summary>A builder can't make sense of an element. It is told like all other faults.</summary>
public sealed class ContentException(Place place, string problem) : Exception(problem)
{
    public Place Place => place;
}
