using System.Text;
using Org.BouncyCastle.Crypto;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Generators;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Paddings;
using Org.BouncyCastle.Crypto.Parameters;

namespace Halvanes;

/// <summary>
/// The save file's cipher: Base64 of 8 random bytes and the text in DES-CBC, its key drawn from the password and these bytes.
/// In managed code, because the runtime's own needs a library that not every machine has.
/// </summary>
internal static class SaveCipher
{
    private const int BLOCK = 8;       // bytes, of the key and the random start, too
    private const int Iterations = 5;
    private static readonly UTF8Encoding STRICT = new(false, throwOnInvalidBytes: true);    // a damaged block is no text

    public static string Encrypt(string plainText, string password)
    {
        if (plainText == null) throw new ArgumentException("PlainText NULL");
        if (string.IsNullOrEmpty(password)) throw new ArgumentException("password NULL");
        byte[] start = NewStart();
        return Convert.ToBase64String([.. start, .. Run(encrypt: true, start, Encoding.UTF8.GetBytes(plainText), password)]);
    }

    public static bool TryDecrypt(string cipherText, string password, out string plainText)
    {
        plainText = "";
        if (string.IsNullOrEmpty(cipherText) || string.IsNullOrEmpty(password)) return false;
        try
        {
            byte[] all = Convert.FromBase64String(cipherText);
            if (all.Length < 2 * BLOCK) throw new InvalidCipherTextException("too short");
            byte[] plain = Run(encrypt: false, all[..BLOCK], all[BLOCK..], password);
            plainText = STRICT.GetString(plain).TrimStart('\uFEFF');
            return true;
        }
        catch (Exception problem) when (problem is FormatException or CryptoException or DecoderFallbackException)
        {
            World.Current.Report($"The progress can't be deciphered: {problem.Message}");
            return false;
        }
    }

    private static byte[] Run(bool encrypt, byte[] start, byte[] text, string password)
    {
        Pkcs5S2ParametersGenerator key = new();    // PBKDF2 with HMAC-SHA1
        key.Init(Encoding.UTF8.GetBytes(password), start, Iterations);
        PaddedBufferedBlockCipher cipher = new(new CbcBlockCipher(new DesEngine()), new Pkcs7Padding());
        cipher.Init(encrypt, new ParametersWithIV(key.GenerateDerivedMacParameters(BLOCK * 8), start));
        return cipher.DoFinal(text);
    }

    /// <summary>A new identifier is random but for its bytes 7 and 8.</summary>
    private static byte[] NewStart()
    {
        byte[] random = Guid.NewGuid().ToByteArray();
        return [.. random[..7], random[15]];
    }
}
