using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>What is remembered of a level. Saved: the fields keep their order.</summary>
public class LevelSaveInfo : IHasId
{
    public int m_id = -1;
    public int m_finishedCount;
    public int m_loseCount;

    // The last run that was saved.
    public int m_amountTimePlay;
    public int m_amountEnemiesKill;
    public int m_amountObjectsSmash;
    public int m_amountAreaSecret;
    public int m_timeMax;
    public int m_enemiesMax;
    public int m_objectSmashMax;
    public int m_areaSecretMax;

    public bool m_diamondGot;
    public bool m_finishedSecret;
    public int m_finishedSecretCount;

    // The best run that was won.
    public int m_bestTimePlay;
    public int m_bestEnemiesKill;
    public int m_bestObjectsSmash;
    public int m_bestAreaSecret;

    int IHasId.Id { get => m_id; set => m_id = value; }

    public bool IsTUTLevel() => m_id == -1;

    /// <summary>What the level's card shows. Files from before it was kept have only the last run.</summary>
    [JsonIgnore] public (int Time, int Enemies, int Objects, int Secrets) Best => m_bestTimePlay + m_bestEnemiesKill + m_bestObjectsSmash + m_bestAreaSecret > 0
        ? (m_bestTimePlay, m_bestEnemiesKill, m_bestObjectsSmash, m_bestAreaSecret)
        : (m_amountTimePlay, m_amountEnemiesKill, m_amountObjectsSmash, m_amountAreaSecret);

    /// <summary>The last run was won. The better one stays.</summary>
    public void KeepBest()
    {
        int now = Score(m_amountTimePlay, m_amountEnemiesKill, m_amountObjectsSmash, m_amountAreaSecret);
        int best = Score(m_bestTimePlay, m_bestEnemiesKill, m_bestObjectsSmash, m_bestAreaSecret);
        if (now <= best) return;
        (m_bestTimePlay, m_bestEnemiesKill, m_bestObjectsSmash, m_bestAreaSecret) = (m_amountTimePlay, m_amountEnemiesKill, m_amountObjectsSmash, m_amountAreaSecret);
    }

    private static int Score(int time, int enemies, int objects, int secrets) =>
        time * GameCfg.TIME_RATIO + enemies * GameCfg.ENEMYKILL_RATIO + objects * GameCfg.OBJECTSMASH_RATIO + secrets * GameCfg.AREASECRET_RATIO;

    public void ResetLevelStats() => m_amountTimePlay = m_amountEnemiesKill = m_amountObjectsSmash = m_amountAreaSecret = 0;
}
