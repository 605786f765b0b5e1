namespace Halvanes;

/// <summary>What one sees of a macro virus: as all that walk, and its shell.</summary>
public class VirusMacroSkel : EnemySkel
{
    private static readonly (string Clip, State Next)[] REEL = Shelled();

    protected override (string Clip, State Next)[] Table => REEL;

    /// <summary>Whoever touches the shell now is hurt.</summary>
    public void ActiveDefenseAttack()
    {
        m_attackPoint.BeginAttack();
        AttackingBone = m_skel.GetSkel().FindBone("reel");
        m_isAttackActived = true;
        UpdateAttackPos(null);
    }

    private static (string Clip, State Next)[] Shelled()
    {
        (string Clip, State Next)[] rows = [.. BASIC];
        rows[(int)State.PreDefence] = ("PreDefence", State.Invalid);    // its body goes on
        rows[(int)State.Defence] = ("DefenceLoop", State.Invalid);
        rows[(int)State.AfterDefence] = ("AfterDefence", State.Invalid);
        return rows;
    }
}
