using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;
using Vector2 = System.Numerics.Vector2;

namespace Halvanes.Desktop;

/// <summary>The window: passes on what comes from outside, steps the world and paints it.</summary>
internal sealed class GameHost : Game
{
    private const int WIDTH = 1280, HEIGHT = 720;    // pixels, when it opens
    private const int NAP = 50;                      // milliseconds between two looks while it is put away

    private readonly GraphicsDeviceManager m_graphics;
    private readonly Devices m_devices;
    private readonly Speaker m_speaker;
    private readonly World m_world;
    private readonly Keyboard m_keyboard;
    private readonly Task<DrawList> m_first;
    private readonly Pace m_pace = new();
    private Painter? m_painter;    // comes with the graphics device
    private Mouse? m_mouse;        // not before the first step is over
    private DrawList? m_picture;
    private bool m_isSeen;         // something has been painted
    private bool m_isAway;
    private bool m_isTyping;       // a field waits for letters
    private bool m_isStale;        // a step must show what has changed, even while the window is away

    /// <param name="first">The world's first step, which is taken while the window opens.</param>
    public GameHost(World world, Task<DrawList> first, Devices devices, Speaker speaker)
    {
        (m_world, m_first, m_devices, m_speaker) = (world, first, devices, speaker);
        m_keyboard = new Keyboard(m_world.Input);
        m_graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = WIDTH,
            PreferredBackBufferHeight = HEIGHT,
            PreferredDepthStencilFormat = DepthFormat.None,    // the list's order tells who covers whom
            HardwareModeSwitch = false,
        };
        IsFixedTimeStep = false;    // it would wait by spinning: see Pace
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        Window.Title = "Halvanes";
        Window.AllowUserResizing = true;
        Window.ClientSizeChanged += (_, _) => Resize();
        Window.KeyDown += (_, key) => Press(key.Key);
        Window.KeyUp += (_, key) => m_keyboard.Set(key.Key, false);
        Window.TextInput += (_, text) => m_keyboard.Type(text.Character);
    }

    /// <summary>For a window that opens as it should. On any thread.</summary>
    public static DrawList FirstPicture(World world)
    {
        world.Screen.Resize(new Vector2(WIDTH, HEIGHT));
        return world.Step();
    }

    protected override void LoadContent()
    {
        if (Sdl.VideoDriver is "offscreen" or "dummy") throw new NoDisplayException();
        m_painter = new Painter(GraphicsDevice, m_world.Content);
        m_picture = m_first.GetAwaiter().GetResult();
        if (m_world.Scenes.Active.Length == 0) throw new NoSceneException(nameof(SceneEnum.LoadingScene));
        m_mouse = new Mouse(m_world);
        Resize();
        Icon.Show(Window.Handle, m_world);
    }

    protected override void Update(GameTime gameTime)
    {
        if (m_devices.HasQuit) Exit();
        m_speaker.Update();
        m_devices.Warn(Window.Handle);
        if (!m_isSeen) return;    // the first picture waits for nothing else
        int steps = m_isAway && !m_isStale ? 0 : m_pace.Steps();
        for (int i = 0; i < steps; i++) m_picture = m_world.Step();
        if (steps > 0)
        {
            m_isStale = false;
            OfferLetters();
            return;
        }
        SuppressDraw();
        Thread.Sleep(m_isAway ? NAP : 1);
    }

    protected override void Draw(GameTime gameTime)
    {
        if (m_world.Screen.IsCaptured)
        {
            m_world.Screen.Deliver(m_world, m_painter!.Capture(m_picture!, (int)m_world.Screen.Size.X, (int)m_world.Screen.Size.Y));
        }
        ChooseView();
        m_painter!.Paint(m_picture!);
        m_isSeen = true;
    }

    /// <summary>Shows the picture. Keys and clicks are collected after the rest, so the next step knows the newest.</summary>
    protected override void EndDraw()
    {
        base.EndDraw();
        m_painter!.ChangeSheets(m_picture!);
        Thread.Sleep(TimeSpan.FromSeconds(m_pace.Rest()));
    }

    protected override void OnActivated(object sender, EventArgs args)
    {
        base.OnActivated(sender, args);
        PutAway(false);
    }

    protected override void OnDeactivated(object sender, EventArgs args)
    {
        base.OnDeactivated(sender, args);
        PutAway(true);
    }

    protected override void Dispose(bool disposing)
    {
        m_mouse?.Dispose();
        m_painter?.Dispose();
        m_graphics.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>The game waits for the player, in silence. One more step lets go of all keys and shows what the game made of it.</summary>
    private void PutAway(bool away)
    {
        if (m_isAway == away) return;
        m_isAway = m_isStale = away;
        m_keyboard.ReleaseAll();
        m_mouse?.Release();
        if (away) m_speaker.Hush();
        m_world.Suspend(away);
    }

    /// <summary>Whoever has no keys, but fingers, gets the system's own.</summary>
    private void OfferLetters()
    {
        bool types = m_world.Input.Selected?.Get<TextField>() is not null;
        if (types == m_isTyping) return;
        m_isTyping = types;
        if (Sdl.HasTouchLetters) Sdl.ShowTouchLetters(types);
    }

    private void Press(Keys key)
    {
        bool alt = m_keyboard.IsDown(Key.LeftAlt) || m_keyboard.IsDown(Key.RightAlt);
        if (key == Keys.F11 || (key == Keys.Enter && alt)) ToggleFullScreen();
        else m_keyboard.Set(key, true);
    }

    private void ToggleFullScreen()
    {
        if (!m_graphics.IsFullScreen)
        {
            m_graphics.PreferredBackBufferWidth = Window.ClientBounds.Width;    // the size to come back to
            m_graphics.PreferredBackBufferHeight = Window.ClientBounds.Height;
        }
        m_graphics.ToggleFullScreen();
    }

    private void Resize()
    {
        (int width, int height) = (Window.ClientBounds.Width, Window.ClientBounds.Height);
        PresentationParameters now = GraphicsDevice.PresentationParameters;
        (now.BackBufferWidth, now.BackBufferHeight) = (width, height);    // on the way to the whole screen it comes a picture late, and would cut off the upper edge from then on
        m_isStale = true;
        m_world.Screen.Resize(new Vector2(width, height));
    }

    /// <summary>The picture lies in the middle of a window that is much wider or higher.</summary>
    private void ChooseView()
    {
        (Vector2 corner, Vector2 size) = (m_world.Screen.Corner, m_world.Screen.Size);
        if (corner != Vector2.Zero)
        {
            GraphicsDevice.Viewport = new Viewport(0, 0, Window.ClientBounds.Width, Window.ClientBounds.Height);
            GraphicsDevice.Clear(Color.Black);
        }
        GraphicsDevice.Viewport = new Viewport((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y);
    }
}
