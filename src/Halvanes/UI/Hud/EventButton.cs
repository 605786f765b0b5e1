namespace Halvanes;

/// <summary>A button that is held: run, jump, strike, shoot.</summary>
public class EventButton : Component, ITouched
{
    public Button m_button = null!;
    public Pointer? m_pointerData;
    public int m_nTouchID = int.MaxValue;    // this value: not pressed
    public float m_sinceDownTimer = -1f;
    public PlayerInput? m_playerInput;

    public bool IsDown() => m_nTouchID != int.MaxValue;
    public float GetDownTimer() => m_sinceDownTimer < 0f ? -1f : (float)Object.Clock.Now - m_sinceDownTimer;
    public Pointer? GetPointData() => m_pointerData;
    public void SetPointerData(Pointer? data) => m_pointerData = data;

    public virtual void OnFakeDown()
    {
        if (IsDown()) return;
        m_nTouchID = 0;
        m_sinceDownTimer = (float)Object.Clock.Now;
    }

    public virtual void OnFakeUp()
    {
        m_pointerData = null;
        m_nTouchID = int.MaxValue;
        m_sinceDownTimer = -1f;
    }

    public void DisableButton() { }
    public void EnableButton() { }
    public virtual void OnPressed(Pointer pointer) { }
    public virtual void OnReleased(Pointer pointer) { }
    public virtual void OnLeft(Pointer pointer) { }
}
