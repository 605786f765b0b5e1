namespace Halvanes;

/// <summary>What one sees of a crowned worm: two ways to strike, and a way through the floor.</summary>
public class WormSecretSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] CROWN = Crowned();

    protected override (string Clip, State Next)[] Table => CROWN;

    /// <summary>Nothing else while it goes through the floor.</summary>
    public override bool IsInAttackState() => m_state is State.Intro or State.Outro || base.IsInAttackState();

    public override void SetAnimation(State s)
    {
        if (s == State.Attack && m_oldState != s && World.Dice.Int(0, 2) == 0) s = State.AttackSkill_01;
        base.SetAnimation(s);
    }

    private static (string Clip, State Next)[] Crowned()
    {
        (string Clip, State Next)[] rows = Rows("IdleLoop",
            (State.Intro, "Intro"), (State.Walk, "WalkLoop"), (State.SeeTarget, "SeePlayer"), (State.Run, "RunLoop"), (State.RunStop, "RunStop"),
            (State.PreJump, "PreJump"), (State.JumpLoop, "JumpLoop"), (State.PreDown, "DownLoop"), (State.DownLoop, "DownLoop"), (State.PreGround, "PreGround"),
            (State.PreAttack, "PreAttack"), (State.PreIdleAttack, "PreAttack"), (State.PreAttackGun, "PreAttackGun"), (State.PreIdleAttackGun, "PreAttackGun"),
            (State.Attack, "Attack"), (State.AttackSkill_01, "Attack2"), (State.AttackGun, "AttackGun"), (State.Outro, "Outro"),
            (State.Damage, "Damage"), (State.DamageBig, "Damage"), (State.Dead, "Death"));
        rows[(int)State.RunStop].Next = State.Attack;
        return rows;
    }
}
