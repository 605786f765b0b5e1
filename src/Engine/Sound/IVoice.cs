namespace Halvanes.Engine;

/// <summary>What the player hears of one sound. It ends by itself, unless the recording loops.</summary>
public interface IVoice
{
    void Set(float volume, bool paused);
    void Stop();
}
