namespace Halvanes;

// The tab at the left edge: the missions.
public sealed partial class UIHomePage
{
    private const float DARK = 0.35f, DARK_TIME = 0.25f;    // share; seconds

    public UIMovHelper m_sideTab = null!, m_currentMissionBar = null!;
    public Button m_darkButton = null!;                     // between the tab and the rest of the page
    public SceneObject m_tabArrow = null!;

    private bool IsTabOpen => !m_sideTab.IsParentHide();

    public void OpenCloseTab() => ShowTab(!IsTabOpen);

    private void ShowTab(bool shows)
    {
        m_sideTab.SetParentStatus(!shows);
        m_currentMissionBar.SetParentStatus(!shows);
        m_tabArrow.LocalScale = new Vector2(shows ? 1f : -1f, 1f);
        Picture dark = m_darkButton.Object.Get<Picture>()!;
        m_darkButton.Object.SetActive(true);
        World.Tweens.Tint(dark, dark.Colour with { A = (byte)(shows ? DARK * byte.MaxValue : 0f) }, DARK_TIME).Then(() => m_darkButton.Object.SetActive(IsTabOpen));
    }
}
