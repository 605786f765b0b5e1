namespace Halvanes;

/// <summary>Shows a place to whoever builds a level, and nobody else.</summary>
public class KVOMarker : Component
{
    protected override void OnFirstFrame()
    {
        if (Object.Get<Picture>() is { } picture) picture.Enabled = false;
    }
}
