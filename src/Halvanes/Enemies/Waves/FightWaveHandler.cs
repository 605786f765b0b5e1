namespace Halvanes;

/// <summary>A fight in several waves. It begins when the hero passes its marker, and sees to it that somebody is always after him.</summary>
public class FightWaveHandler : Component
{
    private const float NO_ENEMY_FOLLOW_TIMER = 1f;    // seconds that nobody may be after the hero
    private const float VOICE_TIME = 1f;               // seconds from the warning to the shout
    private const int NOBODY = -1;

    public EnemyWave[] m_waves = [];                   // in their order. None: those that stand below it
    public bool m_isShowTextFight;
    public int m_enemyFollow = 1;                      // enemies that it keeps after him; -1: it leaves them alone
    public int m_minEnemyFollow = 1, m_maxEnemyFollow = 1;

    private readonly List<Enemy> m_activedList = [];   // those who came and live
    private bool m_started;
    private int m_currWave;

    /// <summary>Before its enemies are created: they wait.</summary>
    protected override void OnCreated()
    {
        if (m_waves.Length == 0)
        {
            List<EnemyWave> below = [];
            Object.GetAllBelow(below);
            m_waves = [.. below];
        }
        SetFightMarkerForEnemy();
    }

    public void SetFightMarkerForEnemy()
    {
        foreach (EnemyWave wave in m_waves) wave.GetData(Object);
    }

    public void OnStart()
    {
        if (m_waves.Length == 0) return;
        m_started = true;
        if (m_enemyFollow != NOBODY) m_enemyFollow = World.Dice.Int(m_minEnemyFollow, m_maxEnemyFollow);
        m_currWave = 0;
        m_waves[0].OnSpawn();
        if (!m_isShowTextFight || TextPopupHandler.I is not { } texts) return;
        texts.m_textNotifi.ShowText(default, "MENU_FIGHT");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/Warning");
        After(VOICE_TIME, static () => SoundManager.PlaySoundEvent("event:/gameplay/Effect/VoiceFight"));
    }

    /// <returns>True when the fight is over.</returns>
    public bool OnUpdate()
    {
        if (!m_started) return m_waves.Length == 0;
        foreach (EnemyWave wave in m_waves) wave.OnUpdate(m_activedList);
        if (m_currWave >= 0 && m_waves[m_currWave] is { } current && current.IsFinished()
            && (m_activedList.Count == 0 || current.ShouldSpawnNextWave(m_activedList.Count))) NextWave();
        SendAfterHero();
        return IsFinished();
    }

    public void OnEnemyDeath(Enemy e) => m_activedList.Remove(e);

    public bool IsFinished()
    {
        if (m_activedList.Count > 0) return false;
        foreach (EnemyWave wave in m_waves)
            if (!wave.IsFinished()) return false;
        return true;
    }

    private void NextWave()
    {
        m_currWave++;
        if (m_currWave < m_waves.Length) m_waves[m_currWave].OnSpawn();
        else m_currWave = NOBODY;
    }

    private void SendAfterHero()
    {
        if (m_enemyFollow == NOBODY || Player.I is not { } hero || hero.GetTimeSinceNoEnemyTrace() <= NO_ENEMY_FOLLOW_TIMER) return;
        foreach (Enemy enemy in m_activedList)
        {
            if (enemy.SetWaveForceTrace()) hero.AddEnemyTrace(enemy);
            if (hero.GetEnemyTraceCount() >= m_enemyFollow) return;
        }
    }
}
