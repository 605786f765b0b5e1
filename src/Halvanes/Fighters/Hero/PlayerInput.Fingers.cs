namespace Halvanes;

/// <summary>Fingers that stay down: what they slide to is pressed, and what comes under them.</summary>
public partial class PlayerInput
{
    private const float REACH = 80f;    // canvas units from a move button's middle: as far as a tap may miss it

    /// <summary>The finger is gone, whichever button it holds by now.</summary>
    public void LetGo(Pointer finger) => HeldBy(finger)?.OnPointerUp(finger);

    private EventButton? HeldBy(Pointer finger)
    {
        return If(m_moveLeftButton) ?? If(m_moveRightButton) ?? If(m_attackButton) ?? If(m_jumpButton) ?? If(m_pickupButton);

        EventButton? If(EventButton? button) => button?.GetPointData() == finger ? button : null;
    }

    private void FollowFingers()
    {
        for (int i = 0; i < World.Input.Pointers.Count; i++)
        {
            Pointer finger = World.Input.Pointers[i];
            EventButton? held = HeldBy(finger);
            if (!finger.IsDown)
            {
                held?.OnPointerUp(finger);
                continue;
            }
            Vector2 place = World.Screen.ToCanvas(finger.Position);
            if (held is null) RunWith(finger, place);
            else if (held == m_moveLeftButton || held == m_moveRightButton) Turn(held, finger, place);
        }
    }

    /// <summary>It was down before the buttons came, or another finger has left the button that both were on.</summary>
    private void RunWith(Pointer finger, Vector2 place)
    {
        if (finger.Pressed is { IsActive: true } pressed && pressed.Get<Button>() is not null && pressed.Get<EventButton>() is null) return;    // it means that one
        float left = DistanceTo(m_moveLeftButton, place), right = DistanceTo(m_moveRightButton, place);
        EventButton? nearer = left < right ? m_moveLeftButton : m_moveRightButton;
        if (MathF.Min(left, right) < REACH && nearer!.GetPointData() is null) Hold(nearer, finger);
    }

    /// <summary>A thumb that slides towards the other move button presses that one.</summary>
    private void Turn(EventButton held, Pointer finger, Vector2 place)
    {
        EventButton? other = held == m_moveLeftButton ? m_moveRightButton : m_moveLeftButton;
        if (DistanceTo(other, place) >= DistanceTo(held, place)) return;
        held.OnFakeUp();
        Hold(other!, finger);
    }

    /// <summary>That alone lets him run: it is no tap for a dash.</summary>
    private static void Hold(EventButton button, Pointer finger)
    {
        if (!button.IsDown()) button.OnFakeDown();
        button.SetPointerData(finger);
    }

    /// <summary>From its middle, in canvas units; infinite if it can't be pressed now.</summary>
    private static float DistanceTo(EventButton? button, Vector2 place)
    {
        if (button is not { Object.IsActive: true, m_button.Interactable: true } || Level.I is { m_paused: true }) return float.PositiveInfinity;
        if (button.Object.GetAbove<UIPage>() is not { } page || !page.IsEnabled() || !page.IsRaycasterEnable()) return float.PositiveInfinity;
        Vector3 middle = button.Object.Position;
        return Vector2.Distance(new Vector2(middle.X, middle.Y), place);
    }
}
