namespace Halvanes;

/// <summary>Plays one piece of music at a time, and loads all sounds.</summary>
public sealed class MusicManager : Singleton<MusicManager>
{
    public const string MUSIC_OFF = "MUSIC_OFF";
    public const string FIGHT = "fight";    // drums and guitar, for as long as somebody fights
    public const float MUSIC_VOLUME_FACTOR = 0.75f;

    private const float COMES = 0.1f, GOES = 2f;    // seconds

    private static readonly string[] BANKS = ["Master Bank.bank", "Master Bank.bank.strings", "gameplay.bank", "ui.bank", "music.bank"];

    private static readonly PerWorld<bool> s_on = new(() => true);

    private bool m_bOldStatus;    // the switch as it was last applied
    private float m_fGlobalMusicVolume = MUSIC_VOLUME_FACTOR;

    private Sound? m_fight;                 // runs unheard beside the tune, so that it is always at the same place
    private float m_fightGoal, m_fightShare;

    /// <summary>The player's switch. Switched off, the music goes on unheard.</summary>
    public static bool ON { get => s_on.Value; set => s_on.Value = value; }

    public Sound? player { get; private set; }

    /// <summary>Stays when the music is stopped: only another piece starts again.</summary>
    public string? m_sCurrentMusic { get; private set; }

    /// <summary>Of what only fights let in.</summary>
    public float FightVolume => m_fight?.Volume ?? 0f;

    /// <summary>The old piece fades out. An unknown path plays nothing.</summary>
    public void SwitchMusic(string? sMusic)
    {
        if (sMusic != m_sCurrentMusic) StartRoutine(PlayMusic(sMusic));
    }

    public void StopMusic()
    {
        player?.Stop(fade: true);
        m_fight?.Stop(fade: true);
    }

    /// <summary>How much is heard of what the tune keeps for that, from 0 to 1. It comes in with the next bar. Few tunes have any.</summary>
    public void SetMusicParameter(string sParamName, float fValue)
    {
        if (sParamName == FIGHT) m_fightGoal = fValue;
    }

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
        if (m_fight is null || player is null) return;
        if (m_fightShare > 0f || player.HasBegunBar)
        {
            float step = World.RealClock.Delta / (m_fightGoal > m_fightShare ? COMES : GOES);
            m_fightShare += Math.Clamp(m_fightGoal - m_fightShare, -step, step);
        }
        m_fight.Volume = m_fightShare * m_fGlobalMusicVolume;
    }

    protected override void OnDestroyed()
    {
        player?.Stop();
        m_fight?.Stop();
        base.OnDestroyed();
    }

    private IEnumerator<Wait> PlayMusic(string? sMuisc)
    {
        if (!ON) yield return Wait.Frame;
        m_sCurrentMusic = sMuisc;
        StopMusic();
        player = sMuisc == null ? null : World.Sounds.Create(sMuisc);
        m_fight = World.Sounds.Create($"{sMuisc}/{FIGHT}");
        m_fightShare = 0f;
        if (player == null) yield break;
        player.Volume = m_fGlobalMusicVolume;
        player.Start();
        if (m_fight is null) yield break;
        m_fight.Volume = 0f;
        m_fight.Start();
    }
}
