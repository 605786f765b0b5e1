namespace Halvanes;

/// <summary>What the machines of a level sound like. Each kind has one loop, as loud as the nearest that runs: ten belts hum no louder than one.</summary>
public sealed class Hums
{
    private const float CHANGE = 2.5f;    // shares a second
    private const float LOUD = 0.7f;      // beside it, as loud as the air of the place

    private readonly List<Kind> m_kinds = [];

    /// <summary>Told in each step in which it runs.</summary>
    /// <param name="share">How near it is, from 0 to 1.</param>
    public void Hear(string sound, float share)
    {
        Kind? kind = null;
        foreach (Kind known in m_kinds)
            if (known.Sound == sound) kind = known;
        if (kind is null) m_kinds.Add(kind = new Kind(sound));
        kind.Nearest = MathF.Max(kind.Nearest, share);
    }

    /// <summary>After all machines.</summary>
    public void Step(float seconds)
    {
        foreach (Kind kind in m_kinds)
        {
            kind.Heard += Math.Clamp(kind.Nearest - kind.Heard, -CHANGE * seconds, CHANGE * seconds);
            kind.Nearest = 0f;
            SoundManager.SetSoundLoop(kind.Sound, kind.Heard * LOUD);
        }
    }

    private sealed class Kind(string sound)
    {
        public readonly string Sound = sound;
        public float Nearest, Heard;
    }
}
