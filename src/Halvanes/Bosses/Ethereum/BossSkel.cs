namespace Halvanes;

/// <summary>Warden Ethereum's looks.</summary>
public sealed class BossSkel : BossSkel<BossSkel.State>
{
    public enum State { INTRO, IDLE, LAZER_ATTACK, PRE_TRANSFORM_ATTACK, TRANSFORM_ATTACK, DEAD = 6, BOOMERANG_ATTACK, PRE_SHOOT_ATTACK, SHOOT_ATTACK3 = 11, FOOT_ATTACK = 14, FLY }

    protected override string ClipOf(State anim) => anim switch
    {
        State.INTRO => "Intro",
        State.IDLE => "IdleLoop",
        State.LAZER_ATTACK => "EyeBeam",
        State.PRE_TRANSFORM_ATTACK => "SpinUp",
        State.TRANSFORM_ATTACK => "SpinLoop",
        State.DEAD => "Collapse",
        State.BOOMERANG_ATTACK => "AntlerThrow",
        State.PRE_SHOOT_ATTACK => "Cock",
        State.SHOOT_ATTACK3 => "Fines",
        State.FOOT_ATTACK => "Stamp",
        State.FLY => "ChaseLoop",
        _ => anim.ToString(),
    };
}
