namespace Halvanes;

/// <summary>The door to another game of the house. It opens once a run, when the player comes home.</summary>
public sealed class CrossPromoPage : UIPage
{
    private static readonly PerWorld<bool> s_shown = new();

    public Picture m_gameImage = null!;

    private static CrossPromotionHandler Door => CrossPromotionHandler.Instance;

    /// <summary>Whoever was home before the door was ready is left alone.</summary>
    public void ShowOnce()
    {
        if (s_shown.Value || !Door.IsAvailable()) return;
        s_shown.Value = true;
        m_gameImage.Sprite = Door.m_feautureGame!.image;
        Enable(true);
        SetSortingOrder(int.MaxValue - 1);    // only the fade covers it
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (!IsButtonClicked(button, "DownloadButton")) return;
        Door.m_feautureGame?.Open();
        Close();
    }
}
