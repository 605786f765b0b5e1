namespace Halvanes;

/// <summary>All particles of an object as one effect. It rests until somebody plays it, and puts itself away when its last piece is gone.</summary>
public class CombineEffect : Component
{
    private readonly List<Particles> m_particles = [];
    private bool m_bIsPlaying;

    protected override void OnCreated() => Find();

    protected override void OnFirstFrame()
    {
        if (!m_bIsPlaying) Stop(true);
    }

    protected override void OnFrame()
    {
        if (!m_bIsPlaying && !IsAnyParticlePlaying()) Reset();
    }

    /// <summary>Until it is stopped.</summary>
    public void Play()
    {
        if (m_bIsPlaying) return;
        m_bIsPlaying = true;
        Object.SetActive(true);
        Find();
        foreach (Particles particles in m_particles) particles.Play();
    }

    /// <summary>What lives may finish.</summary>
    /// <param name="reset">Also when it does not play.</param>
    public void Stop(bool reset)
    {
        if (!m_bIsPlaying && !reset) return;
        m_bIsPlaying = false;
        foreach (Particles particles in m_particles) particles.Stop();
    }

    public bool IsPlaying() => m_bIsPlaying;
    public bool IsAnyParticlePlaying() => m_particles.Exists(static particles => particles.IsAlive);

    public void Reset()
    {
        m_bIsPlaying = false;
        Object.SetActive(false);
    }

    private void Find()
    {
        if (m_particles.Count == 0) Object.GetAllBelow(m_particles);
    }
}
