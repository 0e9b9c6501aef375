using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace BNLib;

/// <summary>
/// A cursor over a byte array that writes and reads plain values, little-endian like every machine the game runs on.
/// It never grows the array and never complains of its length: a value without room is left out, a value beyond the
/// end reads as zero.
/// </summary>
public sealed class Pack
{
    /// <summary>The byte count in front of a text has 16 bits.</summary>
    private const int LongestText = ushort.MaxValue / sizeof(char);

    /// <summary>In bytes. No list of a fixed length is longer, and a count may lie.</summary>
    private const int LongestMissingArray = 1024;

    private byte[] _buffer = [];

    public Pack()
    {
    }

    public Pack(byte[] buffer) => Init(buffer);

    /// <summary>Makes a nested message of exactly <paramref name="packetSize"/> bytes, its header included.</summary>
    public Pack(ushort packetID, int packetSize)
    {
        Init(new byte[packetSize]);
        Push(packetSize);
        Push(packetID);
    }

    /// <summary>Makes a nested message with a body of <paramref name="packetSize"/> bytes; its size field leaves out the header.</summary>
    public Pack(ushort packetID, int packetSize, bool bIsClient)
    {
        _ = bIsClient;
        Init(new byte[packetSize + Packet.GetHeaderSize()]);
        Push(packetSize);
        Push(packetID);
    }

    /// <summary>The bytes written or read; setting it makes all of them readable.</summary>
    public byte[] Buffer
    {
        get => _buffer;
        set
        {
            _buffer = value ?? [];
            End = _buffer.Length;
        }
    }

    /// <summary>Index of the next byte.</summary>
    public int Offset { get; set; }

    /// <summary>Index behind the last byte that belongs to the message; the buffer may go on with older bytes.</summary>
    internal int End { get; private set; }

    internal int Left => End - Offset;

    public void Init(byte[] buffer)
    {
        Buffer = buffer;
        Offset = 0;
    }

    internal void Init(byte[] buffer, int length)
    {
        Init(buffer);
        End = length;
    }

    public void Push(bool value) => Push(value ? (byte)1 : (byte)0);

    public void Push<T>(T value) where T : unmanaged, IBinaryNumber<T>
    {
        if (!HasRoom(Unsafe.SizeOf<T>()))
            return;
        MemoryMarshal.Write(_buffer.AsSpan(Offset), in value);
        Offset += Unsafe.SizeOf<T>();
    }

    public void Push(bool[]? array, int len) => PushBytes(MemoryMarshal.AsBytes(First(array, len)));

    /// <summary>Writes the first <paramref name="len"/> elements without a count.</summary>
    public void Push<T>(T[]? array, int len) where T : unmanaged, IBinaryNumber<T> =>
        PushBytes(MemoryMarshal.AsBytes(First(array, len)));

    /// <summary>Writes a 16-bit byte count and the text as UTF-16; a text too long for the count is cut at a whole character.</summary>
    public void Push(string? text)
    {
        var chars = text.AsSpan();
        if (chars.Length > LongestText)
            chars = chars[..(char.IsHighSurrogate(chars[LongestText - 1]) ? LongestText - 1 : LongestText)];

        var size = chars.Length * sizeof(char);
        Push((ushort)size);
        if (HasRoom(size))
            Offset += Encoding.Unicode.GetBytes(chars, _buffer.AsSpan(Offset));
    }

    /// <summary>Writes a field of <paramref name="maxLen"/> bytes: the text as ASCII, then zeros.</summary>
    public void PushStringA(string? str, int maxLen)
    {
        if (!HasRoom(maxLen))
            return;
        var field = _buffer.AsSpan(Offset, maxLen);
        var chars = str.AsSpan();
        field[Encoding.ASCII.GetBytes(chars[..Math.Min(chars.Length, maxLen)], field)..].Clear();
        Offset += maxLen;
    }

    public void Pop(ref bool value)
    {
        byte number = 0;
        Pop(ref number);
        value = number != 0;
    }

    public void Pop<T>(ref T value) where T : unmanaged, IBinaryNumber<T>
    {
        value = HasRoom(Unsafe.SizeOf<T>()) ? MemoryMarshal.Read<T>(_buffer.AsSpan(Offset)) : default;
        Offset += Unsafe.SizeOf<T>();
    }

    public void Pop(ref bool[] array, int len)
    {
        byte[] numbers = [];
        Pop(ref numbers, len);
        array = System.Array.ConvertAll(numbers, number => number != 0);
    }

    /// <summary>Reads <paramref name="len"/> elements into a new array; a short one stays zero when they are not all there.</summary>
    public void Pop<T>(ref T[] array, int len) where T : unmanaged, IBinaryNumber<T>
    {
        if (len < 0 || (long)len * Unsafe.SizeOf<T>() > Math.Max(Left, LongestMissingArray))
            throw new InvalidDataException($"An array should have {len} elements; {Left} bytes are left.");

        array = len == 0 ? [] : new T[len];
        var bytes = MemoryMarshal.AsBytes(array.AsSpan());
        if (HasRoom(bytes.Length))
            _buffer.AsSpan(Offset, bytes.Length).CopyTo(bytes);
        Offset += bytes.Length;
    }

    public void Pop(ref string text)
    {
        ushort size = 0;
        Pop(ref size);
        text = "";
        if (!HasRoom(size))
            return;
        text = Encoding.Unicode.GetString(_buffer, Offset, size).TrimEnd('\0');
        Offset += size;
    }

    public void PopStringA(ref string str, int maxLen)
    {
        str = "";
        if (!HasRoom(maxLen))
            return;
        str = Encoding.ASCII.GetString(_buffer, Offset, maxLen).TrimEnd('\0');
        Offset += maxLen;
    }

    private bool HasRoom(int size) => size <= Left;

    private static ReadOnlySpan<T> First<T>(T[]? array, int len) => array is null || array.Length < len ? default : array.AsSpan(0, len);

    private void PushBytes(ReadOnlySpan<byte> bytes)
    {
        if (!HasRoom(bytes.Length))
            return;
        bytes.CopyTo(_buffer.AsSpan(Offset));
        Offset += bytes.Length;
    }
}
