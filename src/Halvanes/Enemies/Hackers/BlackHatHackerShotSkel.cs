namespace Halvanes;

/// <summary>He shoots lying down; over a box, twice.</summary>
public class BlackHatHackerShotSkel : BlackHatHackerEnemySkel
{
    private static readonly (string Clip, State Next)[] PISTOL = Rows("state2_Idle_Loop", (State.AttackGun, "state2_shot"), (State.Attack, "state2_shot2"));

    protected override (string Clip, State Next)[] Table => PISTOL;
    protected override bool WarnsInBlow => true;
}
