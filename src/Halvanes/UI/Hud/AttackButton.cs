namespace Halvanes;

/// <summary>Strikes.</summary>
public sealed class AttackButton : EventButton
{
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
