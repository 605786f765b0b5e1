using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Texts, set in letters that are all 14 pixels wide at the size 28; "AV" stands 4 closer.</summary>
public sealed class LabelTests
{
    private const string SIGNS = "abcAV?|•<>=";
    private static readonly int[] SIZES = [28, 56, 112];

    private readonly DirectoryInfo m_content = Directory.CreateTempSubdirectory("letters");
    private HeadlessGame m_game = null!;
    private SceneObject m_page = null!;

    [OneTimeSetUp]
    public void MakeLetters()
    {
        Directory.CreateDirectory(Path.Combine(m_content.FullName, "art"));
        foreach (int size in SIZES)
        {
            Save($"regular-{size}", new() { [('A', 'V')] = -size / 7f }, [.. SIGNS.Select((letter, i) =>
                new SheetPart(letter.ToString(), i, 0, size / 4, size / 2, new Vector2(0f, size / 2f), 0, size / 2f))]);
        }
        Save("glyphs", [], [new SheetPart("3", 0, 0, 40, 40, new Vector2(20f))]);
    }

    [OneTimeTearDown]
    public void RemoveLetters() => m_content.Delete(true);

    [SetUp]
    public void OpenPage()
    {
        m_game = new HeadlessGame(GameSetup.Create() with { ContentFolder = m_content.FullName });
        m_page = m_game.World.Create("page");
        m_page.Add<Canvas>();
    }

    [TearDown]
    public void CloseGame() => m_game.Dispose();

    // A line is 1.2 of the size high, a small picture is 1.18 wide with a gap of 0.16 on both sides.
    [TestCase("abc", 0f, 42f, 33.6f)]
    [TestCase("AVA", 0f, 38f, 33.6f)]
    [TestCase("abc\nab", 0f, 42f, 67.2f)]
    [TestCase("a<color=#ff0000>b</color>c", 0f, 42f, 33.6f)]
    [TestCase("a<size=200%>b</size>c", 0f, 56f, 67.2f)]
    [TestCase("<sprite=3>a", 0f, 56f, 33.6f)]
    [TestCase("a<b>=c", 0f, 84f, 33.6f)]         // no tag
    [TestCase("aaa bbb cc", 90f, 84f, 67.2f)]    // 6 letters have room
    [TestCase("aaaaaaaab", 90f, 84f, 67.2f)]     // a word too long is cut
    public void ATextTakesItsRoom(string text, float room, float width, float height)
    {
        Label label = AddLabel(text, new Vector2(room, 0f));
        label.Wrap = room > 0f;
        Assert.That(Vector2.Distance(label.Measured, new Vector2(width, height)), Is.LessThan(0.01f), label.Measured.ToString());
    }

    // The area reaches from 468 to 668.
    [TestCase(Align.Left, 468f)]
    [TestCase(Align.Centre, 547f)]
    [TestCase(Align.Right, 626f)]
    public void LettersStandInTheirArea(Align align, float x)
    {
        Label label = AddLabel("a<color=#ff000080>b</color>c", new Vector2(200f, 100f));
        label.Align = align;
        label.SetCorners(Colour.White, Colour.White, new Colour(0, 0, 0), new Colour(0, 0, 0));
        DrawList list = m_game.World.Step();
        Assert.That(list.Quads, Is.EqualTo(3));
        Assert.That(list.Corners[4].Place, Is.EqualTo(new Vector3(x + 14f, 309f, 0f)));    // capitals, 22 high, have their middle at 320
        Assert.That(list.Corners[4].Colour, Is.EqualTo(new Colour(0, 0, 0, 128)));
        Assert.That(list.Corners[5].Colour, Is.EqualTo(new Colour(128, 0, 0, 128)));
        Assert.That(list.Corners[9].Colour, Is.EqualTo(Colour.White));
    }

    [Test]
    public void TheSharpestLettersAreTakenAndAStandingTextMakesNoGarbage()
    {
        Label label = AddLabel("abc", Vector2.Zero);
        Assert.That(SheetNow(), Is.EqualTo("regular-28"));
        m_game.Resize(2272, 1280);
        Assert.That(SheetNow(), Is.EqualTo("regular-56"));
        label.Object.LocalScale = new Vector2(3f);
        Assert.That(SheetNow(), Is.EqualTo("regular-112"));

        long before = GC.GetAllocatedBytesForCurrentThread();
        m_game.Step(100);
        Assert.That(GC.GetAllocatedBytesForCurrentThread(), Is.EqualTo(before));

        string SheetNow() => m_game.World.Step().Batches[0].Sheet;
    }

    [Test]
    public void InTheWorldAHundredPixelsAreAUnit()
    {
        m_game.World.Create("camera").Add<Camera>().Object.Position = new Vector3(0f, 0f, -10f);
        SceneObject number = m_game.World.Create("number");
        number.Position = new Vector3(2f, 3f, 0f);
        Label label = number.Add<Label>();
        (label.Text, label.Size) = ("ab", 28f);
        DrawList list = m_game.World.Step();
        Assert.That(list.Corners[0].Place.X, Is.EqualTo(1.86f).Within(0.001f));    // half of two letters, each 14 pixels wide
        Assert.That(list.Corners[4].Place.X, Is.EqualTo(2f).Within(0.001f));
        Assert.That(list.Corners[4].Place.Y, Is.EqualTo(2.89f).Within(0.001f));
    }

    [Test]
    public void ATextFieldTakesWhatIsTypedWhileItIsSelected()
    {
        Label label = AddLabel("abc", new Vector2(200f, 50f));
        label.TakesTouches = true;
        TextField field = label.Object.Add<TextField>();
        m_game.Type("a");
        Assert.That((field.Text, label.Text), Is.EqualTo(("", "abc")));    // the hint

        m_game.Point(new Vector2(568f, 320f), true);
        m_game.Type("ab<b>\b\b");
        Assert.That(field.Text, Is.EqualTo("ab<"));
        Assert.That(label.Text, Is.EqualTo("ab<|"));
        field.Hidden = true;
        m_game.Type("c");
        Assert.That((field.Text, label.Text), Is.EqualTo(("ab<c", "••••|")));
        m_game.World.Input.Selected = null;
        field.Text = "";
        m_game.Step();
        Assert.That(label.Text, Is.EqualTo("abc"));
    }

    private Label AddLabel(string text, Vector2 size)
    {
        SceneObject made = m_game.World.Create("label", m_page);
        made.Add<Area>().Size = size;
        Label label = made.Add<Label>();
        (label.Text, label.Size) = (text, 28f);
        return label;
    }

    private void Save(string name, Dictionary<(char, char), float> kerning, SheetPart[] parts)
    {
        using FileStream file = File.Create(Path.Combine(m_content.FullName, "art", name + ".sheet"));
        new Sheet(64, 64, 1f, parts, kerning, SheetRuns.Pack(new byte[64 * 64 * 4], 64)).Write(file);
    }
}
