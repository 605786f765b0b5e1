using Microsoft.Xna.Framework;

// A window and nothing else: what the game's start and memory are measured against.
using Empty window = new();
window.Run();

internal sealed class Empty : Game
{
    private readonly GraphicsDeviceManager m_graphics;

    public Empty() => m_graphics = new GraphicsDeviceManager(this) { PreferredBackBufferWidth = 1280, PreferredBackBufferHeight = 720 };

    protected override void Draw(GameTime gameTime) => GraphicsDevice.Clear(Color.CornflowerBlue);

    protected override void Dispose(bool disposing)
    {
        m_graphics.Dispose();
        base.Dispose(disposing);
    }
}
