namespace Halvanes;

/// <summary>Lets the puppet beside it play some clips one after another, for ever. A hero looks like the one who is played.</summary>
public sealed class PuppetShow : Component
{
    public string[] m_clips = ["IdleLoop"];

    private Puppet m_puppet = null!;
    private int m_next;

    protected override void OnCreated() => m_puppet = Object.Get<Puppet>()!;

    protected override void OnActivated()
    {
        m_puppet.Skin = HeroPortrait.CurrentSkin;
        m_next = 0;
        PlayNext();
    }

    /// <summary>A loop goes through once, and then gives way.</summary>
    private void PlayNext()
    {
        m_puppet.Play(m_clips[m_next]).Completed += PlayNext;
        m_next = (m_next + 1) % m_clips.Length;
    }
}
