using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Halvanes.Tests;

/// <summary>How much memory hangs on one object, whatever else the process does beside it.</summary>
public sealed class Heap
{
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const int HEAD = 16, REFERENCE = 8;    // bytes

    private static readonly ConcurrentDictionary<Type, (FieldInfo[] Links, int Size)> SHAPES = new();

    private readonly HashSet<object> m_known = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<object> m_open = new();
    private readonly Dictionary<Type, long> m_sizes = [];

    public Heap(object root)
    {
        Find(root);
        while (m_open.TryPop(out object? next)) m_sizes[next.GetType()] = m_sizes.GetValueOrDefault(next.GetType()) + Look(next);
        m_known.Clear();    // or it would keep them all
    }

    /// <summary>Bytes.</summary>
    public long Size
    {
        get
        {
            long sum = 0;
            foreach (long size in m_sizes.Values) sum += size;
            return sum;
        }
    }

    /// <summary>What takes more than it did then: the worst ten classes.</summary>
    public string GrownSince(Heap earlier)
    {
        List<(long More, string Name)> grown = [];
        foreach ((Type type, long size) in m_sizes) grown.Add((size - earlier.m_sizes.GetValueOrDefault(type), type.ToString()));
        grown.Sort();
        grown.Reverse();
        return string.Join('\n', grown.GetRange(0, Math.Min(10, grown.Count)).ConvertAll(one => $"{one.More >> 10} KB {one.Name}"));
    }

    /// <summary>Types, threads and the like belong to the whole process; the devices are the test itself, with all the drawings that it has looked at.</summary>
    private void Find(object? found)
    {
        if (found is null or IDevices or MemberInfo or Assembly or Module or Thread or System.Globalization.CultureInfo) return;
        if (m_known.Add(found)) m_open.Push(found);
    }

    private long Look(object seen)
    {
        if (seen is string text) return HEAD + text.Length * 2L;
        if (seen is not Array array) return HEAD + Follow(seen, seen.GetType());
        Type element = array.GetType().GetElementType()!;
        (FieldInfo[] links, int size) = Shape(element);
        if (!element.IsValueType)
        {
            foreach (object? one in array) Find(one);
        }
        else if (links.Length > 0)
        {
            foreach (object? one in array)
                if (one != null) Follow(one, one.GetType());
        }
        return HEAD + (long)array.Length * (element.IsValueType ? size : REFERENCE);
    }

    /// <returns>The size of its fields.</returns>
    private int Follow(object owner, Type type)
    {
        (FieldInfo[] links, int size) = Shape(type);
        foreach (FieldInfo link in links)
        {
            object? value = link.GetValue(owner);
            if (!link.FieldType.IsValueType) Find(value);
            else if (value != null) Follow(value, value.GetType());    // an empty "int?" is null, a filled one an int
        }
        return size;
    }

    /// <summary>The fields that lead on, and the size of all.</summary>
    private static (FieldInfo[] Links, int Size) Shape(Type type) => SHAPES.GetOrAdd(type, static type =>
    {
        if (type.IsPrimitive || type.IsEnum || type.IsPointer) return ([], SizeOf(type));
        List<FieldInfo> links = [];
        int size = 0;
        for (Type? part = type; part != null; part = part.BaseType)
        {
            foreach (FieldInfo field in part.GetFields(OWN))
            {
                if (field.FieldType.IsPointer || field.FieldType.IsByRefLike) continue;
                (FieldInfo[] below, int own) = field.FieldType.IsValueType ? Shape(field.FieldType) : ([], REFERENCE);
                size += own;
                if (!field.FieldType.IsValueType || below.Length > 0) links.Add(field);
            }
        }
        return ([.. links], size);
    });

    private static int SizeOf(Type type) => type.IsPointer ? REFERENCE
        : (int)typeof(Unsafe).GetMethod(nameof(Unsafe.SizeOf))!.MakeGenericMethod(type).Invoke(null, null)!;
}
