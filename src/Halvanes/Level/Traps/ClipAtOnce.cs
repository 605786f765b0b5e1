namespace Halvanes;

/// <summary>Lets a puppet move from the moment it is there.</summary>
public sealed class ClipAtOnce : Component
{
    public string m_first = "";    // once, before the clip
    public string m_clip = "";

    protected override void OnActivated()
    {
        Puppet puppet = Object.Get<Puppet>()!;
        if (m_first.Length > 0) puppet.Play(m_first);
        if (m_first.Length > 0) puppet.Queue(m_clip, loop: true);
        else puppet.Play(m_clip, loop: true);
    }
}
