namespace Halvanes;

/// <summary>What one sees of a key logger: its shot holds the warning, and it runs sideways.</summary>
public class KeyLoggerSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] CRAB = Rows("Idle_Loop",
        (State.Walk, "Run_Loop"), (State.Run, "Run_Loop"), (State.SeeTarget, "SeePlayer"), (State.Attack, "Attack"), (State.AttackGun, "Attack"),
        (State.Damage, "Damage"), (State.DamageBig, "Damage"), (State.Dead, "Death"));

    protected override (string Clip, State Next)[] Table => CRAB;
    protected override bool WarnsInBlow => true;
}
