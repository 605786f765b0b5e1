using System.Security.Cryptography;
using System.Text;

namespace Halvanes.Baker;

/// <summary>A file that the game loads.</summary>
/// <param name="Path">In the folder of baked content.</param>
/// <param name="Source">What it is made of, for whoever has to mend it.</param>
/// <param name="Key">Stands for all that goes into it: with the same key it comes out the same.</param>
internal sealed record Product(string Path, string Source, string Key, Action<Stream> Write)
{
    /// <param name="recipe">A folder of the baker's code: when that changes, what it has made is old.</param>
    public static string MakeKey(string recipe, params ReadOnlySpan<string> sources)
    {
        using IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string name in typeof(Product).Assembly.GetManifestResourceNames())
        {
            if (!name.StartsWith(recipe, StringComparison.Ordinal)) continue;
            using Stream code = typeof(Product).Assembly.GetManifestResourceStream(name)!;
            byte[] bytes = new byte[code.Length];
            code.ReadExactly(bytes);
            hash.AppendData(bytes);
        }
        foreach (string source in sources) hash.AppendData(File.Exists(source) ? File.ReadAllBytes(source) : Encoding.UTF8.GetBytes(source));
        return Convert.ToHexString(hash.GetHashAndReset().AsSpan(0, 12));
    }
}
