using System.Numerics;
using Halvanes.Desktop;
using Color = Microsoft.Xna.Framework.Color;

namespace Halvanes.Tests;

public sealed class PictureTests
{
    private const float PIXELS = 54.85f;    // that a unit takes on the screen

    private HeadlessGame m_game = null!;

    [SetUp]
    public void OpenGame()
    {
        m_game = new HeadlessGame();
        m_game.World.Create("camera").Add<Camera>().Object.Position = new Vector3(0f, 0f, -10f);
    }

    [TearDown]
    public void CloseGame() => m_game.Dispose();

    /// <summary>In the world above and on a canvas below they look the same.</summary>
    [Test]
    public void PicturesStretchRepeatFillAndDarken()
    {
        Add(null, 0f, 0f, "ui/white").Size = new Vector2(30f, 20f);
        m_game.Find<Picture>()!.Colour = new Colour(90, 160, 140);
        SceneObject page = m_game.World.Create("page");
        page.Add<Canvas>();
        foreach (SceneObject? parent in new[] { null, page })
        {
            float y = parent is null ? 3f : -3f;
            Add(parent, -8f, y, "ui/panel").Size = new Vector2(3f, 2f);
            Add(parent, -5.5f, y, "ui/panel").Size = new Vector2(0.5f, 2f);    // no room for both borders
            Picture strip = Add(parent, -3f, y, "ui/icon-coin");
            strip.Size = new Vector2(2f, 1.2f);
            strip.Tiled = true;
            Picture bar = Add(parent, 0f, y, "ui/panel");
            bar.Size = new Vector2(3f, 1f);
            bar.Fill = 0.4f;
            Add(parent, 2.5f, y, "hero/vuz-head");
            Add(parent, 4f, y, "hero/vuz-head").FlipX = true;
            Picture dark = Add(parent, 7f, y, "effects/edge");    // a small picture whose edges go on
            dark.Size = new Vector2(4f, 2f);
            dark.TextureScale = new Vector2(4f, 1f);
            dark.TextureOffset = new Vector2(-1.5f, 0f);
        }
        m_game.Step();
        Assert.That(m_game.Picture().DifferenceTo("pictures"), Is.Null);
    }

    /// <summary>What lies under a shade is painted darker, and the shade itself not at all. Two of them add up; what comes after is as bright as ever.</summary>
    [Test]
    public void AShadeOverAllNeedsNoPaint()
    {
        Add(null, 0f, 0f, "ui/white").Size = new Vector2(30f, 20f);
        SceneObject page = m_game.World.Create("page");
        page.Add<Canvas>();
        for (int i = 0; i < 2; i++)
        {
            Picture shade = Add(page, 0f, 0f, "ui/white");
            (shade.Size, shade.Shades, shade.Colour) = (new Vector2(30f, 20f), true, new Colour(28, 22, 56, 128));
        }
        Add(page, 0f, 0f, "ui/white").Size = new Vector2(1f, 1f);
        DrawList list = m_game.World.Step();
        Color[] pixels = Snapshot.OrSkip(() => Studio.Paint(list, m_game.World.Content));
        Assert.That(list.FindArea(), Is.EqualTo(1f).Within(0.01f));
        Color dark = pixels[0];
        Assert.That((int[])[dark.R, dark.G, dark.B], Is.EqualTo((int[])[84, 80, 105]).Within(2));
        Assert.That(pixels[320 * 1136 + 568].R, Is.EqualTo(255));
    }

    /// <summary>A page hides the level, until it fades.</summary>
    [Test]
    public void WhatIsHiddenNeedsNoPaint()
    {
        Add(null, 0f, 0f, "ui/white").Size = new Vector2(30f, 20f);
        SceneObject page = m_game.World.Create("page");
        page.Add<Canvas>();
        Picture wall = Add(page, 0f, 0f, "ui/white");
        (wall.Size, wall.Solid) = (new Vector2(30f, 20f), true);
        Assert.That(m_game.World.Step().FindArea(), Is.EqualTo(1f).Within(0.001f));
        wall.Colour = wall.Colour with { A = 254 };
        Assert.That(m_game.World.Step().FindArea(), Is.EqualTo(2f).Within(0.001f));
        (wall.Colour, wall.Size) = (wall.Colour with { A = 255 }, new Vector2(30f, 5f));
        Assert.That(m_game.World.Step().FindArea(), Is.InRange(1.1f, 1.9f));
    }

    /// <summary>Two floors, side by side: the sky ends at the lower one. Between them one could look through.</summary>
    [TestCase(0f, 0f, 0.5f)]
    [TestCase(-2f, 0f, 0.7f)]
    [TestCase(0f, 1f, 1f)]
    public void WhatTheEarthHidesNeedsNoPaint(float top, float gap, float share)
    {
        m_game.Find<Camera>()!.ViewAngle = 0f;    // 17.75 x 10 units
        Add(null, 0f, 0f, "ui/white").Size = new Vector2(30f, 10f);
        AddCover(-10f, 0f);
        AddCover(10f + gap, top);
        Assert.That(m_game.World.Step().FindArea(), Is.EqualTo(share).Within(0.001f));

        void AddCover(float x, float top)
        {
            Cover cover = m_game.World.Create("earth").Add<Cover>();
            (cover.Object.Position, cover.Order) = (new Vector3(x, top - 10f, 0f), 1);
            cover.Object.Add<Area>().Size = new Vector2(20f);
        }
    }

