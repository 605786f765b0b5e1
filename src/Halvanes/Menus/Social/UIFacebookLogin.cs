using Facebook;

namespace Halvanes;

/// <summary>A panel that is there only while nobody is logged in.</summary>
public sealed class UIFacebookLogin : Component
{
    public float m_time = 0.5f;    // seconds between two looks

    private UIMovHelper? m_moveHelper;

    /// <summary>Nobody has told the player yet what an account is good for, and there is a service that has accounts.</summary>
    public static bool IsUnknown => Store.GetPlayerData().m_showFacebook && ServiceSettings.Address != null && !Store.IsBeginner();

    private static UserStorageHandler Store => UserStorageHandler.Instance;

    protected override void OnCreated() => m_moveHelper = Object.Get<UIMovHelper>();
    protected override void OnFirstFrame() => Every(m_time, () => m_moveHelper?.SetParentStatus(FacebookManager.IsLoggedIn()));

    /// <summary>Once in a player's life.</summary>
    /// <param name="button">That leads to it.</param>
    public static void Explain(SceneObject button)
    {
        UITutorialHandler.Instance.ShowDialog(theLocalizer.GetText("TUT_FACEBOOK_LOGIN"), UITutorialHandler.SHOW.AUTO, button);
        Store.GetPlayerData().m_showFacebook = false;
        Store.Save();
    }
}
