namespace Halvanes;

/// <summary>What a shop stand offers, on both sides of it. Each stand has its own.</summary>
public sealed class UIStandPage : UIPage
{
    public UIShopItem m_heartItem = null!, m_weaponItem = null!;    // what is around each goes when it is sold

    public Label m_weaponName = null!, m_weaponDesc = null!;

    /// <summary>Whose offers these are.</summary>
    public PlatformShop? Stand { get; set; }

    protected override void OnActivated()
    {
        base.OnActivated();
        if (m_weaponItem.m_weaponSprite is not { m_weaponType: var weapon }) return;
        m_weaponName.Text = PlayerManager.GetWeaponName(weapon);
        m_weaponDesc.Text = PlayerManager.GetWeaponDesc(weapon);
    }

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
