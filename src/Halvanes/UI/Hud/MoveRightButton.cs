namespace Halvanes;

/// <summary>Runs to the right. Every press counts, also that of a second finger.</summary>
public sealed class MoveRightButton : EventButton
{
    public override void OnPointerDown(Pointer eventData)
    {
        base.OnPointerDown(eventData);
        m_playerInput?.OnMoveRightInputDown();
    }

    public override void OnPointerUp(Pointer eventData)
    {
        m_playerInput?.OnMoveRightInputUp();
        base.OnPointerUp(eventData);
    }
}
