namespace Halvanes;

/// <summary>Nullcoin's looks.</summary>
public sealed class FinalBossSkel : BossSkel<FinalBossSkel.EAnim>
{
    public enum EAnim { Intro, Idle, Death, WindAtk, Pre_BiteAtk, Loop_BiteAtk, Close_BiteAtk, HandAtkL1, HandAtkL2, HandAtkL3, HandAtkR1, HandAtkR2, HandAtkR3, HandAtkCenter, Pre_Damage, Loop_Damage, Close_Damage, Shot1, Shot3 }

    protected override string ClipOf(EAnim anim) => anim switch
    {
        EAnim.Intro => "CallIt",
        EAnim.Idle => "IdleLoop",
        EAnim.Death => "Flat",
        EAnim.WindAtk => "DrumLoop",
        EAnim.Pre_BiteAtk => "BiteDown",
        EAnim.Loop_BiteAtk => "ChewLoop",
        EAnim.Close_BiteAtk => "SpitOut",
        EAnim.HandAtkCenter => "Clap",
        EAnim.Pre_Damage => "HeadDown",
        EAnim.Loop_Damage => "HeadDownLoop",
        EAnim.Close_Damage => "HeadUp",
        EAnim.Shot1 => "Flip",
        EAnim.Shot3 => "FingerGuns",
        _ => string.Concat("Slam", anim.ToString().AsSpan("HandAtk".Length)),
    };
}
