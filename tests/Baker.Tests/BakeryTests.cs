using System.Linq;
using System.Numerics;
using Halvanes.Baker;

namespace Halvanes.Tests;

public sealed class BakeryTests
{
    private const string DRAWING = """
        <svg xmlns="http://www.w3.org/2000/svg" data-scale="2">
          <defs>
            <g id="panel" data-border="3"><path d="M-10,-6 H10 V4 H-10 Z" fill="#ff0000"/></g>
            <g id="line"><path d="M2,5 H12" stroke-width="2"/></g>
          </defs>
          <path d="M0,0 H900 V900"/>
        </svg>
        """;

    private const string SOUND = """
        sound ui/Click ui
          sine 800 env .001 .05
        """;

    private string m_content = null!, m_target = null!;

    [SetUp]
    public void WriteContent()
    {
        string folder = Directory.CreateTempSubdirectory("bakery").FullName;
        m_content = Path.Combine(folder, "content");
        m_target = Path.Combine(folder, "baked");
        Write("art/things.svg", DRAWING);
        Write("sounds/clicks.sound", SOUND);
        Write("objects/Bug.xml", "<Object/>");
    }

    [TearDown]
    public void RemoveContent() => Directory.Delete(Path.GetDirectoryName(m_content)!, true);

    [Test]
    public void PartsKeepPivotBorderAndColour()
    {
        Assert.That(Bake(), Is.Empty);
        using FileStream file = File.OpenRead(Path.Combine(m_target, "art/things.sheet"));
        Sheet sheet = Sheet.Read(file);
        SheetPart panel = sheet.Parts.Single(part => part.Name == "panel");
        Assert.That((sheet.Scale, panel.Width, panel.Height, panel.Pivot, panel.Border), Is.EqualTo((2f, 40, 20, new Vector2(20f, 12f), 6)));
        Assert.That(Pixel(sheet, panel, 0f, 0f), Is.EqualTo(new byte[] { 255, 0, 0, 255 }));
        Assert.That(Pixel(sheet, panel, -21f, -13f), Is.EqualTo(new byte[] { 255, 0, 0, 255 }), "its edge is there once more for whoever reads between two pixels");
        Assert.That(Pixel(sheet, sheet.Parts.Single(part => part.Name == "line"), 14f, 10f), Is.EqualTo(new byte[] { 255, 255, 255, 255 }), "what has no colour is white");
    }

    [Test]
    public void TheGameFindsBakedSounds()
    {
        Assert.That(Bake(), Is.Empty);
        using HeadlessGame game = new(GameSetup.Create() with { ContentFolder = m_target });
        foreach (string bank in (string[])["Master Bank.bank", "Master Bank.bank.strings", "gameplay.bank", "ui.bank", "music.bank"])
        {
            Assert.That(game.World.Sounds.LoadBank(bank), Is.True, bank);
        }
        Sound click = game.World.Sounds.Create("event:/ui/Click")!;
        click.Start();
        Assert.That(game.StepUntil(() => !click.IsValid), Is.InRange(0.02f, 0.1f));
    }

    [Test]
    public void OnlyWhatChangedIsBakedAlsoAfterACopy()
    {
        Assert.That(Bake(), Is.Empty);
        string copy = m_target + "2";
        Directory.Move(m_target, copy);
        m_target = copy;
        string sheet = Path.Combine(m_target, "art/things.sheet"), bank = Path.Combine(m_target, "sounds/ui.bank");
        File.WriteAllText(sheet, "untouched");
        Write("objects/Bug.xml", "<Object name=\"Bug\"/>");
        Write("sounds/clicks.sound", SOUND + "\n  noise env .001 .05\n");
        Assert.That(Bake(), Is.Empty);
        Assert.That(File.ReadAllText(sheet), Is.EqualTo("untouched"));
        Assert.That(File.ReadAllText(Path.Combine(m_target, "objects/Bug.xml")), Does.Contain("name"));
        Assert.That(File.ReadAllBytes(bank), Has.Length.GreaterThan(1000));

        File.Delete(Path.Combine(m_content, "objects/Bug.xml"));
        Assert.That(Bake(), Is.Empty);
        Assert.That(File.Exists(Path.Combine(m_target, "objects/Bug.xml")), Is.False);
    }

    [TestCase("art/things.svg", "<svg", "things.svg: ")]
    [TestCase("art/things.svg", """<svg xmlns="http://www.w3.org/2000/svg"><defs><g id="gone"/></defs></svg>""", "things.svg: nothing is seen of \"gone\"")]
    [TestCase("type/Halvanes-Bold.ttf", "no letters", "Halvanes-Bold.ttf: ")]
    [TestCase("sounds/clicks.sound", "sound ui/Click ui\n  sine 800 loud\n", "clicks.sound(2): a layer has no 'loud'")]
    public void DamageIsToldOnceAndKeepsWhatWasThere(string file, string text, string fault)
    {
        Assert.That(Bake(), Is.Empty);
        string[] files = [.. Directory.GetFiles(m_target, "*", SearchOption.AllDirectories)];
        Write(file, text);
        for (int i = 0; i < 2; i++) Assert.That(Bake().Single(), Does.Contain(fault));
        Assert.That(Directory.GetFiles(m_target, "*", SearchOption.AllDirectories), Is.EquivalentTo(files));
    }

    [Test]
    public void LettersStandOnTheLineAndMoveCloserInPairs()
    {
        string bold = Directory.GetFiles(Path.Combine(Project(), "content/type"), "*-Bold.ttf").Single();
        Dictionary<string, Func<Sheet>> sheets = LetterBaker.SheetsOf(bold).ToDictionary(sheet => sheet.Name, sheet => sheet.Bake);
        Sheet plain = sheets["bold-28"](), outlined = sheets["bold-28-outline"]();
        SheetPart one = plain.Parts.Single(part => part.Name == "1"), figure = plain.Parts.Single(part => part.Name == "8"), capital = plain.Parts.Single(part => part.Name == "H");
        Assert.That((one.Advance, figure.Advance), Is.EqualTo((16f, 16f)).Within(0.01f), "counters don't jitter");
        Assert.That(capital.Pivot.Y, Is.EqualTo(22f).Within(1f), "a capital is 0.786 of the size high");
        Assert.That(plain.Kerning[('A', 'V')], Is.EqualTo(-96f / 1000f * 28f).Within(0.7f));
        Assert.That(outlined.Parts.Single(part => part.Name == "H") is { Width: var wide, Advance: var advance } && wide > capital.Width && advance == capital.Advance, Is.True);
    }

    private IReadOnlyList<string> Bake() => new Bakery(m_content, m_target).Run();

    private void Write(string file, string text)
    {
        string path = Path.Combine(m_content, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Seen from the part's own 0,0.</summary>
    private static byte[] Pixel(Sheet sheet, SheetPart part, float x, float y)
    {
        int place = ((int)(part.Y + part.Pivot.Y + y) * sheet.Width + (int)(part.X + part.Pivot.X + x)) * 4;
        return sheet.Pixels[place..(place + 4)];
    }

    private static string Project()
    {
        DirectoryInfo folder = new(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Halvanes.slnx"))) folder = folder.Parent!;
        return folder.FullName;
    }
}
