namespace Halvanes;

/// <summary>A small stage on which the hero shows a combo.</summary>
public partial class UIComboPreviewVUZ : Component
{
    private static readonly PerWorld<UIComboPreviewVUZ?> s_i = new();

    public bool m_isPreview;
    public Player? m_player;
    public Camera? m_camera;

    public static UIComboPreviewVUZ? I { get => s_i.Value; private set => s_i.Value = value; }

    public void SetCurrCombo(ComboEnum combo, bool playOnce) { }
    public void SetComboLevelCurrent(int levelIn) { }
    public int GetComboLevelCurrent() => 0;
    public bool IsFinished() => true;
}
