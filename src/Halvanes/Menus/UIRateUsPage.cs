namespace Halvanes;

/// <summary>Asks how the player likes it. Opened only where there is a page to say so.</summary>
public sealed class UIRateUsPage : UIPage
{
    /// <summary>1 once he has said it.</summary>
    public const string RATE_US = "RATE_US";

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (button.Object.Name != "RateButton") return;
        Close();
        if (!AppInfo.RateUs()) return;
        World.Prefs.Set(RATE_US, 1);
        World.Prefs.Save();
    }
}
