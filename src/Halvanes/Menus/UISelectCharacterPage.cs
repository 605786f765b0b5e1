namespace Halvanes;

/// <summary>Asks a new player for a hero.</summary>
public partial class UISelectCharacterPage : UIPage;