    [Test]
    public void ParticlesLiveOnTheirClockAndFinish()
    {
        SceneObject burst = m_game.World.Create("burst");
        Particles sparks = burst.Add<Particles>();
        sparks.Sprites = [m_game.World.Content.Sprite("effects/bit")!];
        (sparks.Burst, sparks.Rate, sparks.Life, sparks.Speed, sparks.Most) = (8, 30f, new Vector2(0.5f), new Vector2(2f), 12);
        burst.Clock = m_game.World.Clock.NewChild();
        int dice = new Dice(1).Int(0, 1000);

        sparks.Play();
        Assert.That(sparks.IsAlive, Is.True);
        burst.Position = new Vector3(5f, 0f, 0f);    // put in its place after Play: all are born there
        Assert.That((Quads(), sparks.IsSeen), Is.EqualTo((9, false)));    // it is told with the next step
        m_game.Step(20);
        Assert.That(Quads(), Is.EqualTo(12));
        burst.Clock.Stopped = true;
        m_game.Step(60);
        Assert.That((Quads(), sparks.IsSeen), Is.EqualTo((12, true)));
        burst.Clock.Stopped = false;
        sparks.Stop();
        Assert.That(m_game.StepUntil(() => !sparks.IsAlive), Is.EqualTo(14f / 60f));    // the twelfth was born in step 7
        Assert.That(Quads(), Is.Zero);
        sparks.Play();
        m_game.Step();
        sparks.Clear();
        Assert.That(sparks.IsAlive, Is.False);
        Assert.That(m_game.World.Dice.Int(0, 1000), Is.EqualTo(dice));    // the game's own chance is as it was
    }

    /// <summary>Layer, order, depth, age: the first that differs decides. What nobody sees costs nothing.</summary>
    [Test]
    public void WhatIsSeenIsSorted()
    {
        Place(depth: 1, order: -5, z: 3f, x: 6f);
        Place(depth: 0, order: 2, z: 0f, x: 5f);
        Place(depth: 0, order: 0, z: 0f, x: 3f);
        Place(depth: 0, order: 0, z: 0f, x: 4f);
        Place(depth: 0, order: 0, z: 8f, x: 2f);
        Place(depth: 0, order: -1, z: -2f, x: 1f);
        Place(depth: 0, order: 0, z: 0f, x: 30f);
        Place(depth: 0, order: 0, z: -11f, x: 0f);    // behind the camera
        DrawList list = m_game.World.Step();
        List<float> places = [];
        for (int quad = 0; quad < list.Quads; quad++) places.Add(MathF.Round(list.Corners[quad * 4].Place.X));
        Assert.That(places, Is.EqualTo([1f, 2f, 3f, 4f, 5f, 6f]));
        Assert.That(list.BatchCount, Is.EqualTo(1));

        void Place(int depth, int order, float z, float x)
        {
            Picture picture = Add(null, x + 0.1f, 0f, "ui/white");
            picture.Size = new Vector2(0.2f);
            picture.Object.Position += new Vector3(0f, 0f, z);
            (picture.Depth, picture.Order) = (depth, order);
        }
    }

    /// <summary>Without a graphics card it is the pixels that cost time.</summary>
    [TestCase(0f, 0f, 1f)]
    [TestCase(5f, 0f, 0.5f)]      // half of it lies outside
    [TestCase(0f, 45f, 1f)]
    public void PaintedAreaIsCountedInScreens(float y, float angle, float share)
    {
        m_game.Find<Camera>()!.ViewAngle = 0f;    // 17.75 x 10 units
        Picture picture = Add(null, 0f, y, "ui/white");
        picture.Size = new Vector2(5f, 10f) / (angle == 0f ? 1f : 2f);
        picture.Object.Angle = angle;
        float whole = picture.Size.X * picture.Size.Y / 177.5f;
        Assert.That(m_game.World.Step().FindArea(), Is.EqualTo(whole * share).Within(0.001f));
    }

    [Test]
    public void ACaptureIsAPictureFile()
    {
        byte[]? file = null;
        m_game.World.Screen.Capture(png => file = png);
        m_game.Step();
        Assert.That(file, Is.Null);
        m_game.Step();
        Assert.That(file![..4], Is.EqualTo(new byte[] { 0x89, (byte)'P', (byte)'N', (byte)'G' }));
    }

    private int Quads() => m_game.World.Step().Quads;

    private Picture Add(SceneObject? parent, float x, float y, string sprite)
    {
        Picture picture = m_game.World.Create(sprite, parent).Add<Picture>();
        picture.Object.Position = parent is null ? new Vector3(x, y, 0f) : new Vector3(568f + x * PIXELS, 320f + y * PIXELS, 0f);
        if (parent is not null) picture.Object.LocalScale = new Vector2(PIXELS / 100f);
        picture.Sprite = m_game.World.Content.Sprite(sprite);
        return picture;
    }
}
