using System.Collections.Concurrent;
using System.Reflection;

namespace Halvanes.Engine;

/// <summary>What content may set on a class: all that is public, by its code name without "m_". Case does not matter.</summary>
internal sealed class Fields
{
    private static readonly ConcurrentDictionary<Type, Fields> ALL = new();

    private readonly Dictionary<string, Member> m_members = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConstructorInvoker? m_constructor;

    private Fields(Type type)
    {
        Type = type;
        if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is { } constructor)
            m_constructor = ConstructorInvoker.Create(constructor);
        foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (!field.IsInitOnly || IsList(field.FieldType)) Add(field);
        foreach (PropertyInfo property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.GetIndexParameters().Length == 0 && (property.SetMethod is { IsPublic: true } || IsList(property.PropertyType))) Add(property);
    }

    public Type Type { get; }
    public IEnumerable<string> Names => m_members.Keys;
    public IEnumerable<Member> Members => m_members.Values;

    public static Fields Of(Type type) => ALL.GetOrAdd(type, static one => new Fields(one));

    public Member? Find(string name) => m_members.GetValueOrDefault(name);
    public object Create() => m_constructor?.Invoke() ?? Activator.CreateInstance(Type)!;

    private void Add(MemberInfo member) =>
        m_members.TryAdd(member.Name.StartsWith("m_", StringComparison.Ordinal) ? member.Name[2..] : member.Name, new Member(member));

    private static bool IsList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
}
