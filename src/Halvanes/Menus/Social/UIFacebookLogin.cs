using Facebook;

namespace Halvanes;

/// <summary>A panel that is there only while nobody is logged in.</summary>
public sealed class UIFacebookLogin : Component
{
    public float m_time = 0.5f;    // seconds between two looks

    private UIMovHelper? m_moveHelper;

    protected override void OnCreated() => m_moveHelper = Object.Get<UIMovHelper>();
    protected override void OnFirstFrame() => Every(m_time, () => m_moveHelper?.SetParentStatus(FacebookManager.IsLoggedIn()));
}
