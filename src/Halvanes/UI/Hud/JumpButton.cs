namespace Halvanes;

/// <summary>Jumps, the higher the longer it is held.</summary>
public sealed class JumpButton : EventButton
{
    public override void OnPointerDown(Pointer eventData)
    {
        if (IsDown()) return;
        base.OnPointerDown(eventData);
        m_playerInput?.OnJumpInputDown();
    }

    public override void OnPointerUp(Pointer eventData)
    {
        if (!IsDown()) return;
        m_playerInput?.OnJumpInputUp();
        base.OnPointerUp(eventData);
    }
}
