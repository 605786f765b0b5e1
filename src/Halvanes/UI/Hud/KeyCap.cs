namespace Halvanes;

/// <summary>Names the key that does what the button around it does. It goes when a finger touches the screen, and comes back with the next key.</summary>
public sealed class KeyCap : Component
{
    private const float FADE = 0.1f;           // of full strength, each step
    private const float SINK = 4f;             // how far it goes down with its key

    private static readonly Key[] KEYS = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Space, Key.Enter, Key.Escape];
    private static readonly PerWorld<bool> s_keysInUse = new(() => true);

    private Group? m_group;
    private EventButton? m_held;
    private Area? m_area;
    private Vector2 m_place;
    private bool m_isEnter;

    /// <summary>The player's last word came from the keyboard. At first that is taken for granted: this is a computer.</summary>
    public static bool KeysInUse { get => s_keysInUse.Value; private set => s_keysInUse.Value = value; }

    protected override void OnCreated()
    {
        m_group = Object.Get<Group>();
        m_area = Object.Get<Area>();
        m_held = Object.GetAbove<EventButton>();
        m_place = m_area?.At ?? default;
        m_isEnter = Object.GetBelow<Label>()?.Text == "ENTER";
    }

    protected override void OnActivated() => Show(1f);

    protected override void OnFrame()
    {
        foreach (Key key in KEYS) KeysInUse |= World.Input.WentDown(key);
        for (int i = 0; i < World.Input.Pointers.Count; i++) KeysInUse &= World.Input.Pointers[i] is not { Id: > 0 };    // one that is down, or was until now
        Show(FADE);
        if (m_area is not null) m_area.At = m_held?.IsDown() == true ? m_place - new Vector2(0f, SINK) : m_place;
    }

    /// <summary>The arrow keys have chosen another button: Enter presses that one, and the frame around it says so.</summary>
    private bool IsElsewhere() =>
        m_isEnter && World.Input.Chosen is { Object.IsActive: true } chosen && chosen.Object != Object.Parent && chosen.Object.GetAbove<Canvas>() == Object.GetAbove<Canvas>();

    private void Show(float step)
    {
        if (m_group is not null) m_group.Alpha += KVO.Math.StepToDesiredValue(m_group.Alpha, KeysInUse && !IsElsewhere() ? 1f : 0f, step);
    }
}
