namespace KVO;

/// <summary>Hears when the player is known at the boards.</summary>
public class PlayfabListener
{
    public virtual void OnLoginResult() { }
}
