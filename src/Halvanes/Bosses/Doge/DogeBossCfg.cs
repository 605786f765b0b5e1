namespace Halvanes;

/// <summary>The numbers of Guard Doge.</summary>
public sealed class DogeBossCfg : Record
{
    public int m_HP = 680;
    public int m_biteFar = 10, m_biteClose = 8, m_shoot = 5, m_shoot2 = 6, m_shoot3 = 10, m_shootFire = 5, m_nearby = 5;    // damages
    public float m_timeIdle = 0.75f;                               // seconds that he rests
    public float m_distanceWithPlayer = 2f, m_distanceY = 1f;    // units within which the hero is near, and from which he stands elsewhere
    public float m_speedRaycast = 10f;                             // of his flame, in units per second
    public float m_angelInDegWithXAxis = 170f, m_angelDownIndegWithXAxis = 190f;    // its edges
    public float m_timeDetach = 0.2f, m_distancDetachY = 1f;       // seconds and units in which his rocket's three parts draw apart
    public float m_speedMachineDesc = 15f;                         // of these, in units per second
    public int m_mostEnemies = 3;                                  // that he has dug up at a time
    public Vector2 m_initVel = new(-12f, 9f);                      // with which he spits them out
}
