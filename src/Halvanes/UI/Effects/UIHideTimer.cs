namespace Halvanes;

/// <summary>Goes a while after it has come.</summary>
public sealed class UIHideTimer : Component
{
    public float m_hideAfter = 1.5f;         // seconds

    private UIMovHelper? m_UIMovHelper;

    protected override void OnCreated() => m_UIMovHelper = Object.Get<UIMovHelper>();
    protected override void OnActivated() => StartRoutine(Hide());

    private IEnumerator<Wait> Hide()
    {
        yield return Wait.Seconds(m_hideAfter);
        Object.SetActive(false);
        m_UIMovHelper?.ResetMe();
    }
}
