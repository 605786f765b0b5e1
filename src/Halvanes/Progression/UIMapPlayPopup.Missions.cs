namespace Halvanes;

// The missions unfold in the middle of the card; what is below them moves down.
public sealed partial class UIMapPlayPopup
{
    private const float HEIGHT = 318f, BUTTON = 58f, ROWS = 174f;    // canvas units: the card without missions, their button, their rows
    private const float SHARE = 0.125f;                             // of the rest, each step

    public Area m_card = null!, m_lower = null!;                    // the panel, and all below the missions
    public SceneObject m_missionButton = null!;
    public CurrentMissionBar m_currentMissionBar = null!;

    private bool m_currentMissionBarShow;
    private float m_unfolded;                                       // 0 to 1

    /// <summary>Beginners have enough to read.</summary>
    private void ResetMissions()
    {
        m_currentMissionBarShow = false;
        m_unfolded = 0f;
        m_missionButton.SetActive(!UserStorageHandler.Instance.IsBeginner());
        LayOutMissions();
    }

    private void UnfoldMissions()
    {
        float goal = m_currentMissionBarShow ? 1f : 0f;
        if (m_unfolded == goal) return;
        m_unfolded = MathF.Abs(goal - m_unfolded) < 0.01f ? goal : float.Lerp(m_unfolded, goal, SHARE);
        LayOutMissions();
    }

    private void LayOutMissions()
    {
        float more = m_missionButton.IsOn ? BUTTON + ROWS * m_unfolded : 0f;
        m_card.Size = m_card.Size with { Y = HEIGHT + more };
        m_lower.At = new Vector2(0f, -more);
        m_currentMissionBar.Object.SetActive(m_unfolded > 0f);
        m_currentMissionBar.Object.LocalScale = new Vector2(1f, m_unfolded);
    }
}
