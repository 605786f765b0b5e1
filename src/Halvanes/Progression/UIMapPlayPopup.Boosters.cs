namespace Halvanes;

// The line below the boosters: what the one in question does, and how to use it.
public sealed partial class UIMapPlayPopup
{
    private const string KEYS = "MENU_KEYS_DESC";    // as long as boosters are closed

    private static readonly string[] BOOSTER_TEXTS = ["MENU_BOOSTER_MINER", "MENU_BOOSTER_MATRIXBOMB", "MENU_BOOSTER_SHIELD", "MENU_BOOSTER_SLOWTIMER", "MENU_BOOSTER_FULLHEALTH"];

    public Label m_boosterText = null!;

    private string m_boosterTextId = "";    // that it shows

    private void DescribeBoosters()
    {
        string id = UserStorageHandler.Instance.GetPlayerData().m_showBooster ? KEYS : UIBoosterItem.m_selectedItem is null ? "MENU_BOOSTERS_DESC" : "MENU_BOOSTERS_KEY";
        foreach (UIBoosterItem item in m_listBoosterItem)
            if (item.Object.Get<Button>()!.IsPointedAt) id = BOOSTER_TEXTS[(int)item.m_type];
        if (id == m_boosterTextId) return;
        m_boosterTextId = id;
        m_boosterText.Text = id == KEYS ? UIStaminaPage.Explain() : theLocalizer.GetText(id);
    }
}
