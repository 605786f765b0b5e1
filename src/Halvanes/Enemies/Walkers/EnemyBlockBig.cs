namespace Halvanes;

/// <summary>A filing cabinet on legs. One blow in three is a special one: three drawers, or the whole cabinet.</summary>
public class EnemyBlockBig : EnemyBlock
{
    private const int SPECIAL_OF = 3;

    /// <summary>Blows push it, but never off its floor: a guardian stays in his room.</summary>
    protected override void UpdateBody()
    {
        CheckLimitOnGround();
        Vector3 place = Object.Position;
        base.UpdateBody();
        float x = Object.Position.X;
        if ((x < place.X && x < m_limitLeft) || (x > place.X && x > m_limitRight)) Object.Position = Object.Position with { X = place.X };
    }

    protected override void AttackMelee()
    {
        StandForAttack();
        if (World.Dice.Int(0, SPECIAL_OF) != 0) m_skelHanlder.Attack(false);
        else AttackSkill();
    }

    private void AttackSkill() =>
        m_skelHanlder.SetAnimation(World.Dice.Int(0, 2) == 0 ? EnemySkel.State.AttackSkill_01 : EnemySkel.State.AttackSkill_02);
}
