namespace Halvanes;

/// <summary>Offers another life.</summary>
public class UIRevivePage : UIPage
{
    public void OnRewared(bool rewarded) { }
}
