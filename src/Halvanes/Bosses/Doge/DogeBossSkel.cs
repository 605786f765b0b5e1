namespace Halvanes;

/// <summary>Guard Doge's looks. He never turns.</summary>
public sealed class DogeBossSkel : BossSkel<DogeBossSkel.EAnim>
{
    public enum EAnim { Intro, IntroLoop, MakeEnemy, AttackBite, AttackBite2, Idle, Shoot, Shoot2, Shoot3, ShootFire, MakeEnemy2, MakeEnemy3, Death = 13, Move }

    private const float SPIN = 20f;    // degrees that the fan in his hinge turns in a step

    public override void OnStart()
    {
        base.OnStart();
        if (m_skel.GetSkel().FindSlot("coI3") is { } fan) m_skel.GetSkel().Posed += _ => fan.Angle = (fan.Angle + SPIN) % 360f;
    }

    protected override string ClipOf(EAnim anim) => anim switch
    {
        EAnim.Intro => "Intro",
        EAnim.IntroLoop => "IntroLoop",
        EAnim.MakeEnemy => "Dig",
        EAnim.MakeEnemy2 => "Dig2",
        EAnim.MakeEnemy3 => "Dig3",
        EAnim.AttackBite => "Lunge",
        EAnim.AttackBite2 => "Shovel",
        EAnim.Shoot => "Twins",
        EAnim.Shoot2 => "Howl",
        EAnim.Shoot3 => "BigOne",
        EAnim.ShootFire => "Hot",
        EAnim.Death => "Death",
        EAnim.Move => "MoveLoop",
        EAnim.Idle => "IdleLoop",
        _ => anim.ToString(),
    };
}
