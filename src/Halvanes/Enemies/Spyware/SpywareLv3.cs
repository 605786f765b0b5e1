namespace Halvanes;

/// <summary>A camera that bites. Every third time that it loses the hero it pokes its lens about.</summary>
public class SpywareLv3 : GroundEnemy
{
    private const int STOPS = 3;             // from one look to the next
    private const float LOOK_TIME = 2f;      // seconds before it walks on

    private int m_countPlayPoke;

    protected override void Attack()
    {
        UpdateDir();
        base.Attack();
    }

    protected override void StopRunTarget()
    {
        base.StopRunTarget();
        if (++m_countPlayPoke < STOPS) return;
        m_countPlayPoke = 0;
        m_countTimePatrol = LOOK_TIME;
        m_skelHanlder.SetAnimation(EnemySkel.State.Poke);
    }
}
