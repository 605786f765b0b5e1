namespace Halvanes;

/// <summary>Shows what somebody says, letter by letter.</summary>
public partial class UITutorialPage : UIPage
{
    public void StopTypingSound() { }
}
