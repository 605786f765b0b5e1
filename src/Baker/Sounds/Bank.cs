using System.Linq;
using System.Text;

namespace Halvanes.Baker;

/// <summary>
/// A file with many sounds. First its form, the bytes with which the data of all begins (they tell how to read the rest, and are kept only once)
/// and the number of sounds; then for each what its entry says, with the place and the length of its other data; then all data; last the keys,
/// by which the next bake knows what it can take over.
/// </summary>
internal static class Bank
{
    private const int NUMBERS = 1 + 1 + 1 + 4 + 4 + 1 + 4 + 8 + 8;    // bytes behind each path

    /// <param name="Channels">1 or 2.</param>
    /// <param name="Vary">Semitones from its lowest to its highest.</param>
    /// <param name="Bar">Seconds of a bar. 0: it has none.</param>
    /// <param name="Warns">All else steps aside for it.</param>
    /// <param name="Samples">How long it is.</param>
    /// <param name="Data">An Ogg Vorbis file.</param>
    public sealed record Entry(
        string Path, byte Channels, bool Loops, bool IsMusic, float Vary, float Bar, bool Warns, int Samples, string Key, byte[] Data);

    public static void Write(Stream file, IReadOnlyCollection<Entry> entries)
    {
        using BinaryWriter writer = new(file, Encoding.UTF8, true);
        byte[] head = HeadOf(entries);
        writer.Write(Recording.BANK);
        writer.Write(head.Length);
        writer.Write(head);
        writer.Write(entries.Count);
        long place = 3 * sizeof(int) + head.Length + entries.Sum(entry => 1L + Encoding.UTF8.GetByteCount(entry.Path) + NUMBERS);
        foreach (Entry entry in entries)
        {
            writer.Write(entry.Path);
            writer.Write(entry.Channels);
            writer.Write(entry.Loops);
            writer.Write(entry.IsMusic);
            writer.Write(entry.Vary);
            writer.Write(entry.Bar);
            writer.Write(entry.Warns);
            writer.Write(entry.Samples);
            writer.Write(place);
            writer.Write((long)entry.Data.Length - head.Length);
            place += entry.Data.Length - head.Length;
        }
        foreach (Entry entry in entries) writer.Write(entry.Data.AsSpan(head.Length));
        foreach (Entry entry in entries) writer.Write(entry.Key);
    }

    /// <summary>By key. Nothing if there is no such file or if it can't be read.</summary>
    public static Dictionary<string, Entry> Read(string path)
    {
        Dictionary<string, Entry> found = [];
        if (!File.Exists(path)) return found;
        try
        {
            using BinaryReader reader = new(File.OpenRead(path));
            if (reader.ReadInt32() != Recording.BANK) return found;
            byte[] head = reader.ReadBytes(reader.ReadInt32());
            var entries = new (Entry Entry, int Length)[reader.ReadInt32()];
            for (int i = 0; i < entries.Length; i++) entries[i] = ReadEntry(reader);
            for (int i = 0; i < entries.Length; i++)
            {
                byte[] data = [.. head, .. reader.ReadBytes(entries[i].Length)];
                entries[i].Entry = entries[i].Entry with { Data = data };
            }
            foreach ((Entry entry, _) in entries)
            {
                string key = reader.ReadString();
                found[key] = entry with { Key = key };
            }
        }
        catch (EndOfStreamException)
        {
            found.Clear();
        }
        return found;
    }

    /// <summary>Without its key and data, which come later; the length is that of its data behind the common head.</summary>
    private static (Entry Entry, int Length) ReadEntry(BinaryReader reader)
    {
        Entry entry = new(
            Path: reader.ReadString(),
            Channels: reader.ReadByte(),
            Loops: reader.ReadBoolean(),
            IsMusic: reader.ReadBoolean(),
            Vary: reader.ReadSingle(),
            Bar: reader.ReadSingle(),
            Warns: reader.ReadBoolean(),
            Samples: reader.ReadInt32(),
            Key: "",
            Data: []);
        reader.ReadInt64();    // its place: here all data is read in its order
        return (entry, (int)reader.ReadInt64());
    }

    private static byte[] HeadOf(IReadOnlyCollection<Entry> entries)
    {
        ReadOnlySpan<byte> head = entries.Count > 0 ? entries.First().Data : [];
        foreach (Entry entry in entries) head = head[..head.CommonPrefixLength(entry.Data)];
        return head.ToArray();
    }
}
