namespace Halvanes;

/// <summary>Fires the weapon that he has found.</summary>
public sealed class SkillButton : EventButton
{
    public override void OnPointerDown(Pointer eventData)
    {
        if (IsDown()) return;
        base.OnPointerDown(eventData);
        m_playerInput?.OnSkillInputDown();
    }

    public override void OnPointerUp(Pointer eventData)
    {
        if (!IsDown()) return;
        base.OnPointerUp(eventData);
        m_playerInput?.OnSkillInputUp();
    }
}
