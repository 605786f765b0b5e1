namespace Halvanes;

/// <summary>A way to the shop. While the shop sells nothing, its sign is gone, and pressing it does nothing.</summary>
public sealed class ShopWay : Component
{
    public SceneObject m_sign = null!;

    protected override void OnActivated() => Show();
    protected override void OnFrame() => Show();    // what it sells comes with the service, a moment after the game

    private void Show()
    {
        m_sign.SetActive(UIShopPage.IsAwake);
        if (Object.Get<Button>() is { } button) button.Interactable = UIShopPage.IsAwake;
    }
}
