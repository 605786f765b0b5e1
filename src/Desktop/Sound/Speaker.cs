using Microsoft.Xna.Framework.Audio;

namespace Halvanes.Desktop;

/// <summary>Plays recordings. Without a sound card it says so once and stays silent.</summary>
internal sealed class Speaker : IDisposable
{
    private const int SOME = 8192;    // samples that are decoded at a time

    private readonly SoundCard m_card = new();
    private readonly Dictionary<Recording, SoundEffect> m_effects = [];
    private readonly List<EffectVoice> m_playing = [];
    private readonly List<MusicVoice> m_music = [];
    private bool m_isSilent;
    private float m_turn;    // 0 to 1: moves on by the golden section, so two sounds in a row are never alike

    /// <summary>Room for several loud ones at once.</summary>
    public Speaker() => SoundEffect.MasterVolume = 0.7f;

    public IVoice? Play(Recording recording, float volume, float side)
    {
        if (m_isSilent) return null;
        try
        {
            return recording.IsMusic ? PlayMusic(recording, volume) : PlayEffect(recording, volume, side);
        }
        catch (NoAudioHardwareException)
        {
            m_isSilent = true;
            Console.Error.WriteLine("There is no sound card here: the game stays silent.");
        }
        catch (InstancePlayLimitException)
        {
            // The sound card plays as many as it can: this one is left out.
        }
        return null;
    }

    /// <summary>Once a picture, also while the game stands still: music comes in small pieces.</summary>
    public void Update()
    {
        if (m_effects.Count > 0 || m_music.Count > 0) m_card.ComeBack();
        bool areReady = m_music.TrueForAll(static voice => voice.IsReady);
        for (int i = m_music.Count - 1; i >= 0; i--)
        {
            if (!m_music[i].Update(areReady)) m_music.RemoveAt(i);
        }
        for (int i = m_playing.Count - 1; i >= 0; i--)
        {
            if (!m_playing[i].HasEnded) continue;
            m_playing[i].Stop();
            m_playing.RemoveAt(i);
        }
    }

    /// <summary>Until the game's next step: whatever would go on for long waits.</summary>
    public void Hush()
    {
        foreach (MusicVoice voice in m_music) voice.Set(0f, paused: true);
        foreach (EffectVoice voice in m_playing) voice.Hush();
    }

    public void Dispose()
    {
        foreach (EffectVoice voice in m_playing) voice.Stop();
        foreach (MusicVoice voice in m_music) voice.Dispose();
        foreach (SoundEffect effect in m_effects.Values) effect.Dispose();
    }

    private MusicVoice PlayMusic(Recording recording, float volume)
    {
        MusicVoice voice = new(recording, volume);
        m_music.Add(voice);
        return voice;
    }

    /// <summary>All of a short sound, as a sound card takes it.</summary>
    internal static byte[] Decode(Recording recording)
    {
        using NVorbis.VorbisReader file = new(new MemoryStream(recording.Read()), true);
        int every = 2 / recording.Channels, margin = recording.Loops ? Recording.MARGIN * recording.Channels : 0;
        int count = recording.Loops ? recording.Samples * recording.Channels : (int)file.TotalSamples * recording.Channels;
        byte[] data = new byte[count * sizeof(short)];
        float[] some = new float[SOME];
        for (int i = 0, before = 0, got; i < count && (got = file.ReadSamples(some, 0, SOME)) > 0; before += got)
        {
            for (int at; i < count && (at = (margin + i) * every - before) < got; i++) BitConverter.TryWriteBytes(data.AsSpan(i * sizeof(short)), (short)(some[at] * short.MaxValue));
        }
        return data;
    }

    private EffectVoice PlayEffect(Recording recording, float volume, float side)
    {
        if (!m_effects.TryGetValue(recording, out SoundEffect? effect))
        {
            m_effects[recording] = effect = new SoundEffect(Decode(recording), Recording.RATE, (AudioChannels)recording.Channels);
        }
        SoundEffectInstance instance = effect.CreateInstance();
        instance.IsLooped = recording.Loops;
        instance.Volume = volume;
        instance.Pan = side;
        m_turn = (m_turn + 0.618f) % 1f;
        instance.Pitch = (m_turn - 0.5f) * recording.Vary / 12f;    // octaves
        instance.Play();
        EffectVoice voice = new(instance);
        m_playing.Add(voice);
        return voice;
    }
}
