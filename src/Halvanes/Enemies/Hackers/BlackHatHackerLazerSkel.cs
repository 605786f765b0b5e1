namespace Halvanes;

/// <summary>He polishes his lens, then it burns until he leaves.</summary>
public class BlackHatHackerLazerSkel : BlackHatHackerEnemySkel
{
    private static readonly (string Clip, State Next)[] LENS = Rows("state1_preintro_Loop",
        (State.Intro, "state1_preintro"), (State.PreAttack, "state1_Intro"), (State.PreIdleAttack, "state1_Intro"), (State.Attack, "state1_Idle_Loop"));

    protected override (string Clip, State Next)[] Table => LENS;
}
