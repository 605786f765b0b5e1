using System.Collections;
using System.Reflection;

namespace Halvanes.Engine;

/// <summary>A public field or property that content may set.</summary>
internal sealed class Member
{
    private readonly FieldInfo? m_field;
    private readonly PropertyInfo? m_property;

    public Member(MemberInfo member)
    {
        m_field = member as FieldInfo;
        m_property = member as PropertyInfo;
        Owner = member.DeclaringType!.Name;
        CodeName = member.Name;
        Type = m_field?.FieldType ?? m_property!.PropertyType;
        if (Type.IsArray) Item = Type.GetElementType();
        else if (Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(List<>)) Item = Type.GetGenericArguments()[0];
        Kind = Nullable.GetUnderlyingType(Item ?? Type) ?? Item ?? Type;
    }

    public string Owner { get; }
    public string CodeName { get; }
    public Type Type { get; }

    /// <summary>What is in it, if it is an array or a list.</summary>
    public Type? Item { get; }

    /// <summary>What one value of it is.</summary>
    public Type Kind { get; }

    /// <summary>Other objects are named, and found when all are there.</summary>
    public bool IsReference => typeof(EngineObject).IsAssignableFrom(Kind);

    public void Set(object target, object? value)
    {
        if (m_field != null) m_field.SetValue(target, value);
        else m_property!.SetValue(target, value);
    }

    /// <summary>Arrays are made new, lists are filled: native programs can't make a list that no code makes.</summary>
    public void Set(object target, object?[] values)
    {
        if (Type.IsArray)
        {
            Array array = Array.CreateInstanceFromArrayType(Type, values.Length);
            for (int i = 0; i < values.Length; i++) array.SetValue(values[i], i);
            Set(target, array);
            return;
        }
        IList list = (IList)(m_field?.GetValue(target) ?? m_property!.GetValue(target))!;
        list.Clear();
        foreach (object? value in values) list.Add(value);
    }
}
