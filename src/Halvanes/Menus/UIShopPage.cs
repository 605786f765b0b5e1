namespace Halvanes;

/// <summary>Sells for coins.</summary>
public partial class UIShopPage : UIPage;
