namespace Halvanes;

/// <summary>What lies over the world map: the purse, the way back, and prompts.</summary>
public partial class UIMapOverlayPage : UIPage
{
    private static readonly PerWorld<UIMapOverlayPage?> s_i = new();

    public int m_indexForcus;    // the combo that a prompt points at

    public static UIMapOverlayPage? I { get => s_i.Value; private set => s_i.Value = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        I = this;
    }
}
