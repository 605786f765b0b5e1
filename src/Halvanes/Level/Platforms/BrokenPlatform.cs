namespace Halvanes;

/// <summary>A platform that bullets break.</summary>
public class BrokenPlatform : Component
{
    public void Broken() { }
}
