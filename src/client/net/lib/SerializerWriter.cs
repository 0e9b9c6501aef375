/*
 * Writes the fields of a message into a buffer, one call for each field, in the order in which
 * SerializerReader takes them out. Init must have given the Pack a buffer first; the Pack then
 * keeps the position from call to call. Arrays pass through Filled, which replaces a missing or
 * short one in the message itself, so writing can change the message. The length in the header is
 * set last, by SetSerializedSize, at a given place and without moving the position.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace BNLib;

public sealed class SerializerWriter : Serializer
{
    private readonly Pack _pack = new();

    public SerializerWriter()
    {
    }

    public SerializerWriter(byte[] buffer) => Init(buffer);

    public void Init(byte[] buffer) => _pack.Init(buffer);

    public int GetOffset() => _pack.Offset;

    /// <summary>Puts the length that only the finished frame knows into its header.</summary>
    public void SetSerializedSize(int headerLengthPos, int packetLength) =>
        BinaryPrimitives.WriteInt32LittleEndian(_pack.Buffer.AsSpan(headerLengthPos), packetLength);

    public void Serialize(ref bool value) => _pack.Push(value);
    public void Serialize(ref sbyte value) => _pack.Push(value);
    public void Serialize(ref byte value) => _pack.Push(value);
    public void Serialize(ref char value) => _pack.Push(value);
    public void Serialize(ref short value) => _pack.Push(value);
    public void Serialize(ref ushort value) => _pack.Push(value);
    public void Serialize(ref int value) => _pack.Push(value);
    public void Serialize(ref uint value) => _pack.Push(value);
    public void Serialize(ref long value) => _pack.Push(value);
    public void Serialize(ref ulong value) => _pack.Push(value);
    public void Serialize(ref float value) => _pack.Push(value);
    public void Serialize(ref double value) => _pack.Push(value);

    public void Serialize<T>(ref T[] array, int size) where T : unmanaged, IBinaryNumber<T> => _pack.Push(Filled(ref array, size), size);
    public void Serialize(ref bool[] array, int size) => _pack.Push(Filled(ref array, size), size);

    public void SerializeStringA(ref string text, int len) => _pack.PushStringA(text, len);
    public void Serialize(ref string text) => _pack.Push(text);

    public int SerializeVector<T>(ref T[] vec) where T : struct, ISerializer<T>
    {
        // Filled must run first: it turns a null list into an empty one, which goes out as a count
        // of 0 and lets the lines below use vec.
        _pack.Push(Filled(ref vec, 0).Length);
        foreach (ref var record in vec.AsSpan())
            record.Serialize(this);
        return vec.Length;
    }

    public void SerializeRecords<T>(ref T[] records, int count) where T : struct, ISerializer<T>
    {
        // Exactly count records go out, to agree with the field sent earlier: of five records and
        // a count of 2 the first two, of one record and a count of 3 that one and two default
        // ones. A negative count writes nothing.
        foreach (ref var record in Filled(ref records, Math.Max(count, 0)).AsSpan(0, Math.Max(count, 0)))
            record.Serialize(this);
    }

    public int SerializeVector(ref byte[] vec) => PushVector(ref vec);
    public int SerializeVector(ref long[] vec) => PushVector(ref vec);
    public int SerializeVector(ref int[] vec) => PushVector(ref vec);
    public int SerializeVector(ref short[] vec) => PushVector(ref vec);
    public int SerializeVector(ref uint[] vec) => PushVector(ref vec);

    public int SerializeVector(ref string[] vec)
    {
        // Only a missing array is replaced here; a null string inside it goes to the Pack as it
        // is.
        _pack.Push(Filled(ref vec, 0).Length);
        foreach (var text in vec)
            _pack.Push(text);
        return vec.Length;
    }

    private int PushVector<T>(ref T[] vec) where T : unmanaged, IBinaryNumber<T>
    {
        // The count goes first, because the reader makes its array from it before it takes any
        // element.
        _pack.Push(Filled(ref vec, 0).Length);
        _pack.Push(vec, vec.Length);
        return vec.Length;
    }

    /// <summary>A field that nobody filled still has its place in the frame; it goes out as zeros.</summary>
    private static T[] Filled<T>(ref T[] array, int size)
    {
        // Resize copies what is there and makes a new array for null. A longer array is left
        // whole, so callers with a fixed size must limit what they write themselves.
        if (array is null || array.Length < size)
            System.Array.Resize(ref array, size);
        return array;
    }
}
