namespace Halvanes;

/// <summary>The buttons for thumbs make room while the hero is led with keys. They come back with the mouse or a finger, and whoever has only fingers learns on them.</summary>
public sealed class TouchButtons : Component
{
    private const float FADE = 0.04f;    // of full strength, each step

    private static readonly Key[] KEYS = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Space];

    private static readonly PerWorld<bool> s_knowsKeys = new();    // also in the next level

    private Group m_group = null!;
    private bool m_areWanted = true;     // until the first key
    private Vector2 m_mouse;

    public bool AreShown => m_areWanted || (!KeyCap.KeysInUse && IsLesson());

    protected override void OnCreated() => m_group = Object.Get<Group>()!;

    /// <summary>Who comes to a lesson with keys is taught keys.</summary>
    protected override void OnFirstFrame()
    {
        m_areWanted = !KeyCap.KeysInUse || !(s_knowsKeys.Value || IsLesson());
        if (!m_areWanted) m_group.Alpha = 0f;
        if (World.Input.Pointers.Count > 0) m_mouse = World.Input.Pointers[0].Position;
    }

    protected override void OnFrame()
    {
        foreach (Key key in KEYS) s_knowsKeys.Value |= World.Input.IsDown(key);
        foreach (Key key in KEYS) m_areWanted &= !World.Input.WentDown(key) && !World.Input.IsDown(key);
        for (int i = 0; i < World.Input.Pointers.Count; i++) m_areWanted |= World.Input.Pointers[i].IsDown;
        if (World.Input.Pointers.Count > 0)
        {
            m_areWanted |= World.Input.Pointers[0].Position != m_mouse;
            m_mouse = World.Input.Pointers[0].Position;
        }
        m_group.Alpha += KVO.Math.StepToDesiredValue(m_group.Alpha, AreShown ? 1f : 0f, FADE);
    }

    private static bool IsLesson() => TutorialManager.Instance.IsShowingButtonTUT() || (Level.I?.m_LevelPlatform is { } level && level.Exists() && level.m_info.IsTUT);
}
