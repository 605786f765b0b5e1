namespace Halvanes;

/// <summary>What one sees of a loose rocket. Both its attacks hold their warning.</summary>
public class WormRocketFlySkel : ADWareSkel
{
    private static readonly (string Clip, State Next)[] SHARK = Loose();

    protected override (string Clip, State Next)[] Table => SHARK;

    public override void Fly()
    {
        if (!IsState(State.Run)) EnterAlive(State.Run);
    }

    public override void Idle() => base.Fly();
    public override void BlackHoleAttacked() => m_skel.SetAnimation(0, "Damage", true);

    private static (string Clip, State Next)[] Loose()
    {
        (string Clip, State Next)[] rows = Rows("IdleLoop", (State.Run, "Fly_Loop"), (State.SeeTarget, "IdleLoop2"), (State.Attack, "Attack"),
            (State.AttackGun, "shot"), (State.Damage, "Damage"), (State.DamageBig, "Damage"), (State.Dead, "Death"));
        rows[(int)State.Damage].Next = rows[(int)State.DamageBig].Next = State.Idle;
        return rows;
    }
}
