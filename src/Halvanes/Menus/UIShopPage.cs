namespace Halvanes;

/// <summary>Sells coins, hats and more.</summary>
public partial class UIShopPage : UIPage;
