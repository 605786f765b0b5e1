using System.Collections;
using System.Linq;
using System.Reflection;
using System.Text;

namespace Halvanes.Tests;

public sealed class StaticsTests
{
    private const BindingFlags STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Which world runs on this thread, how many values worlds have, and the classes' fields, which are the same for all.</summary>
    private static readonly string[] KNOWN = ["World.s_current", "World.s_places", "Fields.ALL"];

    [TestCase(typeof(World))]
    [TestCase(typeof(GameSetup))]
    public void WhatChangesBelongsToAWorld(Type one)
    {
        List<string> changing = [];
        foreach (Type type in one.Assembly.GetTypes())
        {
            if (type.Name.StartsWith('<')) continue;    // the compiler's own
            foreach (FieldInfo field in type.GetFields(STATICS))
            {
                string name = $"{type.Name}.{field.Name}";
                if (!field.IsLiteral && CanChange(field) && !KNOWN.Contains(name)) changing.Add(name);
            }
        }
        Assert.That(changing, Is.Empty, "Keep them in a PerWorld<T>: several games run in one process.");
    }

    /// <summary>Arrays count as tables: nobody writes to them.</summary>
    private static bool CanChange(FieldInfo field) =>
        !field.IsInitOnly || field.FieldType == typeof(StringBuilder) || field.FieldType.IsSubclassOf(typeof(EngineObject)) ||
        (typeof(IEnumerable).IsAssignableFrom(field.FieldType) && !field.FieldType.IsArray && field.FieldType != typeof(string) && !IsFixed(field.FieldType));

    private static bool IsFixed(Type type) =>
        type.Namespace is "System.Collections.Immutable" or "System.Collections.Frozen" || type.Name.StartsWith("IReadOnly", StringComparison.Ordinal);
}
