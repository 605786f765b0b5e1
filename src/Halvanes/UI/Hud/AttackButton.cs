namespace Halvanes;

/// <summary>Strikes. While the hero charges, its ring fills.</summary>
public sealed class AttackButton : EventButton
{
    public Picture? m_power;

    protected override void OnFrame()
    {
        if (m_power is not null) m_power.Fill = Player.I?.m_skelHanlder.Power ?? 0f;
    }

    public override void OnPointerDown(Pointer eventData)
    {
        if (IsDown()) return;
        base.OnPointerDown(eventData);
        m_playerInput?.OnAttackInputDown();
    }

    public override void OnPointerUp(Pointer eventData)
    {
        if (!IsDown()) return;
        base.OnPointerUp(eventData);
        m_playerInput?.OnAttackInputUp();
    }
}
