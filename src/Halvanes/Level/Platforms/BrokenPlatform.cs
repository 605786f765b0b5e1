namespace Halvanes;

/// <summary>A soft wall. Only shots open it, and it stays open.</summary>
public class BrokenPlatform : Component
{
    public Puppet? m_burst;    // shows once in its place

    private bool m_broken;

    protected override void OnActivated()
    {
        if (m_broken) Object.SetActive(false);
    }

    public void Broken()
    {
        if (m_broken) return;
        m_broken = true;
        if (m_burst is { } burst)
        {
            burst.Object.SetParent(Object.Parent!);
            burst.Object.SetActive(true);
            burst.Play("Break").Completed += () => World.Destroy(burst.Object);
        }
        Object.SetActive(false);
    }
}
