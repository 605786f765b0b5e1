namespace Halvanes;

/// <summary>A filing cabinet on legs. One blow in three is a special one: three drawers, or the whole cabinet.</summary>
public class EnemyBlockBig : EnemyBlock
{
    private const int SPECIAL_OF = 3;

    protected override void AttackMelee()
    {
        StandForAttack();
        if (World.Dice.Int(0, SPECIAL_OF) != 0) m_skelHanlder.Attack(false);
        else AttackSkill();
    }

    private void AttackSkill() =>
        m_skelHanlder.SetAnimation(World.Dice.Int(0, 2) == 0 ? EnemySkel.State.AttackSkill_01 : EnemySkel.State.AttackSkill_02);
}
