namespace Halvanes;

/// <summary>What one sees of a plug worm. Asleep, sinking, rising and holding it waits for its body.</summary>
public class ConfickerWormSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] PLUG = Rows("IdleLoop",
        (State.Intro, "SleepLoop"), (State.Walk, "WalkLoop"), (State.Run, "RunLoop"), (State.SeeTarget, "SeePlayer"), (State.RunStop, "RunStop"),
        (State.PreGround, "PreGround"), (State.PreAttack, "PreSwing"), (State.PreIdleAttack, "PreSwing"), (State.Attack, "Swing"),
        (State.PreAttackSkill_02, "Rise"), (State.PreAttackSkill_03, "Grab"), (State.AttackSkill_03, "HoldLoop"), (State.Outro, "Sink"),
        (State.Damage, "Damage"), (State.DamageBig, "Damage"), (State.Dead, "Dead"));

    protected override (string Clip, State Next)[] Table => PLUG;

    public override bool IsInAttackState() => m_state is State.Intro or State.Outro || base.IsInAttackState();

    /// <summary>Its jaws bite once more, where they are.</summary>
    public void ActiveAttack()
    {
        m_attackPoint.BeginAttack();
        AttackingBone = m_skel.GetSkel().FindBone("bite");
        m_isAttackActived = true;
        UpdateAttackPos(null);
    }

    public override void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        base.HandleEvent(trackEntry, e);
        m_owned.OnAnimTrigger(m_state, trackEntry, e);
    }

    protected override void GetNextState(State s)
    {
        if (s is not (State.Intro or State.Outro or State.PreAttackSkill_02 or State.PreAttackSkill_03)) base.GetNextState(s);
    }
}
