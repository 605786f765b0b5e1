namespace Halvanes;

/// <summary>Base of every page.</summary>
public partial class UIPage : Component
{
    public virtual void Enable(bool b) { }
    public virtual void Show(bool b) { }
    public bool IsEnabled() => false;
    public virtual void OnButtonClicked(Button button) { }
    public virtual void OnMessageReceiver(MB code, string sID) { }
}
