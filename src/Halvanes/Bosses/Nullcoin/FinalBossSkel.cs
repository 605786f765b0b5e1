namespace Halvanes;

/// <summary>Nullcoin's looks.</summary>
public sealed class FinalBossSkel : BossSkel<FinalBossSkel.EAnim>
{
    public enum EAnim
    {
        IntroLoop, Intro, Idle, Death, WindAtk, Pre_BiteAtk, Loop_BiteAtk, Close_BiteAtk, HandAtkL1, HandAtkL2, HandAtkL3, HandAtkR1, HandAtkR2, HandAtkR3, HandAtkCenter,
        Pre_Damage, Loop_Damage, Close_Damage, FireAtk, Fly, Shot1, Shot3 = 22, Summon, FlyShoot, SummonL, SummonR,
    }

    protected override string ClipOf(EAnim anim) => anim switch
    {
        EAnim.IntroLoop => "IntroLoop",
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
        EAnim.FireAtk => "Breath",
        EAnim.Fly => "FlyLoop",
        EAnim.Shot1 => "Flip",
        EAnim.Shot3 => "FingerGuns",
        EAnim.Summon => "HatTrick",
        EAnim.FlyShoot => "FlyShot",
        EAnim.SummonL => "HatTrickL",
        EAnim.SummonR => "HatTrickR",
        _ => string.Concat("Slam", anim.ToString().AsSpan("HandAtk".Length)),
    };
}
