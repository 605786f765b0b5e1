using Microsoft.Xna.Framework.Audio;

namespace Halvanes.Desktop;

/// <summary>A short sound, played from memory.</summary>
internal sealed class EffectVoice(SoundEffectInstance instance) : IVoice
{
    public bool HasEnded => instance.IsDisposed || instance.State == SoundState.Stopped;

    public void Set(float volume, bool paused)
    {
        if (HasEnded) return;
        if (instance.Volume != volume) instance.Volume = volume;
        if (paused && instance.State == SoundState.Playing) instance.Pause();
        else if (!paused && instance.State == SoundState.Paused) instance.Resume();
    }

    /// <summary>A short one may end.</summary>
    public void Hush()
    {
        if (instance.IsLooped) Set(0f, paused: true);
    }

    public void Stop()
    {
        if (!instance.IsDisposed) instance.Dispose();
    }
}
