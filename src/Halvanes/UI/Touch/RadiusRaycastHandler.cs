namespace Halvanes;

/// <summary>Asks all pages that can be touched, and picks one element for each finger.</summary>
public sealed class RadiusRaycastHandler
{
    private const int MOUSE = 0;

    private static readonly PerWorld<RadiusRaycastHandler> _instance = new(() => new RadiusRaycastHandler());

    private readonly List<RadiusRaycaster> m_enabledList = [];
    private readonly Input m_input = World.Current.Input;
    private readonly Screen m_screen = World.Current.Screen;

    private RadiusRaycastHandler() => m_input.FindTouched = Raycast;

    public static RadiusRaycastHandler I => _instance.Value;

    public void AddToList(RadiusRaycaster raycaster)
    {
        if (!m_enabledList.Contains(raycaster)) m_enabledList.Add(raycaster);
    }

    public void RemoveFromList(RadiusRaycaster raycaster) => m_enabledList.Remove(raycaster);

    private Visual? Raycast(Pointer pointer)
    {
        Vector2 place = m_screen.ToCanvas(pointer.Position);
        RadiusRaycasterResult? best = null;
        foreach (RadiusRaycaster raycaster in m_enabledList)
        {
            if (raycaster.Raycast(place, pointer.Id == MOUSE) is { } found && (best is not { } old || RadiusRaycasterResult.Compare(found, old) < 0)) best = found;
        }
        if (best is { } hit) return hit.Visual.Object.GetAbove<RadiusRaycaster>() is { Waits: true } ? null : hit.Visual;

        // What belongs to no page: things in the level, and canvases of a scene.
        Visual? foremost = m_input.FindForemost(pointer.Position);
        return foremost?.Object.GetAbove<RadiusRaycaster>() is { Enabled: false } ? null : foremost;
    }
}
