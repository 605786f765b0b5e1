namespace Halvanes.Tests;

/// <summary>Nobody hears it, but it takes no more than a sound card does.</summary>
internal sealed class StrictVoice : IVoice
{
    public void Set(float volume, bool paused) => ArgumentOutOfRangeException.ThrowIfNotEqual(volume, Math.Clamp(volume, 0f, 1f));
    public void Stop() { }
}
