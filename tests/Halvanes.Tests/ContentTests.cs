using System.Linq;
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

    /// <summary>In docs/content.md each begins with its file's name.</summary>
    [Test]
    public void TheExamplesThatWeExplainAreSound()
    {
        DirectoryInfo root = new(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(root.FullName, "docs"))) root = root.Parent!;
        DirectoryInfo content = Directory.CreateTempSubdirectory("halvanes");
        try
        {
            foreach (string baked in (string[])["art", "puppets"])
                Directory.CreateSymbolicLink(Path.Combine(content.FullName, baked), Path.Combine(root.FullName, "artifacts", "content", baked));
            string[] parts = ["DarkPanel", "Header", "BigButton"];    // that the examples use
            Directory.CreateDirectory(Path.Combine(content.FullName, "objects"));
            foreach (string part in parts) File.Copy(Path.Combine(root.FullName, "content", "objects", "ui", part + ".xml"), Path.Combine(content.FullName, "objects", part + ".xml"));
            MatchCollection examples = Regex.Matches(File.ReadAllText(Path.Combine(root.FullName, "docs", "content.md")), "```xml\n<!-- content/(.*?) -->\n(.*?)```", RegexOptions.Singleline);
            foreach (Match example in examples)
            {
                string file = Path.Combine(content.FullName, example.Groups[1].Value);
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllText(file, example.Groups[2].Value);
            }
            using HeadlessGame game = new(GameSetup.Create() with { ContentFolder = content.FullName });
            Assert.That(string.Join("\n", game.World.Content.Check()), Is.Empty);
            Assert.That(game.World.Content.Templates(), Has.Count.EqualTo(parts.Length + examples.Count - 1), "all but the records");
        }
        finally
        {
            content.Delete(recursive: true);
        }
    }

    private static bool IsNamed(Label label) =>
        label is LocalizeText { DoNotLocalize: false } || label.Object.Get<RichTextLocalize>() is { DoNotLocalize: false };
}
