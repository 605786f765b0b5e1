namespace Halvanes;

/// <summary>What happened in one run of a level, and the score for it.</summary>
public class LevelStats
{
    public int m_coins;
    public int m_totalScore;
    public int m_timeScore;
    public int m_enemyKillScore;
    public int m_objSmashScore;
    public int m_areaSecretScore;
    public int m_amountTime;
    public int m_amountEnemiesKill;
    public int m_amountObjSmash;
    public int m_amountAreaSecret;
    public int m_timeMax;
    public int m_enemiesMax;
    public int m_objSmashMax;
    public int m_areaSecretMax;

    public int GetCoins() => m_coins;
    public int GetTotalScore() => m_totalScore;
    public int GetTimeScore() => m_timeScore;
    public int GetEnemiesKillScore() => m_enemyKillScore;
    public int GetObjectsSmashScore() => m_objSmashScore;
    public int GetAreaSecretScore() => m_areaSecretScore;
    public int GetTime() => m_amountTime;
    public int GetEnemiesKilled() => m_amountEnemiesKill;
    public int GetSmashedObject() => m_amountObjSmash;
    public int GetSecretAreas() => m_amountAreaSecret;
    public int GetTimeMax() => m_timeMax;
    public int GetEnemiesKillMax() => m_enemiesMax;
    public int GetObjectSmashMax() => m_objSmashMax;
    public int GetAreaSecretMax() => m_areaSecretMax;

    public void SetCoins(int value) => m_coins = value;
    public void IncreaseCoin(int value) => m_coins += value;
    public void DecreaseCoin(int value) => m_coins -= value;
    public void SetTotalScore(int value) => m_totalScore = value;
    public void SetTime(int value) => m_amountTime = value;
    public void SetTimeMax(int value) => m_timeMax = value;
    public void SetEnemiesKill(int value) => m_amountEnemiesKill = value;
    public void AddEnemiesKilled(int value) => m_amountEnemiesKill += value;
    public void SetObjectsSmash(int value) => m_amountObjSmash = value;
    public void AddSmashedObject(int value) => m_amountObjSmash += value;
    public void SetAreaSecret(int value) => m_amountAreaSecret = value;
    public void AddSecretAreas(int value) => m_amountAreaSecret += value;
    public void SetEnemiesMax(int value) => m_enemiesMax = value;
    public void SetObjectSmashMax(int value) => m_objSmashMax = value;
    public void SetAreaSecretMax(int value) => m_areaSecretMax = value;

    /// <summary>Starts counting anew; coins, scores and totals stay.</summary>
    public void Reset() => m_amountTime = m_amountEnemiesKill = m_amountObjSmash = m_amountAreaSecret = 0;

    public void UpdateTotalScore()
    {
        m_timeScore = m_amountTime * GameCfg.TIME_RATIO;
        m_enemyKillScore = m_amountEnemiesKill * GameCfg.ENEMYKILL_RATIO;
        m_objSmashScore = m_amountObjSmash * GameCfg.OBJECTSMASH_RATIO;
        m_areaSecretScore = m_amountAreaSecret * GameCfg.AREASECRET_RATIO;
        m_totalScore = CalculateTotalScore();
    }

    public int CalculateTotalScore() =>
        m_amountTime * GameCfg.TIME_RATIO + m_amountEnemiesKill * GameCfg.ENEMYKILL_RATIO
        + m_amountObjSmash * GameCfg.OBJECTSMASH_RATIO + m_amountAreaSecret * GameCfg.AREASECRET_RATIO;
}
