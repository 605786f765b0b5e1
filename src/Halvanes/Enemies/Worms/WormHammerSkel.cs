namespace Halvanes;

/// <summary>What one sees of a hammer worm: its blow holds the warning.</summary>
public class WormHammerSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] MALLET = Rows("IdleLoop",
        (State.Walk, "WalkLoop"), (State.WalkBackForward, "WalkBackLoop"), (State.Run, "WalkLoop"), (State.Attack, "Attack"), (State.PreGround, "PreGround"),
        (State.Damage, "Damage"), (State.DamageBig, "Damage"), (State.Dead, "Dead"));

    protected override (string Clip, State Next)[] Table => MALLET;
    protected override bool WarnsInBlow => true;
}
