namespace Halvanes;

/// <summary>The banner in the middle of the picture.</summary>
public class TextNotification : Component
{
    /// <param name="text">A text's id.</param>
    public void ShowText(Vector3 pos, string text) { }
}
