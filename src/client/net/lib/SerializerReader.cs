/*
 * Fills the fields of a message from a received buffer, one call for each field, in the order in
 * which the writer put them there. The Pack holds the buffer and the position, so Init must have
 * given it a buffer first, and each call goes on where the last one ended. Plain values come
 * straight from the Pack; a counted list or a list of records gets a new array, once CheckCount
 * has found that the bytes left could hold it. A refused count ends the read with an
 * InvalidDataException.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace BNLib;

public sealed class SerializerReader : Serializer
{
    /// <summary>Records of a list for which there is room at once.</summary>
    private const int FirstRecords = 64;

    private readonly Pack _pack = new();

    public SerializerReader()
    {
    }

    public SerializerReader(byte[] buffer) => Init(buffer);

    public void Init(byte[] buffer) => _pack.Init(buffer);

    /// <summary>Reads the first <paramref name="length"/> bytes only; what follows them in the buffer is not ours.</summary>
    public void Init(byte[] buffer, int length) => _pack.Init(buffer, length);

    public int GetOffset() => _pack.Offset;

    public void Serialize(ref bool value) => _pack.Pop(ref value);
    public void Serialize(ref sbyte value) => _pack.Pop(ref value);
    public void Serialize(ref byte value) => _pack.Pop(ref value);
    public void Serialize(ref char value) => _pack.Pop(ref value);
    public void Serialize(ref short value) => _pack.Pop(ref value);
    public void Serialize(ref ushort value) => _pack.Pop(ref value);
    public void Serialize(ref int value) => _pack.Pop(ref value);
    public void Serialize(ref uint value) => _pack.Pop(ref value);
    public void Serialize(ref long value) => _pack.Pop(ref value);
    public void Serialize(ref ulong value) => _pack.Pop(ref value);
    public void Serialize(ref float value) => _pack.Pop(ref value);
    public void Serialize(ref double value) => _pack.Pop(ref value);

    public void Serialize<T>(ref T[] array, int size) where T : unmanaged, IBinaryNumber<T> => _pack.Pop(ref array, size);
    public void Serialize(ref bool[] array, int size) => _pack.Pop(ref array, size);

    public void SerializeStringA(ref string text, int len) => _pack.PopStringA(ref text, len);
    public void Serialize(ref string text) => _pack.Pop(ref text);

    public int SerializeVector<T>(ref T[] vec) where T : struct, ISerializer<T>
    {
        var count = 0;
        _pack.Pop(ref count);
        // The field is assigned only after the last record, so it keeps its old array when a
        // record throws.
        vec = ReadRecords<T>(count);
        return count;
    }

    /// <summary>
    /// A negative number from the earlier field gives an empty list here, whereas SerializeVector
    /// refuses a negative count.
    /// </summary>
    public void SerializeRecords<T>(ref T[] records, int count) where T : struct, ISerializer<T> => records = ReadRecords<T>(Math.Max(count, 0));

    public int SerializeVector(ref byte[] vec) => PopVector(ref vec);
    public int SerializeVector(ref long[] vec) => PopVector(ref vec);
    public int SerializeVector(ref int[] vec) => PopVector(ref vec);
    public int SerializeVector(ref short[] vec) => PopVector(ref vec);
    public int SerializeVector(ref uint[] vec) => PopVector(ref vec);

    public int SerializeVector(ref string[] vec)
    {
        vec = NewVector<string>(leastSize: sizeof(ushort));
        foreach (ref var text in vec.AsSpan())
            _pack.Pop(ref text);
        return vec.Length;
    }

    private int PopVector<T>(ref T[] vec) where T : unmanaged, IBinaryNumber<T>
    {
        // The check comes before the array is made: with 10 bytes left, two ints pass (8 bytes)
        // and three are refused (12).
        vec = NewVector<T>(Unsafe.SizeOf<T>());
        _pack.Pop(ref vec, vec.Length);
        return vec.Length;
    }

    private T[] NewVector<T>(int leastSize)
    {
        var count = 0;
        _pack.Pop(ref count);
        CheckCount(count, leastSize);
        return count == 0 ? [] : new T[count];
    }

    /// <summary>A record is larger here than in the message, so room for most is made only when they come.</summary>
    private T[] ReadRecords<T>(int count) where T : struct, ISerializer<T>
    {
        CheckCount(count, leastSize: 1);
        // For a count of 200 the room grows from 64 to 128 to 200; the cap at count makes the
        // final length exact.
        T[] records = count == 0 ? [] : new T[Math.Min(count, FirstRecords)];
        for (var i = 0; i < count; i++)
        {
            // Checked again for each record, since records may use up more than one byte: 100
            // four-byte records in 100 bytes pass at first, but fail at the second, with 99 to
            // come and 96 bytes left.
            CheckCount(count - i, leastSize: 1);
            if (i == records.Length)
                System.Array.Resize(ref records, Math.Min(count, 2 * i));
            // Called on the array element itself; a copy of the struct would take the values and
            // be lost.
            records[i].Serialize(this);
        }
        return records;
    }

    /// <summary>Refuses a list that the bytes left cannot hold.</summary>
    private void CheckCount(int count, int leastSize)
    {
        // The product needs 64 bits: 536870912 elements of 8 bytes would wrap to 0 as an int and
        // pass.
        if (count < 0 || (long)count * leastSize > Math.Max(_pack.Left, 0))
            throw new InvalidDataException($"A list should have {count} more elements; {_pack.Left} bytes are left.");
    }
}
