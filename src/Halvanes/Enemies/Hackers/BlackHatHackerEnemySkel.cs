namespace Halvanes;

/// <summary>What one sees of a Black Hat with his pointer. The others have something else in their hands.</summary>
public class BlackHatHackerEnemySkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] POINTER = Rows("IdleLoop",
        (State.PreAttack, "PreAttack"), (State.PreIdleAttack, "PreAttack"), (State.PreAttackGun, "PreAttack"), (State.PreIdleAttackGun, "PreAttack"),
        (State.Attack, "Attack"), (State.AttackGun, "Attack"));

    protected override (string Clip, State Next)[] Table => POINTER;
}
