namespace Halvanes;

/// <summary>The player's three missions on a page that is about something else. It grows and shrinks with its slide.</summary>
public sealed class CurrentMissionBar : Component
{
    public UIMovHelper? m_movHelper;
    public UIMissionElement[] m_missions = [];

    protected override void OnActivated() => UpdateMissions();

    protected override void OnFrame()
    {
        if (m_movHelper is not null) Object.LocalScale = new Vector2(m_movHelper.GetCurrentFactor());
    }

    public void UpdateMissions()
    {
        MissionHandler.I.OnValidate();
        for (int i = 0; i < m_missions.Length; i++) m_missions[i].UpdateMisison(MissionHandler.I.GetMissionDescByIndex(i));
    }
}
