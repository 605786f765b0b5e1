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

    int IHasId.Id { get => m_id; set => m_id = value; }

    public bool IsTUTLevel() => m_id == -1;

    public void ResetLevelStats() => m_amountTimePlay = m_amountEnemiesKill = m_amountObjectsSmash = m_amountAreaSecret = 0;
}
