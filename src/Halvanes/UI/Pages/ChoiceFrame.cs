namespace Halvanes;

/// <summary>A frame around the button that the arrow keys have chosen, above all pages.</summary>
public sealed class ChoiceFrame : Component
{
    private const float GAP = 7f;           // canvas units between it and the button
    private const float SHARE = 0.4f;       // of the way to the next button, each step

    public SceneObject m_frame = null!;

    private SceneObject? m_last;            // that it stood around

    protected override void OnLateFrame()
    {
        bool wasShown = m_frame.IsActive;
        SceneObject? button = World.Input.Chosen is { Object.IsActive: true } chosen
            && chosen.Object.GetAbove<UIPage>() is { } page && page.IsEnabled() && page.IsRaycasterEnable()
            ? chosen.Object : null;
        m_frame.SetActive(button?.Get<Area>() is not null);
        if (button != m_last && button is not null) SoundManager.PlaySoundEvent("event:/ui/Scroll");
        m_last = button;
        if (button?.Get<Area>() is not { } face) return;
        Area own = m_frame.Get<Area>()!;
        Bounds box = face.Box;
        Vector3 min = button.ToWorld(new Vector3(box.Min, 0f)), max = button.ToWorld(new Vector3(box.Max, 0f));
        Vector2 size = new(max.X - min.X + 2f * GAP, max.Y - min.Y + 2f * GAP);
        own.Size = wasShown ? Vector2.Lerp(own.Size, size, SHARE) : size;
        m_frame.Position = wasShown ? Vector3.Lerp(m_frame.Position, (min + max) / 2f, SHARE) : (min + max) / 2f;
    }
}
