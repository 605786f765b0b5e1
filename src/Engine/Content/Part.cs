using System.Linq;

namespace Halvanes.Engine;

/// <summary>An instance of a class as a file describes it: a component, a record, or something inside one.</summary>
internal sealed class Part(Fields fields, Place place)
{
    public Fields Fields => fields;
    public Place Place => place;
    public Dictionary<Member, Setting> Settings { get; private init; } = [];

    /// <summary>By the list that they belong to.</summary>
    public Dictionary<Member, List<Part>> Items { get; private init; } = [];

    public Part Copy() => new(fields, place)
    {
        Settings = new Dictionary<Member, Setting>(Settings),
        Items = Items.ToDictionary(pair => pair.Key, pair => pair.Value.ConvertAll(item => item.Copy())),
    };

    /// <summary>A value ready to be set, or the names of other objects, and once these are found their places in the template.</summary>
    public readonly record struct Setting(object? Value, Place Place);

    public sealed record Names(string[] All);
    public sealed record Targets(Target[] All);

    /// <param name="Object">Its number in the template.</param>
    /// <param name="Component">Among the object's; -1 is the object itself.</param>
    public readonly record struct Target(int Object, int Component);
}
