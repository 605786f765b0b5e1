using System.Collections.Concurrent;
using System.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Halvanes.Baker;

/// <summary>Keeps the folder of baked content as the sources want it. What was made from the same things before is not made again, wherever that folder was copied from.</summary>
internal sealed class Bakery(string content, string target)
{
    private const string SHEETS = "Sheets";       // folders of the baker's code
    private const string COPY = "Copy";           // no recipe at all
    private const string RECORD = "baked.txt";    // in the target: each file's key

    /// <summary>A folder that several checkouts on one machine share: what one has made, the others take. Null: each bakes for itself.</summary>
    private readonly string? m_shared = Environment.GetEnvironmentVariable("HALVANES_BAKED");

    private readonly string m_painter = $"{typeof(SKCanvas).Assembly.FullName} {typeof(SKSvg).Assembly.FullName}";

    /// <returns>What could not be made, and why.</returns>
    public IReadOnlyList<string> Run()
    {
        Directory.CreateDirectory(target);
        string record = Path.Combine(target, RECORD);
        Dictionary<string, string> known = ReadRecord(record);
        string[] sources = [.. Directory.GetFiles(content, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
        Product[] products = [.. SoundBaker.BanksOf(Path.Combine(content, "sounds"), target), .. sources.SelectMany(ProductsOf)];
        Product[] due = [.. products.Where(product => known.GetValueOrDefault(product.Path) != product.Key || !File.Exists(Path.Combine(target, product.Path)))];
        Product[] done = [.. products.Except(due)];
        RemoveAllBut(products);
        if (due.Length == 0 && known.Count == products.Length) return [];

        WriteRecord(record, done);    // whatever interrupts the rest, no file passes for a newer one
        ConcurrentBag<Product> made = [];
        ConcurrentBag<string> faults = [];
        Parallel.ForEach(Partitioner.Create(due, EnumerablePartitionerOptions.NoBuffering), product =>
        {
            try
            {
                Make(product);
                made.Add(product);
            }
            catch (Exception error)
            {
                Exception cause = error.GetBaseException();
                faults.Add(cause is TextError ? cause.Message : $"{product.Source}: {cause.Message}");
            }
        });
        WriteRecord(record, done.Concat(made));
        return [.. faults.Distinct().Order(StringComparer.Ordinal)];
    }

    private IEnumerable<Product> ProductsOf(string source)
    {
        string path = Path.GetRelativePath(content, source);
        switch (Path.GetExtension(source))
        {
            case ".svg":
                return DrawingBaker.SheetsOf(source).Select(sheet => SheetOf(Path.GetDirectoryName(path)!, sheet.Name, sheet.Bake));
            case ".ttf":
                return LetterBaker.SheetsOf(source).Select(sheet => SheetOf("art", sheet.Name, sheet.Bake));
            case ".xml" or ".txt":
                return [new Product(path, source, Product.MakeKey(COPY, source), file => file.Write(File.ReadAllBytes(source)))];
            default:
                return [];    // for people
        }

        Product SheetOf(string folder, string name, Func<Sheet> bake) =>
            new(Path.Combine(folder, $"{name}.sheet"), source, Product.MakeKey(SHEETS, m_painter, name, source), file => bake().Write(file));
    }

    /// <summary>Half a file never takes the place of a whole one.</summary>
    private void Make(Product product)
    {
        string path = Path.Combine(target, product.Path), half = $"{path}.{Environment.ProcessId}";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            string? shared = m_shared == null ? null : Path.Combine(m_shared, product.Key);
            if (File.Exists(shared))
            {
                File.Copy(shared, half, true);
            }
            else
            {
                using (FileStream file = File.Create(half)) product.Write(file);
                if (shared != null) Share(half, shared);
            }
            File.Move(half, path, true);
        }
        finally
        {
            File.Delete(half);
        }
    }

    /// <summary>It is whole when others see it.</summary>
    private static void Share(string file, string shared)
    {
        string half = $"{shared}.{Environment.ProcessId}";
        File.Copy(file, half, true);
        File.Move(half, shared, true);
    }

    private void RemoveAllBut(Product[] products)
    {
        HashSet<string> wanted = [.. products.Select(product => product.Path), RECORD];
        foreach (string file in Directory.GetFiles(target, "*", SearchOption.AllDirectories))
        {
            if (!wanted.Contains(Path.GetRelativePath(target, file))) File.Delete(file);
        }
    }

    /// <returns>Each file's key, by its path.</returns>
    private static Dictionary<string, string> ReadRecord(string record) =>
        File.Exists(record) ? File.ReadLines(record).Select(line => line.Split(' ', 2)).ToDictionary(line => line[1], line => line[0]) : [];

    private static void WriteRecord(string record, IEnumerable<Product> products) =>
        File.WriteAllLines(record, products.Select(product => $"{product.Key} {product.Path}").Order(StringComparer.Ordinal));
}
