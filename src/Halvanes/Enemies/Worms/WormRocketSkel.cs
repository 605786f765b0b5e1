namespace Halvanes;

/// <summary>What one sees of a rocket worm: when it has lost the hero it strikes once into the air.</summary>
public class WormRocketSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] TUBE = Housed();

    protected override (string Clip, State Next)[] Table => TUBE;

    public override void SetAnimation(State s)
    {
        if (s == State.AttackGun && s != m_oldState && !m_disableSoundRuntime) SoundManager.PlaySoundEvent("event:/gameplay/Enemy/WormRocketFire");
        base.SetAnimation(s);
    }

    private static (string Clip, State Next)[] Housed()
    {
        (string Clip, State Next)[] rows = Rows("IdleLoop",
            (State.Walk, "WalkLoop"), (State.SeeTarget, "SeePlayer"), (State.Run, "RunLoop"), (State.RunStop, "RunStop"),
            (State.PreJump, "PreJump"), (State.JumpLoop, "JumpLoop"), (State.PreDown, "DownLoop"), (State.DownLoop, "DownLoop"), (State.PreGround, "PreGround"),
            (State.PreAttack, "PreAttack"), (State.PreIdleAttack, "PreAttack"), (State.PreAttackGun, "PreAttackGun"), (State.PreIdleAttackGun, "PreAttackGun"),
            (State.Attack, "Attack"), (State.AttackGun, "AttackGun"), (State.attackLoop, "attackLoop"),
            (State.PreDefence, "Hidden"), (State.Defence, "Hidden_Loop"), (State.AfterDefence, "Open"),
            (State.Damage, "Damage"), (State.DamageBig, "DamageBig"), (State.Dead, "Dead"));
        rows[(int)State.RunStop].Next = State.Attack;
        rows[(int)State.Defence].Next = State.Invalid;
        rows[(int)State.AfterDefence].Next = State.Idle;
        return rows;
    }
}
