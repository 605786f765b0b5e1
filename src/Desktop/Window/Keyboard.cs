using Microsoft.Xna.Framework.Input;

namespace Halvanes.Desktop;

/// <summary>Passes keys and letters on.</summary>
internal sealed class Keyboard(Input input)
{
    private static readonly Dictionary<Keys, Key> OTHERS = new()
    {
        [Keys.Back] = Key.Backspace, [Keys.Tab] = Key.Tab, [Keys.Enter] = Key.Enter, [Keys.Escape] = Key.Escape, [Keys.Space] = Key.Space,
        [Keys.OemComma] = Key.Comma, [Keys.OemMinus] = Key.Minus, [Keys.OemPeriod] = Key.Period, [Keys.Delete] = Key.Delete,
        [Keys.Up] = Key.Up, [Keys.Down] = Key.Down, [Keys.Right] = Key.Right, [Keys.Left] = Key.Left,
        [Keys.Insert] = Key.Insert, [Keys.Home] = Key.Home, [Keys.End] = Key.End, [Keys.PageUp] = Key.PageUp, [Keys.PageDown] = Key.PageDown,
        [Keys.RightShift] = Key.RightShift, [Keys.LeftShift] = Key.LeftShift, [Keys.RightControl] = Key.RightControl,
        [Keys.LeftControl] = Key.LeftControl, [Keys.RightAlt] = Key.RightAlt, [Keys.LeftAlt] = Key.LeftAlt,
    };

    private readonly HashSet<Key> m_down = [];

    public bool IsDown(Key key) => m_down.Contains(key);

    public void Set(Keys pressed, bool down)
    {
        if (Known(pressed) is not { } key) return;
        if (down) m_down.Add(key);
        else m_down.Remove(key);
        input.Set(key, down);
    }

    public void Type(char letter)
    {
        if (letter == '\b' || !char.IsControl(letter)) input.Type(letter);
    }

    public void ReleaseAll()
    {
        foreach (Key key in m_down) input.Set(key, false);
        m_down.Clear();
    }

    private static Key? Known(Keys key) => key switch
    {
        >= Keys.A and <= Keys.Z => Key.A + (key - Keys.A),
        >= Keys.D0 and <= Keys.D9 => Key.D0 + (key - Keys.D0),
        >= Keys.F1 and <= Keys.F12 => Key.F1 + (key - Keys.F1),
        _ => OTHERS.TryGetValue(key, out Key other) ? other : null,
    };
}
