namespace Halvanes;

/// <summary>What a shop stand offers, on both sides of it. Each stand has its own.</summary>
public sealed class UIStandPage : UIPage
{
    public UIShopItem m_heartItem = null!, m_weaponItem = null!;    // what is around each goes when it is sold

    /// <summary>Whose offers these are.</summary>
    public PlatformShop? Stand { get; set; }

    public override void OnButtonClicked(Button button)
    {
        SoundManager.Click();
        switch (button.Object.Name)
        {
            case "ButtonHeart": Stand?.OnHeartButtonClicked(); break;
            case "ButtonWeapon": Stand?.OnWeaponButtonClicked(); break;
            case "ButtonExit": Close(); break;
        }
    }

    protected override void Close() => Stand?.OnExitButtonClicked();
}
