namespace Halvanes;

/// <summary>A button that is held: run, jump, strike, shoot. Keys press it, too, so that both look the same.</summary>
public class EventButton : Component, ITouched
{
    private const int RELEASED = int.MaxValue;

    public Button? m_button;                  // beside it: a lesson can switch it off
    public PlayerInput? m_playerInput;        // enters itself
    public Sprite? m_selectedSprite;          // while it is held

    private Pointer? m_pointerData;
    private int m_nTouchID = RELEASED;
    private double m_sinceDownTimer = -1;
    private Picture? m_image;

    protected override void OnCreated()
    {
        m_button = Object.Get<Button>();
        m_image = Object.Get<Picture>();
    }

    /// <summary>The hero isn't told: his input asks no more for a button that is gone.</summary>
    protected override void OnDeactivated() => Forget();

    public bool IsDown() => m_nTouchID != RELEASED;

    /// <summary>How often it was pressed. The shortest tap counts.</summary>
    public int Presses { get; private set; }

    /// <summary>Seconds, or -1.</summary>
    public float GetDownTimer() => m_sinceDownTimer < 0 ? -1f : (float)(World.Clock.Now - m_sinceDownTimer);

    /// <summary>The finger that holds it.</summary>
    public Pointer? GetPointData() => m_pointerData;
    public void SetPointerData(Pointer? data) => m_pointerData = data;

    public void OnPressed(Pointer pointer)
    {
        if (m_button is { Interactable: true }) OnPointerDown(pointer);
    }

    /// <summary>Comes to whoever took the press, even if that is hidden by now: nobody runs on after the finger has left. It may have slid to another button.</summary>
    public void OnReleased(Pointer pointer)
    {
        if (m_playerInput.Exists()) m_playerInput.LetGo(pointer);
        else if (m_pointerData == pointer) OnPointerUp(pointer);
    }

    /// <summary>A finger that slides off still holds it.</summary>
    public void OnLeft(Pointer pointer) { }

    public virtual void OnPointerDown(Pointer eventData)
    {
        m_pointerData = eventData;
        Hold(eventData.Id);
    }

    public virtual void OnPointerUp(Pointer eventData) => Release();

    /// <summary>Looks and counts as pressed. Whoever calls it tells the hero.</summary>
    public void OnFakeDown()
    {
        if (!IsDown()) Hold(0);
    }

    public void OnFakeUp() => Release();
    public void DisableButton() => SetUsable(false);
    public void EnableButton() => SetUsable(true);

    private void SetUsable(bool usable)
    {
        m_button ??= Object.Get<Button>();    // it may never have been in sight
        if (m_button is not null) m_button.Interactable = usable;
    }

    private void Hold(int id)
    {
        m_nTouchID = id;
        Presses++;
        m_sinceDownTimer = World.Clock.Now;
        if (m_image is not null) m_image.Instead = m_selectedSprite;
    }

    private void Release()
    {
        m_pointerData = null;
        Forget();
    }

    private void Forget()
    {
        m_nTouchID = RELEASED;
        m_sinceDownTimer = -1;
        if (m_image is not null) m_image.Instead = null;
    }
}
