namespace Halvanes;

/// <summary>The keepers of the seven maps.</summary>
public enum BossType
{
    Invalid = -1,
    ASHFinalBoss = 0,
    DogeFinalBoss = 1,
    EthereumFinalBoss = 2,
    CatcoinBossController = 3,
    StellarFinalBoss = 4,
    XrFinalBoss = 5,
    FinalBoss = 6,
    Count = 7,
}
