namespace Halvanes;

/// <summary>An effect that plays at a place or follows somebody, and puts itself away when its last particle is gone.</summary>
public class EntityEffect : PreSet
{
    public bool m_destroyWhenFinished;

    private readonly List<Particles> m_particles = [];
    private SceneObject? m_followObj;
    private Vector3 m_offsetPos;
    private bool m_bIsPlaying, m_found;

    /// <summary>Seconds since it began.</summary>
    public float CTime { get; private set; }

    protected override void OnFrame()
    {
        CTime += Delta;
        if (!IsAnyParticlePlaying())
        {
            ResetMe();
            if (m_destroyWhenFinished) World.Destroy(Object);
            return;
        }
        if (m_followObj.Exists()) Object.Position = m_followObj.Position + m_offsetPos;
    }

    /// <summary>Nothing happens while it plays: see <see cref="Restart"/>.</summary>
    /// <param name="pos">From the followed object, if there is one.</param>
    public void Play(Vector3 pos, SceneObject? followObj = null)
    {
        if (m_bIsPlaying) return;
        CTime = 0f;
        m_bIsPlaying = true;
        m_followObj = followObj;
        m_offsetPos = pos;
        Object.Position = followObj.Exists() ? followObj.Position + pos : pos;
        Object.SetActive(true);
        Find();
        foreach (Particles particles in m_particles) particles.Play();
    }

    public void Restart(Vector3 pos, SceneObject? followObj = null)
    {
        Stop(true);
        Play(pos, followObj);
    }

    /// <summary>What lives may finish.</summary>
    /// <param name="reset">Also when it does not play.</param>
    public void Stop(bool reset)
    {
        if (!m_bIsPlaying && !reset) return;
        m_bIsPlaying = false;
        Find();
        foreach (Particles particles in m_particles) particles.Stop();
    }

    public bool IsPlaying() => m_bIsPlaying;

    public bool IsAnyParticlePlaying()
    {
        Find();
        foreach (Particles particles in m_particles)
            if (particles.IsAlive) return true;
        return false;
    }

    public void ResetMe()
    {
        m_followObj = null;
        m_bIsPlaying = false;
        Find();
        foreach (Particles particles in m_particles) particles.Clear();
        Object.SetActive(false);
    }

    private void Find()
    {
        if (m_found) return;
        m_found = true;
        Object.GetAllBelow(m_particles);
        foreach (Particles particles in m_particles) Dress(particles);
    }

    /// <summary>Each hero has a star of his own.</summary>
    private void Dress(Particles particles)
    {
        const string FIRST = "effects/vuz-";
        int hero = UserStorageHandler.Instance.GetPlayerData().m_currCharacter;
        for (int i = 0; hero > 0 && i < particles.Sprites.Length; i++)
        {
            string name = particles.Sprites[i].Name;
            if (!name.StartsWith(FIRST, StringComparison.Ordinal)) continue;
            if (i == 0) particles.Sprites = [.. particles.Sprites];    // the template's are everybody's
            particles.Sprites[i] = World.Content.Sprite($"effects/{PlayerManager.l_szSkins[hero]}-{name[FIRST.Length..]}") ?? particles.Sprites[i];
        }
    }
}
