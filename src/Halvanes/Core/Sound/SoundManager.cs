namespace Halvanes;

/// <summary>Plays every sound effect, by its path.</summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    public enum SOUND { INVALID = -1, UI_CLICK = 0, COUNT = 1 }

    public const string SOUND_OFF = "SOUND_OFF";
    private const double SOONEST = 0.12;    // seconds from one step, landing or other mark of a clip to the next one like it
    public static readonly string[] l_szSoundFiles = ["event:/ui/click"];

    private static readonly PerWorld<bool> s_on = new(() => true);
    private static readonly PerWorld<Dictionary<string, Sound>> s_loops = new(() => []);
    private static readonly PerWorld<Dictionary<string, double>> s_last = new(() => []);

    /// <summary>The player's switch.</summary>
    public static bool ON { get => s_on.Value; private set => s_on.Value = value; }

    /// <summary>The loops that run, by path.</summary>
    public static Dictionary<string, Sound> m_dic => s_loops.Value;

    /// <summary>For callers that start and stop it themselves.</summary>
    /// <exception cref="KeyNotFoundException">No bank has it.</exception>
    public static Sound GetSoundEvent(string sEvent) =>
        World.Current.Sounds.Create(sEvent) ?? throw new KeyNotFoundException($"There is no sound {sEvent}");

    /// <summary>Once. An unknown path plays nothing.</summary>
    /// <param name="attachObj">Where it sounds; it doesn't follow.</param>
    public static void PlaySoundEvent(string sEvent, float fVolume = 1f, SceneObject? attachObj = null)
    {
        if (ON) World.Current.Sounds.PlayOnce(sEvent, fVolume, attachObj?.Position);
    }

    /// <summary>One of the sounds that are named like this and end in 00, 01 and so on.</summary>
    public static void PlayRandomSoundEvent(string sEvent, int RanNum, float fVolume = 1f, SceneObject? attachObj = null)
    {
        if (ON) PlaySoundEvent(Variants.Pick(sEvent, RanNum), fVolume, attachObj);
    }

    /// <summary>For what may begin anew from step to step: feet at a wall, landings on something that gives way. Sounds that it refuses would only rattle.</summary>
    public static bool MaySoundAgain(string sEvent)
    {
        double now = World.Current.RealClock.Now;
        if (s_last.Value.TryGetValue(sEvent, out double last) && now - last < SOONEST) return false;
        s_last.Value[sEvent] = now;
        return true;
    }

    public static void PlaySound(SOUND nSound, float fVolume = 1f) => PlaySoundEvent(l_szSoundFiles[(int)nSound], fVolume);

    public static void Click() => PlaySoundEvent("event:/ui/Click");
    public static void UIMoveIn() => PlaySoundEvent("event:/ui/ui_slide_in");
    public static void UIMoveOut() => PlaySoundEvent("event:/ui/ui_slide_out");

    public static void Toggle() => TurnOn(!ON);

    public static void TurnOn(bool bOn)
    {
        ON = bOn;
        World.Current.Prefs.Set(SOUND_OFF, bOn ? 0 : 1);
        World.Current.Prefs.Save();
        UpdateSoundLoop(bOn);
    }

    public static void UpdateSoundLoop(bool bOn)
    {
        foreach (Sound loop in m_dic.Values) loop.Volume = bOn ? 1f : 0f;
    }

    /// <summary>One of each path. It runs until it is stopped.</summary>
    public static void PlaySoundLoop(string sEvent, float fVolume = 1f, SceneObject? attachObj = null)
    {
        if (!m_dic.ContainsKey(sEvent) && Start(sEvent, ON ? fVolume : 0f, attachObj) is { } loop) m_dic.Add(sEvent, loop);
    }

    /// <summary>It runs from now on, as loud as told last.</summary>
    public static void SetSoundLoop(string sEvent, float fVolume)
    {
        PlaySoundLoop(sEvent, 0f);
        if (m_dic.TryGetValue(sEvent, out Sound? loop)) loop.Volume = ON ? fVolume : 0f;
    }

    public static void StopSoundLoop(string sEvent)
    {
        if (m_dic.Remove(sEvent, out Sound? loop)) loop.Stop();
    }

    public static void StopAllSoundLoop()
    {
        foreach (Sound loop in m_dic.Values) loop.Stop();
        m_dic.Clear();
    }

    public static void SetPauseSoundLoop(bool status)
    {
        foreach (Sound loop in m_dic.Values) loop.Paused = status;
    }

    protected override void OnFirstFrame() => TurnOn(World.Prefs.Int(SOUND_OFF) == 0);

    private static Sound? Start(string path, float volume, SceneObject? at)
    {
        if (World.Current.Sounds.Create(path, at?.Position) is not { } sound) return null;
        sound.Volume = volume;
        sound.Start();
        return sound;
    }
}
