namespace Halvanes;

/// <summary>What one sees of a flyer: no steps and no landings, and each clip leads back to hovering.</summary>
public class ADWareSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] FLYING = Flying();

    protected override (string Clip, State Next)[] Table => FLYING;

    public override bool IsInAttackState() => m_state is State.Attack or State.AttackGun or State.SeeTarget;
    public override bool IsGroundAttacking() => IsInAttackState();
    public override void Idle() => Fly();

    public override void Fly()
    {
        ClearState();
        EnterAlive(State.Idle);
    }

    public override void SeePlayer()
    {
        ClearState();
        EnterAlive(State.SeeTarget);
    }

    public override void Attack(bool gun)
    {
        if (!IsInAttackState()) EnterAlive(gun ? State.AttackGun : State.Attack);
    }

    public override void TakeDamage(bool big) => EnterAlive(State.Damage);

    public override void Dead()
    {
        if (!IsDeadState()) SoundManager.PlaySoundEvent("event:/gameplay/Enemy/EnemyFlyDie", 1f, Object);
        Enter(State.Dead);
    }

    private static (string Clip, State Next)[] Flying()
    {
        (string Clip, State Next)[] rows = new (string, State)[(int)State.Count];
        Array.Fill(rows, ("Idle", State.Idle));
        rows[(int)State.Idle] = ("Idle", State.Invalid);
        rows[(int)State.SeeTarget] = ("Preattack3", State.Idle);
        rows[(int)State.Attack] = ("Attack", State.Idle);
        rows[(int)State.AttackGun] = ("PreADware", State.Idle);
        rows[(int)State.Damage] = ("Damage", State.Idle);
        rows[(int)State.Dead] = ("Death", State.Invalid);
        return rows;
    }
}
