namespace Halvanes;

/// <summary>The numbers of Caretaker Catcoin.</summary>
public sealed class CatcoinBossCfg : Record
{
    public int m_HP = 700;
    public int m_attack = 12, m_attack3 = 13;         // damages: a pounce, the broom
    public int m_cloneAttack = 15, m_cloneAttack2 = 15, m_cloneAttack3 = 18;    // one of five, when four, two or one drop at once
    public float m_timeRun = 1.6f, m_speedX = 16f;  // of her roll, in seconds and units per second
    public float m_offsetYCam = 1.9f;               // units that the picture looks above the hero while she fights: her copies are in it
}
