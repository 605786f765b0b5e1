namespace Halvanes;

/// <summary>Operator Stellar's looks. He never turns.</summary>
public sealed class StellarBossSkel : BossSkel<StellarBossSkel.EAnim>
{
    public enum EAnim { Intro, Outtro, Idle, Attack, Attack2, Attack3, Attack4, Attack5, Shoot, Shoot2, Skill, Skill2, Revive, Death, IntroLoop }

    protected override string ClipOf(EAnim anim) => anim switch
    {
        EAnim.Idle => "IdleLoop",
        EAnim.Attack => "Stamp",
        EAnim.Attack2 => "Tantrum",
        EAnim.Attack3 => "HangUp",
        EAnim.Attack4 => "Kick",
        EAnim.Attack5 => "Receiver",
        EAnim.Shoot => "Burst",
        EAnim.Shoot2 => "ForYou",
        EAnim.Skill => "Conference",
        EAnim.Skill2 => "Broadcast",
        _ => anim.ToString(),    // his entrance and his ends are called what they are
    };
}
