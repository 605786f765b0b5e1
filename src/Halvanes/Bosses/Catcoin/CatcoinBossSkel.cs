namespace Halvanes;

/// <summary>Caretaker Catcoin's looks.</summary>
public sealed class CatcoinBossSkel : BossSkel<CatcoinBossSkel.EAnim>
{
    public enum EAnim
    {
        Attack1, Attack2, Attack3, Attack_hold, Attack_hold_loop, Attack_hold_through, Death, DownLoop, Idle, Intro, Jump_Loop = 12, Outro, PreGround,
        Pre_Replication_Down = 16, Replication_Down_Loop, Replication_Loop, Run, RunAttack, Walk = 22,
    }

    public EntityEffect? m_shadow;    // where a copy flies that cannot be seen yet

    /// <summary>Nobody can see her.</summary>
    public bool IsGone => m_skel.GetSkel().Colour.A == 0;

    /// <param name="alpha">0: nobody sees her, 1: as she is.</param>
    public void SetAlpha(float alpha) => m_skel.SetColor(m_skel.GetSkel().Colour with { A = (byte)(255f * alpha) });

    protected override string ClipOf(EAnim anim) => anim switch
    {
        EAnim.Attack1 => "HighClaw",
        EAnim.Attack2 => "Pounce",
        EAnim.Attack3 => "TailSweep",
        EAnim.Attack_hold => "Catch",
        EAnim.Attack_hold_loop => "CarryLoop",
        EAnim.Attack_hold_through => "ThrowDown",
        EAnim.Death => "NineLives",
        EAnim.DownLoop => "FallLoop",
        EAnim.Intro => "Intro",
        EAnim.Jump_Loop => "VanishLoop",
        EAnim.Outro => "TossOut",
        EAnim.PreGround => "Land",
        EAnim.Pre_Replication_Down => "Wiggle",
        EAnim.Replication_Down_Loop => "DropLoop",
        EAnim.Replication_Loop => "CoinLoop",
        EAnim.Run => "RunLoop",
        EAnim.RunAttack => "RollLoop",
        EAnim.Walk => "WalkLoop",
        EAnim.Idle => "IdleLoop",
        _ => anim.ToString(),
    };
}
