namespace Halvanes;

/// <summary>What one sees of a watchdog. Its leap is one clip from the ground to the ground.</summary>
public class DogSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] PADLOCK = Rows("idle_Loop",
        (State.Intro, "intro"), (State.Walk, "walk_Loop"), (State.Run, "run_Loop"), (State.RunStop, "preattack"),
        (State.PreAttackGun, "preattack"), (State.PreJump, "prejump"), (State.JumpLoop, "jump_Loop"), (State.PreGround, "jump_ground"),
        (State.Attack, "attack2"), (State.attackLoop, "attack_Loop"), (State.Damage, "damage"), (State.DamageBig, "damage"), (State.Dead, "death"));

    protected override (string Clip, State Next)[] Table => PADLOCK;
    protected override bool WarnsInBlow => true;

    public override bool IsJumping() => false;    // nothing changes at the top of its leap
    public override void WarningJump() => EnterAlive(State.PreAttackGun);
    public override void Hold() => EnterAlive(State.attackLoop);

    /// <summary>After the crouch its body leaps.</summary>
    protected override void GetNextState(State s)
    {
        if (s != State.PreAttackGun) base.GetNextState(s);
    }
}
