using System.Linq;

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

    private static bool IsNamed(Label label) =>
        label is LocalizeText { DoNotLocalize: false } || label.Object.Get<RichTextLocalize>() is { DoNotLocalize: false };
}
