using System.Collections.Concurrent;
using Microsoft.Xna.Framework.Audio;
using NVorbis;

namespace Halvanes.Desktop;

/// <summary>A piece of music: decoded ahead on another thread, looped to the sample.</summary>
internal sealed class MusicVoice(Recording recording, float volume) : IVoice, IDisposable
{
    private const int CHANNELS = 2;
    private const int SAMPLES = Recording.RATE / 10 * CHANNELS;    // of a block: a tenth of a second
    private const int BLOCKS_AHEAD = 30;    // single steps of a busy machine take more than a second
    private const int WORTH_DECODING = 5;    // blocks

    private readonly DynamicSoundEffectInstance m_instance = new(Recording.RATE, AudioChannels.Stereo) { Volume = volume };
    private readonly ConcurrentQueue<byte[]> m_ready = [];
    private readonly ConcurrentQueue<byte[]> m_spare = [];
    private readonly float[] m_samples = new float[SAMPLES];

    private Task m_work = Task.CompletedTask;
    private VorbisReader? m_file;    // this and what follows belong to that thread while it works
    private long m_loopStart;
    private long m_loopEnd = long.MaxValue / CHANNELS;    // its own end, if it doesn't loop
    private volatile bool m_isAtEnd;
    private bool m_hasBegun;

    private bool m_isPaused;
    private volatile bool m_isStopped;

    public void Set(float volume, bool paused)
    {
        if (m_isStopped) return;
        if (m_instance.Volume != volume) m_instance.Volume = volume;
        if (m_isPaused == paused) return;
        m_isPaused = paused;
        if (paused) m_instance.Pause();
        else m_instance.Resume();
    }

    public void Stop()
    {
        if (!m_isStopped) m_instance.Stop();
        m_isStopped = true;
    }

    /// <summary>Nobody has to wait for it.</summary>
    public bool IsReady => m_hasBegun || !m_ready.IsEmpty || m_isAtEnd || m_isStopped;

    /// <summary>False when it is over and gone.</summary>
    /// <param name="mayBegin">What was started together plays together, to the sample.</param>
    public bool Update(bool mayBegin)
    {
        m_hasBegun |= mayBegin;
        if (m_isStopped || (m_isAtEnd && m_ready.IsEmpty && m_instance.PendingBufferCount == 0))
        {
            if (!m_work.IsCompleted) return true;
            Dispose();
            return false;
        }
        while (m_hasBegun && m_ready.TryDequeue(out byte[]? block))
        {
            m_instance.SubmitBuffer(block);
            if (m_spare.Count <= WORTH_DECODING) m_spare.Enqueue(block);    // only the first time all are decoded at once
        }
        if (!m_isPaused && m_instance.PendingBufferCount > 0 && m_instance.State != SoundState.Playing) m_instance.Play();
        int missing = BLOCKS_AHEAD - m_instance.PendingBufferCount - m_ready.Count;
        if (missing > WORTH_DECODING && !m_isAtEnd && m_work.IsCompleted)
        {
            m_work.GetAwaiter().GetResult();    // a damaged file is told here
            m_work = Task.Run(() => Decode(missing));
        }
        return true;
    }

    public void Dispose()
    {
        m_isStopped = true;
        m_work.Wait();
        m_instance.Dispose();
        m_file?.Dispose();
    }

    private void Decode(int blocks)
    {
        VorbisReader file = m_file ??= Open();
        for (; blocks > 0 && !m_isStopped && !m_isAtEnd; blocks--)
        {
            int got = 0;
            while (got < SAMPLES && !m_isAtEnd)
            {
                long left = (m_loopEnd - file.SamplePosition) * CHANNELS;
                int read = left > 0 ? file.ReadSamples(m_samples, got, (int)Math.Min(SAMPLES - got, left)) : 0;
                got += read;
                if (read > 0) continue;
                if (recording.Loops) GoBack(file);
                else m_isAtEnd = true;
            }
            m_samples.AsSpan(got).Clear();
            if (!m_spare.TryDequeue(out byte[]? block)) block = new byte[SAMPLES * sizeof(short)];
            for (int i = 0; i < SAMPLES; i++) BitConverter.TryWriteBytes(block.AsSpan(i * sizeof(short)), (short)(m_samples[i] * short.MaxValue));
            m_ready.Enqueue(block);
        }
    }

    /// <summary>Near its start a file finds no place exactly: there it is read up to it.</summary>
    private void GoBack(VorbisReader file)
    {
        bool isNear = m_loopStart <= Recording.MARGIN;
        file.SeekTo(isNear ? 0 : m_loopStart);
        if (!isNear) return;
        float[] left = new float[m_loopStart * CHANNELS];
        for (int got = 0, read = 1; got < left.Length && read > 0; got += read) read = file.ReadSamples(left, got, left.Length - got);
    }

    private VorbisReader Open()
    {
        VorbisReader file = new(new MemoryStream(recording.Read()), true);
        if (long.TryParse(file.Tags.GetTagSingle("LOOPSTART"), out m_loopStart) && long.TryParse(file.Tags.GetTagSingle("LOOPLENGTH"), out long length))
        {
            m_loopEnd = m_loopStart + length;
        }
        else if (recording.Loops)
        {
            (m_loopStart, m_loopEnd) = (Recording.MARGIN, Recording.MARGIN + recording.Samples);    // the air of a level
        }
        return file;
    }
}
