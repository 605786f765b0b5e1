namespace Halvanes;

/// <summary>The numbers of Caretaker Catcoin.</summary>
public sealed class CatcoinBossCfg : Record
{
    public int m_HP = 1500;
    public int m_attack = 5, m_attack3 = 5, m_blow = 5;    // damages: a pounce, the broom, all else on the ground
    public int m_cloneAttack = 15, m_cloneAttack2 = 15, m_cloneAttack3 = 15;    // one of five, when four, two or one drop at once
    public float m_timeRun = 1.6f, m_speedX = 16f;  // of her roll, in seconds and units per second
    public float m_offsetYCam = 3.5f;               // units that the picture looks above the hero while she fights: her copies are in it
}
