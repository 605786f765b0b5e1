namespace Halvanes;

/// <summary>A crab of keys with a single shot. Once that is fired it is gone, and pays nothing. Whoever hits it first takes the shot away.</summary>
public class KeyLoggerLv1 : GroundEnemy
{
    private static readonly Colour WORD = new(0xFF, 0xF3, 0xDC);
    private static readonly Vector3 WORD_HEIGHT = new(0f, 1.6f, 0f);    // units

    private bool m_attacking;    // its shot is awaited

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (!m_attacking || IsDeath() || !m_skelHanlder.WasShot()) return;
        m_attacking = false;
        TextPopupHandler.I?.ShowText(Object.Position + WORD_HEIGHT, theLocalizer.GetText("LOGGED_OUT"), WORD);    // it means to go
        Level.I?.OnEnemyDeath(this, true);
    }

    protected override void OnActivated() => m_shouldRewardCoin = false;

    protected override void Attack()
    {
        base.Attack();
        m_attacking = true;
    }

    protected override void AttackState()
    {
        if (!m_attacking) base.AttackState();
    }
}
