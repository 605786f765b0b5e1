namespace Halvanes;

/// <summary>A puppet that tells a story: its clip's events open and close what is said, and sound.</summary>
public class StorySkel : Component
{
    public const string EVENT_SPEECH = "storys";    // below 0 closes the box, else the text is an id

    public SkelHelper m_skel = null!;
    public bool m_enableSound = true;

    protected override void OnFirstFrame()
    {
        m_skel ??= Object.Get<SkelHelper>()!;
        m_skel.AddHandleEventListener(HandleEvent, true);
    }

    protected override void OnDestroyed()
    {
        if (m_skel?.GetSkel().Exists() == true) m_skel.RemoveHandleEventListener(HandleEvent);
    }

    protected virtual void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        if (e.Name == Entity.EVENT_SOUND)
        {
            if (m_enableSound && SoundManager.ON) SkelSoundEvent.Play(e, null);
        }
        else if (e.Name == EVENT_SPEECH)
        {
            if (e.Int < 0) UITutorialPage.instance?.Enable(false);
            else TutorialManager.Instance.ShowTutorialSpeech(theLocalizer.GetText(e.Text), false);
        }
    }
}
