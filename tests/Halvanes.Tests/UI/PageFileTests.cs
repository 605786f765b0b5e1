using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Halvanes.Tests;

/// <summary>A misspelt name in a page file must not wait for the player to find it.</summary>
public sealed partial class PageFileTests
{
    /// <summary>What no page file holds: a scene, a row or the page itself brings it.</summary>
    private static readonly string[] LATER =
    [
        "BTCUISkel.m_skel", "UIInformPage.m_tutText", "UIMapPage.m_uiDiamondCollectPage", "UIFacbookMessage: the button YesButton", "UIFacbookMessage: the button NoButton",
    ];

    [Test]
    public void EveryPageHasWhatItsClassNeeds()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object><GameLoader/></Object>");
        List<string> missing = [];
        foreach (string file in Directory.EnumerateFiles(Path.Combine(Snapshot.PROJECT, "content", "pages"), "*.xml"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            SceneObject page = game.World.Content.Template(name)!.Create(active: false);
            if (page.Get<UIPage>() is { } found)
            {
                if (found.GetType().Name != name) missing.Add($"{name}: carries a {found.GetType().Name}");
                if (page.Get<Canvas>() is null || page.Get<Engine.Group>() is null) missing.Add($"{name}: Canvas or Group");
                missing.AddRange(UnboundFields(page).Select(field => $"{name}: {field}"));
                missing.AddRange(ButtonsOf(name).Where(button => page.GetBelow<Button>(button) is null).Select(button => $"{name}: the button {button}"));
            }
            game.World.Destroy(page);
        }
        Assert.That(string.Join('\n', missing.Where(static one => !Array.Exists(LATER, known => one.EndsWith(known, StringComparison.Ordinal)))), Is.Empty);
    }

    /// <summary>Public fields that may not be null and are.</summary>
    private static IEnumerable<string> UnboundFields(SceneObject page)
    {
        NullabilityInfoContext context = new();
        List<Component> components = [];
        page.GetAllBelow(components);
        foreach (Component component in components.Where(component => component.GetType().Assembly == typeof(UIPage).Assembly))
        {
            foreach (FieldInfo field in component.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                bool needed = !field.FieldType.IsValueType && context.Create(field).WriteState == NullabilityState.NotNull;
                if (needed && field.GetValue(component) is null) yield return $"{component.GetType().Name}.{field.Name}";
            }
        }
    }

    /// <summary>What its code does when a button is clicked goes by the button's name.</summary>
    private static IEnumerable<string> ButtonsOf(string page) =>
        Directory.EnumerateFiles(Path.Combine(Snapshot.PROJECT, "src", "Halvanes"), $"{page}*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Answer().Matches(File.ReadAllText(file))).SelectMany(answer => Name().Matches(answer.Value)).Select(name => name.Groups[1].Value).Distinct();

    [GeneratedRegex(@"void OnButtonClicked\(Button \w+\)\n    \{.*?\n    \}", RegexOptions.Singleline)]
    private static partial Regex Answer();

    [GeneratedRegex("""(?:case|or|is|==|button,) "(\w+)"(?! =>)""")]
    private static partial Regex Name();
}
