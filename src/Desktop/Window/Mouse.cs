using System.Runtime.InteropServices;

namespace Halvanes.Desktop;

/// <summary>Passes the mouse on as it happens. The window library only looks at it once a picture, and a quick click is over by then.</summary>
internal sealed class Mouse : IDisposable
{
    // Kinds of events, and where their numbers stand.
    private const int MOVED = 0x400, PRESSED = 0x401, RELEASED = 0x402, WHEEL = 0x403;
    private const int BUTTON = 16, X = 20, Y = 24, NOTCHES = 20;
    private const int LEFT_BUTTON = 1;
    private const int MOUSE = 0;    // the number of this pointer

    private readonly World m_world;
    private readonly Sdl.Watch m_watch;    // kept, so that it can be called
    private System.Numerics.Vector2 m_place;
    private bool m_isDown;

    public Mouse(World world)
    {
        m_world = world;
        m_watch = Notice;
        Sdl.AddEventWatch(m_watch, 0);
    }

    /// <summary>Lets go, outside the window: nothing is clicked.</summary>
    public void Release()
    {
        if (!m_isDown) return;
        m_isDown = false;
        m_world.Input.Set(MOUSE, -System.Numerics.Vector2.One, false);
    }

    public void Dispose() => Sdl.RemoveEventWatch(m_watch, 0);

    private int Notice(nint data, nint happened)
    {
        int kind = Marshal.ReadInt32(happened);
        if (kind == WHEEL) m_world.Input.Turn(Marshal.ReadInt32(happened, NOTCHES));
        if (kind is not (MOVED or PRESSED or RELEASED)) return 0;
        Screen screen = m_world.Screen;
        m_place = new System.Numerics.Vector2(Marshal.ReadInt32(happened, X) - screen.Corner.X, screen.Corner.Y + screen.Size.Y - 1f - Marshal.ReadInt32(happened, Y));
        if (kind != MOVED)
        {
            if (Marshal.ReadByte(happened, BUTTON) != LEFT_BUTTON) return 0;
            m_isDown = kind == PRESSED;
        }
        m_world.Input.Set(MOUSE, m_place, m_isDown);
        return 0;
    }
}
