namespace Halvanes;

/// <summary>Tells or asks something, above all other pages.</summary>
public class UIMessageBox : UIPage
{
    private static readonly PerWorld<UIMessageBox?> s_instance = new();

    public static UIMessageBox? instance { get => s_instance.Value; private set => s_instance.Value = value; }

    public void ShowMessage(string sHeader, string sMessage, MB primary, MB secondary, MB tertirary, UIPage? receiver = null, string sID = "") { }
}
