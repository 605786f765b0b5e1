using System.Security.Cryptography;
using System.Text;

namespace Halvanes;

/// <summary>The coupon service's cipher: each block by itself, zeros at the end. It guards little; the address must be encrypted as well.</summary>
public static class AES_ECB
{
    private const int BLOCK = 16;    // bytes

    public static string Encrypt(string bytes, string encryptKey) => Convert.ToBase64String(EncryptBytes(Encoding.UTF8.GetBytes(bytes), Encoding.UTF8.GetBytes(encryptKey)));

    /// <returns>With the zeros that were added.</returns>
    public static string Decrypt(string bytes, string encryptKey) => Encoding.UTF8.GetString(DecryptBytes(Convert.FromBase64String(bytes), Encoding.UTF8.GetBytes(encryptKey)));

    public static byte[] EncryptBytes(byte[] bytes, byte[] encryptKey)
    {
        using Aes aes = Aes.Create();
        aes.Key = encryptKey;
        byte[] whole = new byte[(bytes.Length + BLOCK - 1) / BLOCK * BLOCK];
        bytes.CopyTo(whole, 0);
        return aes.EncryptEcb(whole, PaddingMode.None);
    }

    public static byte[] DecryptBytes(byte[] bytes, byte[] encryptKey)
    {
        using Aes aes = Aes.Create();
        aes.Key = encryptKey;
        return aes.DecryptEcb(bytes, PaddingMode.None);
    }
}
