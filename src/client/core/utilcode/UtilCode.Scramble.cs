/*
 * XORs data with a repeating key, eight bytes at a time where the key's length allows it, and byte
 * by byte for the rest.
 */
using System.Runtime.InteropServices;

public static partial class UtilCode
{
    /// <summary>Scrambles the data in place with the key, again and again; a second time restores it.</summary>
    public static void XORCrypt(byte[] data, byte[] key)
    {
        var done = 0;
        if (key.Length % sizeof(ulong) == 0)
        {
            var words = MemoryMarshal.Cast<byte, ulong>(data.AsSpan());
            XORCrypt(words, MemoryMarshal.Cast<byte, ulong>(key.AsSpan()));
            done = words.Length * sizeof(ulong);
        }
        // Counting from the start of the data keeps the key in step: with 28 bytes and a key of
        // 16, words cover 24, and byte 24 takes key byte 8.
        for (var i = done; i < data.Length; i++)
            data[i] ^= key[i % key.Length];
    }

    private static void XORCrypt(Span<ulong> data, ReadOnlySpan<ulong> key)
    {
        while (data.Length >= key.Length)
        {
            for (var i = 0; i < key.Length; i++)
                data[i] ^= key[i];
            data = data[key.Length..];
        }
        for (var i = 0; i < data.Length; i++)
            data[i] ^= key[i];
    }
}
