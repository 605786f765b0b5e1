namespace Halvanes;

/// <summary>The numbers of Nullcoin.</summary>
public sealed class FinalBossCfg : Record
{
    public int m_HP = 2500;

    // Damages.
    public int m_handAtk = 5, m_handCenterAtk = 5, m_windAtk = 5, m_fireAtk = 5, m_shoot1Atk = 5, m_shoot2Atk = 5, m_biteAtk = 5;
    public int m_flyShootAtk = 5, m_flyWindAtk = 5, m_fireEruption = 5;

    public float m_timeIdle = 0.75f, m_damageTime = 5f;    // seconds that he rests, and that his head stays down

    // Where his hands come down: units from him to the middle of each zone, and to its edge. The last one is the middle.
    public float[] m_handAtkPos = [-3.8f, -6.6f, -9.4f, 3.8f, 6.6f, 9.4f, 0f];
    public float m_handZone = 1.4f, m_centerZone = 2.4f, m_biteZone = 1.3f;

    // His breath, and the fire below him.
    public float m_angle = 250f, m_increaseAngle = 1.2f;   // degrees, from the right and up: where it begins, and its turn a second
    public float m_speedRaycast = 0.5f;                   // units that it grows a second
    public float m_increaseY = 5f, m_timeAppearFire = 2f;    // units and seconds that the fire rises after it

    // A new floor.
    public float m_timeMove = 2f;                         // seconds
    public float m_mainPlfDistance = -5f, m_conveyorDistance = 2f;    // units that the old one sinks, and that the belts rise

    // Pieces of the ceiling.
    public float m_velBullet = 0.5f, m_acclerateBullet = 0.1f;    // units per second, and more each second
    public float m_originRotate = 100f, m_accelerateRotateBullet = 200f;    // degrees per second, and more each second
    public float m_flyTime = 20f;                         // seconds of his flight
}
