using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;

/// <summary>
/// Reads the values of a binary table one after the other, as <see cref="Extension.WriteByType"/> wrote them. There is
/// one method for each column type, found by its result type; a new column type is a new method here.
/// </summary>
public sealed class TableReader(byte[] data, string source = "The table")
{
    private static readonly Dictionary<Type, MethodInfo> Methods = typeof(TableReader)
        .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
        .Where(method => method.Name.StartsWith("Read", StringComparison.Ordinal) && method.GetParameters().Length == 0 && !method.IsGenericMethod)
        .ToDictionary(method => method.ReturnType);

    private int position;

    public int Left => data.Length - position;

    /// <summary>The method for a column type: null when a binary table holds nothing for the type.</summary>
    public static MethodInfo? MethodFor(Type type) => Methods.GetValueOrDefault(type.IsEnum ? typeof(int) : type);

    public byte ReadByte() => Take<byte>();
    public bool ReadBoolean() => Take<byte>() == 1;
    public short ReadInt16() => Take<short>();
    public int ReadInt32() => Take<int>();
    public uint ReadUInt32() => Take<uint>();
    public long ReadInt64() => Take<long>();
    public float ReadSingle() => Take<float>();
    public Vector3 ReadVector3() => Take<Vector3>();
    public TextKey ReadTextKey() => new(Take<int>());
    public DayOfWeeksValue ReadDayOfWeeks() => new(this);
    public int[] ReadInt32Array() => ReadArray<int>(ReadCount(sizeof(int)));
    public uint[] ReadUInt32Array() => ReadArray<uint>(ReadCount(sizeof(uint)));
    public float[] ReadSingleArray() => ReadArray<float>(ReadCount(sizeof(float)));

    public string ReadByteString()
    {
        var length = Take<ushort>();
        return length == 0 ? "" : ReadText(length).Replace("<br>", Environment.NewLine);
    }

    public AudioKey ReadAudioKey()
    {
        var length = Take<ushort>();
        return length == 0 ? default : new AudioKey(ReadText(length));
    }

    public DateTime ReadDateTime()
    {
        var length = 0;
        byte part;
        var shift = 0;
        do
        {
            part = Take<byte>();
            length |= (part & 0x7F) << shift;
            shift += 7;
        }
        while (part > 0x7F && shift < 35);
        return System.Text.Encoding.UTF8.GetString(Take(length)).ToDateTime();
    }

    public Color ReadColor() => Extension.FromBytes(Take<byte>(), Take<byte>(), Take<byte>(), Take<byte>());

    public Color[] ReadColorArray()
    {
        var colors = new Color[ReadCount(4)];
        for (var i = 0; i < colors.Length; i++)
            colors[i] = ReadColor();
        return colors;
    }

    /// <summary>Raw values without a count.</summary>
    public T[] ReadArray<T>(int count) where T : unmanaged =>
        MemoryMarshal.Cast<byte, T>(Take(checked(count * Unsafe.SizeOf<T>()))).ToArray();

    /// <summary>A count of things that take at least so many bytes each: a damaged file must not ask for more than it holds.</summary>
    public int ReadCount(int size)
    {
        var count = Take<uint>();
        if (count * (long)size > Left)
            throw Short();
        return (int)count;
    }

    public string ReadText(int byteCount) => new(MemoryMarshal.Cast<byte, char>(Take(byteCount)));

    public ReadOnlySpan<byte> Take(int byteCount)
    {
        if ((uint)byteCount > (uint)Left)
            throw Short();
        var taken = new ReadOnlySpan<byte>(data, position, byteCount);
        position += byteCount;
        return taken;
    }

    private T Take<T>() where T : unmanaged
    {
        var at = position;
        if (Unsafe.SizeOf<T>() > data.Length - at)
            throw Short();
        position = at + Unsafe.SizeOf<T>();
        return Unsafe.ReadUnaligned<T>(ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(data), at));
    }

    private EndOfStreamException Short() => new($"{source} ends before its last value.");
}
