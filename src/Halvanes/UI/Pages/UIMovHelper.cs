namespace Halvanes;

/// <summary>A panel that slides in and out.</summary>
public class UIMovHelper : PreSet
{
    public void SetParentStatus(bool hide) { }
}
