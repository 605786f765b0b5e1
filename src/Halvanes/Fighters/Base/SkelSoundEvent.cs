namespace Halvanes;

/// <summary>Plays the sounds that a puppet's clips ask for, where no fighter does.</summary>
public sealed class SkelSoundEvent : Component
{
    private static readonly PerWorld<Dictionary<string, string>> s_paths = new(() => []);    // built once: steps make no garbage

    public bool m_enable = true;

    private Puppet? m_puppet;
    private bool m_isOnPage;

    protected override void OnCreated()
    {
        m_isOnPage = Object.GetAbove<Canvas>() is not null;
        m_puppet = Object.Get<Puppet>();
        if (m_puppet.Exists()) m_puppet.Event += HandleEvent;
    }

    protected override void OnDestroyed()
    {
        if (m_puppet.Exists()) m_puppet.Event -= HandleEvent;
    }

    /// <param name="e">Its text is the path. Its whole number counts the variants: drawn, or below 0 in turn. The other one is how loud; 0 is as loud as ever.</param>
    /// <param name="from">Where it is heard from; nowhere: always the same.</param>
    public static void Play(ClipEvent e, SceneObject? from)
    {
        if (e.Text.Length == 0 || !SoundManager.ON) return;
        Dictionary<string, string> paths = s_paths.Value;
        if (!paths.TryGetValue(e.Text, out string? path)) paths[e.Text] = path = "event:/gameplay/" + e.Text;
        string name = e.Int > 0 ? Variants.Pick(path, e.Int) : e.Int < 0 ? Variants.Next(path, -e.Int) : path;
        if (SoundManager.MaySoundAgain(path)) SoundManager.PlaySoundEvent(name, e.Float > 0f ? e.Float : 1f, from);
    }

    private void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        if (m_enable && e.Name == Entity.EVENT_SOUND) Play(e, m_isOnPage ? null : Object);
    }
}
