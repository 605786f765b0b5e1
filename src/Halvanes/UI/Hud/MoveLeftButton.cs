namespace Halvanes;

/// <summary>Runs to the left. Every press counts, also that of a second finger.</summary>
public sealed class MoveLeftButton : EventButton
{
    public override void OnPointerDown(Pointer eventData)
    {
        base.OnPointerDown(eventData);
        m_playerInput?.OnMoveLeftInputDown();
    }

    public override void OnPointerUp(Pointer eventData)
    {
        m_playerInput?.OnMoveLeftInputUp();
        base.OnPointerUp(eventData);
    }
}
