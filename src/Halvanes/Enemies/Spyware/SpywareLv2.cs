namespace Halvanes;

/// <summary>A shy one: its lens cap stops every bullet and most blows from the front.</summary>
public class SpywareLv2 : EnemyBlock
{
    private const float BITE_TIME = 0.5f;         // seconds between two bites
    private const float LOOK_TIME = 2f;           // seconds before it walks on

    public SpywareLv2()
    {
        m_timeBlock = 1.25f;
        m_timeRepulse = 0.15f;
    }

    protected override void UpdateBody() => UpdateRoot();

    protected override void Attack()
    {
        float time = m_countTimeAttack;
        base.Attack();
        m_countTimeAttack = time;
    }

    protected override void AttackMelee()
    {
        base.AttackMelee();
        m_countTimeAttack = BITE_TIME;
    }

    protected override void GiveUpChase()
    {
        m_skelHanlder.SetAnimation(EnemySkel.State.Poke);
        m_countTimePatrol = LOOK_TIME;
        StopRunTarget();
    }
}
