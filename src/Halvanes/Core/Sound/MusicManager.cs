namespace Halvanes;

/// <summary>Plays one piece of music at a time, and loads all sounds.</summary>
public sealed class MusicManager : Singleton<MusicManager>
{
    public const string MUSIC_OFF = "MUSIC_OFF";
    public const float MUSIC_VOLUME_FACTOR = 0.75f;

    private static readonly string[] BANKS = ["Master Bank.bank", "Master Bank.bank.strings", "gameplay.bank", "ui.bank", "music.bank"];

    /// <summary>Whoever comes back to the pages hears their tunes go on where he left them.</summary>
    private static readonly string[] PAGES = ["event:/gameplay/Music/MusicMainMenu", "event:/gameplay/Music/MusicShop"];

    private static readonly PerWorld<bool> s_on = new(() => true);

    private readonly Dictionary<string, Sound> m_resting = [];

    private bool m_bOldStatus;    // the switch as it was last applied
    private float m_fGlobalMusicVolume = MUSIC_VOLUME_FACTOR;

    /// <summary>The player's switch. Switched off, the music goes on unheard.</summary>
    public static bool ON { get => s_on.Value; set => s_on.Value = value; }

    public Sound? player { get; private set; }

    /// <summary>Stays when the music is stopped: only another piece starts again.</summary>
    public string? m_sCurrentMusic { get; private set; }

    /// <summary>The old piece fades out. An unknown path plays nothing.</summary>
    public void SwitchMusic(string? sMusic)
    {
        if (sMusic != m_sCurrentMusic) StartRoutine(PlayMusic(sMusic));
    }

    public void StopMusic() => player?.Stop(fade: true);

    public void TurnOn(bool bOn)
    {
        ON = m_bOldStatus = bOn;
        m_fGlobalMusicVolume = bOn ? MUSIC_VOLUME_FACTOR : 0f;
        if (player != null) player.Volume = m_fGlobalMusicVolume;
        World.Prefs.Set(MUSIC_OFF, bOn ? 0 : 1);
        World.Prefs.Save();
    }

    public static void Toggle()
    {
        if (Instance.Exists()) Instance.TurnOn(!ON);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (IsSpare) return;
        foreach (string bank in BANKS) World.Sounds.LoadBank(bank);
        TurnOn(World.Prefs.Int(MUSIC_OFF) == 0);
    }

    protected override void OnFrame()
    {
        if (ON != m_bOldStatus) TurnOn(ON);
    }

    protected override void OnDestroyed()
    {
        player?.Stop();
        foreach (Sound tune in m_resting.Values) tune.Stop();
        base.OnDestroyed();
    }

    private IEnumerator<Wait> PlayMusic(string? sMuisc)
    {
        if (!ON) yield return Wait.Frame;
        if (player is { IsValid: true } left && PAGES.AsSpan().Contains(m_sCurrentMusic)) (m_resting[m_sCurrentMusic!] = left).Rest();
        else StopMusic();
        m_sCurrentMusic = sMuisc;
        bool goesOn = m_resting.Remove(sMuisc ?? "", out Sound? tune);
        player = goesOn ? tune : sMuisc == null ? null : World.Sounds.Create(sMuisc);
        if (player == null) yield break;
        player.Volume = m_fGlobalMusicVolume;
        if (goesOn) player.GoOn();
        else player.Start();
    }
}
