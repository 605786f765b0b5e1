namespace Halvanes;

/// <summary>Driver XR's looks: on two wheels, and from half his health on standing.</summary>
public sealed class XRBossSkel : BossSkel<XRBossSkel.State>
{
    public enum State
    {
        Intro, Idle, Attack, Shoot2 = 4, ShootLazer, ShootRocket, TransformA1, TransformA2, Move, Run, PreJump, JumpLoop, JumpGround, RunForm2, IdleForm2, FootAtk,
        FinalIdle, ShootAtkEye, LazeAtk, ShootAtkShoulder, RocketAtk, TransformB1, TransformB2, Death, Angry, MoveAway, FinalFootAtk,
    }

    protected override string ClipOf(State anim) => anim switch
    {
        State.Intro => "Intro",
        State.Idle => "IdleLoop",
        State.Attack => "BufferPunch",
        State.Shoot2 => "ChimneyVolley",
        State.ShootLazer => "FullBeam",
        State.ShootRocket => "Express",
        State.TransformA1 => "Unfold",
        State.TransformA2 => "Fold",
        State.Move => "Roll",
        State.Run => "Puncture",
        State.PreJump => "PreJump",
        State.JumpLoop => "JumpLoop",
        State.JumpGround => "JumpGround",
        State.RunForm2 => "FleeLoop",
        State.IdleForm2 => "CaughtLoop",
        State.FootAtk => "Wheelie",
        State.FinalIdle => "StandLoop",
        State.ShootAtkEye => "BulbBurst",
        State.LazeAtk => "FullBeamUp",
        State.ShootAtkShoulder => "ChimneyVolleyUp",
        State.RocketAtk => "ExpressUp",
        State.TransformB1 => "Rise",
        State.TransformB2 => "FoldDown",
        State.Death => "Death",
        State.Angry => "Angry",
        State.MoveAway => "RunawayLoop",
        State.FinalFootAtk => "Stomp",
        _ => anim.ToString(),
    };
}
