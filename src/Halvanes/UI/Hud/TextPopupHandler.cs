namespace Halvanes;

/// <summary>Numbers and words that float in the level.</summary>
public class TextPopupHandler : Component
{
    private static readonly PerWorld<TextPopupHandler?> s_i = new();

    public TextNotification m_textNotifi = null!;

    public static TextPopupHandler? I { get => s_i.Value; private set => s_i.Value = value; }

    public void ShowText(Vector3 pos, string text, Colour c) { }
    public void ShowBigText(Vector3 pos, string text, Colour c) { }
    public void ShowTextImpact(Vector3 pos, string text, Colour c) { }
}
