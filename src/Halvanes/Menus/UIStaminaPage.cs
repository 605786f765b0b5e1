namespace Halvanes;

/// <summary>Opens when no key is left.</summary>
public partial class UIStaminaPage : UIPage;
