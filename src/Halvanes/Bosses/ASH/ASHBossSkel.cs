namespace Halvanes;

/// <summary>ASH's looks.</summary>
public sealed class ASHBossSkel : BossSkel<ASHBossSkel.EAnim>
{
    public enum EAnim
    {
        Intro, PreIntro, Outro2 = 3, Idle, Walk, Death, Damage_Hold, Shoot, Attack, Attack2, Attack_Hold_1_Loop, Attack_Hold_1_Prev, Attack_Hold_1_Back,
        Attack_Hold_2_Loop, Attack_Summon, Attack_Summon_Loop, Attack_Summon_Back, Attack_Hold_2_Prev, Attack_Hold_2_Back,
    }

    protected override bool FacesLeft => false;

    protected override string ClipOf(EAnim anim) => anim switch
    {
        EAnim.Intro => "WakesUp",
        EAnim.PreIntro => "NodsLoop",
        EAnim.Outro2 => "ClimbsAway",
        EAnim.Walk => "WalkLoop",
        EAnim.Death => "GoodNight",
        EAnim.Damage_Hold => "WakesEmpty",
        EAnim.Shoot => "Coughs",
        EAnim.Attack => "LongSwing",
        EAnim.Attack2 => "HammerDown",
        EAnim.Attack_Hold_1_Prev => "HugReach",
        EAnim.Attack_Hold_1_Loop => "HugLoop",
        EAnim.Attack_Hold_1_Back => "HugMissed",
        EAnim.Attack_Hold_2_Prev => "GripReach",
        EAnim.Attack_Hold_2_Loop => "Knocks",
        EAnim.Attack_Hold_2_Back => "GripBack",
        EAnim.Attack_Summon => "OpensUp",
        EAnim.Attack_Summon_Loop => "FetchLoop",
        EAnim.Attack_Summon_Back => "ShutsDoor",
        EAnim.Idle => "IdleLoop",
        _ => anim.ToString(),
    };
}
