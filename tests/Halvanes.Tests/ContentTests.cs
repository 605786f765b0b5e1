using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Halvanes.Tests;

public class ContentTests
{
    /// <summary>Every template, record and puppet is read. All that is wrong stands in the message, as a compiler would say it.</summary>
    [Test]
    public void AllFilesAreSound()
    {
        using HeadlessGame game = new();
        Assert.That(string.Join("\n", game.World.Content.Check()), Is.Empty);
    }

    [Test]
    public void EveryTextThatContentNamesExists()
    {
        using HeadlessGame game = new();
        theLocalizer.Initialize();
        List<string> missing = [];
        foreach (Template template in game.World.Content.Templates())
        {
            SceneObject copy = template.Create(active: false);
            List<Label> labels = [];
            copy.GetAllBelow(labels);
            foreach (Label label in labels.Where(IsNamed))
                if (label.Text.Length > 0 && theLocalizer.GetText(label.Text).Length == 0) missing.Add($"{template.Name}, {label.Object.Name}: {label.Text}");
            game.World.Destroy(copy);
        }
        Assert.That(missing, Is.Empty);
    }

    /// <summary>In docs/ each begins with its file's name. They come to what the game has, and are played.</summary>
    [Test]
    public void TheExamplesThatWeExplainLive()
    {
        string baked = Path.Combine(Snapshot.PROJECT, "artifacts", "content");
        DirectoryInfo content = Directory.CreateTempSubdirectory("halvanes");
        try
        {
            foreach (string file in Directory.EnumerateFiles(baked, "*", SearchOption.AllDirectories)) File.CreateSymbolicLink(Place(Path.GetRelativePath(baked, file)), file);
            MatchCollection examples = Regex.Matches(Guide("content.md") + Guide("levels.md"), "```xml\n<!-- content/(.*?) -->\n(.*?)```", RegexOptions.Singleline);
            foreach (Match example in examples) File.WriteAllText(Place(example.Groups[1].Value), example.Groups[2].Value);

            Setup setup = GameSetup.Create() with { ContentFolder = content.FullName };
            using HeadlessGame game = HeadlessGame.OpenRoom("""<HotLamp at="10,3"/> <Lurker at="30,0"/> <BigLurker at="34,0"/>""", setup: setup);
            Assert.That(string.Join("\n", game.World.Content.Check()), Is.Empty);
            Player hero = game.Find<Player>()!;
            game.StepUntil(() => hero.m_skelHanlder.m_health.m_fCurrValue < 100f);    // the trap
            hero.Object.Position = new Vector3(28f, 0f, 0f);
            game.StepUntil(() => !hero.IsInvisibleTimer());
            float health = hero.m_skelHanlder.m_health.m_fCurrValue;
            game.StepUntil(() => hero.m_skelHanlder.m_health.m_fCurrValue < health);
            game.Step(600);

            foreach (Match scene in examples.Where(example => example.Groups[1].Value.StartsWith("scenes/", StringComparison.Ordinal)))
            {
                game.World.Scenes.Load(Path.GetFileNameWithoutExtension(scene.Groups[1].Value));
                game.Step(600);
            }
        }
        finally
        {
            content.Delete(recursive: true);
        }

        string Place(string name)
        {
            string path = Path.Combine(content.FullName, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return path;
        }
    }

    /// <summary>One picture more than a scene needs costs every start of it time and memory. Pages that open later are marked with "later".</summary>
    [TestCase("HomeScene", 55f)]
    [TestCase("IntroScene", 45f)]
    [TestCase("EndScene", 45f)]
    [TestCase("Stage001Scene", 55f)]
    [TestCase("1-1", 46f)]
    [TestCase("4-3", 77f)]
    [TestCase("7-1", 86f)]
    public void ASceneReadsOnlyWhatItShows(string name, float megabytes)
    {
        using HeadlessGame game = name.EndsWith("Scene", StringComparison.Ordinal) ? HeadlessGame.Open(name) : HeadlessGame.OpenLevel(name);
        Assert.That(game.Megabytes(), Is.InRange(10f, megabytes));
    }

    /// <summary>Whoever adds one tells what it is.</summary>
    [Test]
    public void TheGuideHasEachBeat()
    {
        IEnumerable<string> told = Regex.Matches(Guide("levels.md"), @"^\| `<(\w+)", RegexOptions.Multiline).Select(row => row.Groups[1].Value + nameof(Beat));
        IEnumerable<string> built = typeof(Beat).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Beat)) && !type.IsAbstract).Select(type => type.Name);
        Assert.That(told, Is.EquivalentTo(built));
    }

    private static string Guide(string name) => File.ReadAllText(Path.Combine(Snapshot.PROJECT, "docs", name));

    private static bool IsNamed(Label label) =>
        label is LocalizeText { DoNotLocalize: false } || label.Object.Get<RichTextLocalize>() is { DoNotLocalize: false };
}
