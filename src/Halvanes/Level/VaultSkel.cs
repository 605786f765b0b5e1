namespace Halvanes;

/// <summary>The vault behind a guardian. When he is down its door rolls aside; the diamond has jumped out by then.</summary>
public class VaultSkel : Component
{
    private static readonly string[] GONE = ["diamond", "diamond-flame"];    // slots

    private Puppet m_skel = null!;
    private RootPlatform? m_room;
    private bool m_open;

    protected override void OnFirstFrame()
    {
        m_skel = Object.Get<Puppet>()!;
        m_room = Object.GetAbove<RootPlatform>();
        m_skel.Play("IdleLoop", loop: true);
    }

    protected override void OnFrame()
    {
        if (m_open || m_room?.AreAllSecretEnemiesDeath() != true) return;
        m_open = true;
        m_skel.Play("Open");
        m_skel.Queue("OpenLoop", loop: true);
        foreach (string name in GONE) m_skel.FindSlot(name)!.Hidden = true;
    }
}
