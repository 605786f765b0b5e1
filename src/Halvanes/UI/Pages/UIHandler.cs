namespace Halvanes;

/// <summary>Knows all pages and the way back.</summary>
public partial class UIHandler : Component
{
    private static readonly PerWorld<UIHandler?> s_i = new();

    public static UIHandler? I { get => s_i.Value; private set => s_i.Value = value; }

    public void GotoMenu(Type menuType, bool bReplaceStack = false, bool bReplaceLast = false) { }
    public UIPage? GetMenu(Type menuType) => null;
    public T? GetMenu<T>() where T : UIPage => GetMenu(typeof(T)) as T;
    public void HideAllMenus() { }
}
