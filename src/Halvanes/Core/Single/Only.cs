namespace Halvanes;

/// <summary>The only one of its kind in a world, for a class that shows it under a name of its own and says itself when it comes. It goes with its object.</summary>
public static class Only<T> where T : EngineObject
{
    private static readonly PerWorld<T?> s_one = new();

    public static T? One { get => s_one.Value; set => s_one.Value = value; }
}
