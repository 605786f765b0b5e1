namespace Halvanes;

/// <summary>What one sees of a boss.</summary>
public class BossSkelEntity : Entity
{
    /// <summary>What his clips tell concerns his states alone.</summary>
    public override void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        if (e.Name == EVENT_SOUND) base.HandleEvent(trackEntry, e);
    }

    /// <summary>He stands still in a pause. Clips of bosses run at speed 1.</summary>
    public void OnGamePause() => m_skel.GetSkel().TimeScale = 0f;
    public void OnGamePlay() => m_skel.GetSkel().TimeScale = 1f;
}
