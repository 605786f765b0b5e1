namespace Halvanes;

/// <summary>The whole screen is a stage for one combo.</summary>
public sealed class UIComboPreviewPage : UIPage
{
    private const float FLOOR = 176f;    // where the curtains end

    public Template? m_preview;    // made once, for all who show combos

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!UIComboPreviewVUZ.I.Exists()) m_preview?.Create();
        UIComboPreviewVUZ.I?.Object.SetActive(false);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        if (UIComboPreviewVUZ.I is not { } stage) return;
        stage.Object.SetActive(true);
        stage.Floor = FLOOR;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        UIComboPreviewVUZ.I?.Object.SetActive(false);
    }

    public override void OnBackButtonDown()
    {
        base.OnBackButtonDown();
        Leave();
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (IsButtonClicked(button, "BackButton")) Leave();
    }

    private void Leave()
    {
        Enable(false);
        UIHandler.I?.PopMenu();
    }
}
