using System.Linq;
using System.Reflection;

namespace Halvanes.Tests;

/// <summary>A misspelt name in a page file must not wait for the player to find it.</summary>
public sealed class PageFileTests
{
    /// <summary>What code asks for by name; all else is bound to fields.</summary>
    private static readonly Dictionary<string, string> BUTTONS = new()
    {
        ["UIMessageBox"] = "PrimaryButton SecondaryButton TertiaryButton DarkPanel",
        ["UIInformPage"] = "DarkPanel",
        ["UIHud"] = "PauseButton BoosterButton ChangeWeaponButton",
        ["UIPausePage"] = "ResumeButton QuitButton ButtonSound ButtonMusic DarkPanel TipBackButton TipNextButton",
        ["UIRevivePage"] = "NoButton WatchVideoButton ReviveItem DarkPanel",
        ["UIWinPage"] = "ContinuteButton",
        ["UIReward"] = "PanelReward_ButtonContinue DarkPanel",
    };

    [Test]
    public void EveryPageHasWhatItsClassNeeds()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object><GameLoader/></Object>");
        List<string> missing = [];
        foreach (Template template in game.World.Content.Templates().Where(template => template.Name.StartsWith("pages/", StringComparison.Ordinal)))
        {
            SceneObject page = template.Create(active: false);
            string name = template.Name["pages/".Length..];
            if (page.Get<UIPage>() is { } found)
            {
                if (found.GetType().Name != name) missing.Add($"{name}: carries a {found.GetType().Name}");
                if (page.Get<Canvas>() is null || page.Get<Group>() is null) missing.Add($"{name}: Canvas or Group");
                missing.AddRange(UnboundFields(page).Select(field => $"{name}: {field}"));
            }
            foreach (string button in BUTTONS.GetValueOrDefault(name, "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
                if (page.GetBelow<Button>(button) is null) missing.Add($"{name}: the button {button}");
            game.World.Destroy(page);
        }
        Assert.That(missing, Is.Empty);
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
}
