using System.Linq;
using System.Security.Cryptography;

namespace Halvanes.Service;

/// <summary>Made at the first start, readable by this user alone.</summary>
internal sealed class Secrets(string folder)
{
    /// <summary>Signs the tokens.</summary>
    public byte[] TokenKey { get; } = Convert.FromHexString(Load(Path.Combine(folder, "token.key"), 32));

    /// <summary>16 digits that the game knows as well. Its text, not its value, is the key.</summary>
    public string CouponKey { get; } = Load(Path.Combine(folder, "coupon.key"), 8);

    private static string Load(string file, int bytes)
    {
        if (File.Exists(file) && File.ReadAllText(file).Trim() is var known && known.Length == bytes * 2 && known.All(char.IsAsciiHexDigit)) return known;
        File.Delete(file);    // a full disk has left it empty
        string made = RandomNumberGenerator.GetHexString(bytes * 2);
        FileStreamOptions options = new() { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using StreamWriter writer = new(file, options);
        writer.Write(made);
        return made;
    }
}
