/*
 * Converts between strings and fixed-size byte fields, cutting or zero-filling on the way in and
 * stopping at the first zero on the way out; a null array reads as empty text.
 */
using System.Text;

namespace BNLib;

/// <summary>Text in byte fields of fixed size, ended by a zero where there is room for one.</summary>
public static class BCCConvert
{
    public static byte[] StringToByteArray(string _str, int _nBufferSize) => Field(Encoding.ASCII.GetBytes(_str), _nBufferSize);

    public static byte[] StringToByteArray_Unicode(string _str, int _nBufferSize) => Field(Encoding.Unicode.GetBytes(_str), _nBufferSize);

    public static string MultiByteToString(byte[]? byBuffer)
    {
        var bytes = byBuffer.AsSpan();
        var end = bytes.IndexOf((byte)0);
        return Encoding.ASCII.GetString(end < 0 ? bytes : bytes[..end]);
    }

    public static string UnicodeToString(byte[]? byBuffer)
    {
        var bytes = byBuffer.AsSpan();
        var end = 0;
        // Steps by whole UTF-16 units, since 'A' is 41 00 and its single zero byte must not end
        // the text.
        while (end + 1 < bytes.Length && (bytes[end] | bytes[end + 1]) != 0)
            end += 2;
        return Encoding.Unicode.GetString(bytes[..end]);
    }

    private static byte[] Field(byte[] bytes, int size)
    {
        System.Array.Resize(ref bytes, size);
        return bytes;
    }
}
