using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Halvanes.Tests;

/// <summary>Code and content name texts and sounds in words that no compiler checks.</summary>
public sealed partial class NamesTests
{
    private static readonly string[] MACHINES = ["level", "pickups", "traps"];    // folders of what sounds by itself

    [Test]
    public void EveryTextThatIsAskedForIsWritten()
    {
        using HeadlessGame game = new();
        IEnumerable<string> inCode = FilesOf("src/Halvanes", "*.cs").SelectMany(file => TextId().Matches(File.ReadAllText(file)).Select(found => found.Groups[1].Value));
        IEnumerable<string> inContent = FilesOf("content", "*.xml").Select(XDocument.Load).SelectMany(file => file.Descendants())
            .Where(element => element.Element("RichTextLocalize") != null || element.Element("LocalizeText") != null)
            .SelectMany(element => element.Elements().Attributes("text")).Select(text => text.Value);
        Assert.That(inCode.Concat(inContent).Distinct().Where(id => theLocalizer.GetText(id).Length == 0), Is.Empty);
    }

    [Test]
    public void EverySoundThatIsAskedForIsInABank()
    {
        using HeadlessGame game = new();
        MusicManager.Initialize();
        bool IsThere(string path) => game.World.Sounds.Create(path) != null || game.World.Sounds.Create(path + "00") != null;

        IEnumerable<string> inCode = FilesOf("src/Halvanes", "*.cs").SelectMany(file => SoundPath().Matches(File.ReadAllText(file)).Select(found => found.Groups[1].Value));
        IEnumerable<string> inClips = FilesOf("content/puppets", "*.xml").Select(XDocument.Load).SelectMany(file => file.Descendants("Event"))
            .Where(mark => mark.Attribute("name")!.Value == "sound").Select(mark => $"event:/gameplay/{mark.Attribute("text")!.Value}");
        IEnumerable<string> nearby = FilesOf("content", "*.xml").Select(XDocument.Load).SelectMany(file => file.Descendants("HeardNearby").Concat(file.Descendants("Hum"))).Attributes("sound").Select(sound => sound.Value);
        Assert.That(nearby.Where(path => game.World.Sounds.Create(path) == null), Is.Empty, "they have one take");
        Assert.That(inCode.Concat(inClips).Concat(Light.All.Select(light => light.Sound)).Distinct().Where(path => !IsThere(path)), Is.Empty);
    }

    /// <summary>A puppet doesn't play its clips' sounds itself.</summary>
    [Test]
    public void SomebodyListensToEveryClipThatSounds()
    {
        HashSet<string> sounding = [.. FilesOf("content/puppets", "*.xml").Where(file => File.ReadAllText(file).Contains("name=\"sound\"", StringComparison.Ordinal)).Select(file => Path.GetFileNameWithoutExtension(file)!)];
        HashSet<string> listeners = [.. typeof(Entity).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(Entity)) || type == typeof(SkelSoundEvent) || type == typeof(StorySkel)).Select(type => type.Name)];
        IEnumerable<string> deaf = MACHINES.SelectMany(folder => FilesOf($"content/objects/{folder}", "*.xml")).SelectMany(file => XDocument.Load(file).Descendants("Puppet")
            .Where(puppet => sounding.Contains(puppet.Attribute("data")?.Value ?? "")).GroupBy(puppet => puppet.Attribute("data")!.Value)    // a lamp speaks for its foot
            .Where(puppets => !puppets.Any(puppet => puppet.Parent!.Elements().Any(part => listeners.Contains(part.Name.LocalName))))
            .Select(puppets => $"{Path.GetFileName(file)}: {puppets.Key}"));
        Assert.That(deaf, Is.Empty);
    }

    private static string[] FilesOf(string folder, string kind) => Directory.GetFiles(Path.Combine(Snapshot.PROJECT, folder), kind, SearchOption.AllDirectories);

    [GeneratedRegex("""(?:GetText|theLocalizer\.Format)\("([A-Z][A-Z0-9_]+)"[,)]""")]
    private static partial Regex TextId();

    [GeneratedRegex("\"(event:/[^\"{]*[^\"{/])\"")]
    private static partial Regex SoundPath();
}
