/*
 * Assigns values where a reader would take them from bytes, so that the SerializeBody of a message
 * fills the message itself. Numbers, lengths and list elements draw on one running counter, which
 * makes the result the same on each run with a new instance. Records fill themselves by calling
 * back into this serializer.
 */
using System.Numerics;

namespace Tests.Net;

/// <summary>
/// Runs the field list of a message and puts something into every field. The numbers stay small, since some of them
/// are the length of what follows.
/// </summary>
internal sealed class FillingSerializer : Serializer
{
    /// <summary>
    /// Counts the numbers handed out, not the fields: flags, texts of a given length and lists of
    /// texts do not advance it.
    /// </summary>
    private int _fields;

    /// <summary>
    /// Gives 1, 2, 3, 1 and so on: never zero, so that a count taken from it is not empty, and
    /// different for neighbours, so that swapped fields show.
    /// </summary>
    private int Next => 1 + _fields++ % 3;

    public int GetOffset() => _fields;

    public void Serialize(ref bool value) => value = true;
    public void Serialize(ref sbyte value) => value = (sbyte)Next;
    public void Serialize(ref byte value) => value = (byte)Next;
    public void Serialize(ref char value) => value = (char)Next;
    public void Serialize(ref short value) => value = (short)Next;
    public void Serialize(ref ushort value) => value = (ushort)Next;
    public void Serialize(ref int value) => value = Next;
    public void Serialize(ref uint value) => value = (uint)Next;
    public void Serialize(ref long value) => value = Next;
    public void Serialize(ref ulong value) => value = (ulong)Next;
    public void Serialize(ref float value) => value = Next;
    public void Serialize(ref double value) => value = Next;
    public void Serialize(ref string text) => text = $"text {Next}";
    /// <summary>
    /// Stays within the length given: 2 makes "te", and from 4 on it is "text".
    /// </summary>
    public void SerializeStringA(ref string text, int len) => text = "text"[..Math.Min(len, 4)];

    /// <summary>
    /// The size comes from the message, which may take it from a field filled just before; the
    /// array is replaced, whatever it held.
    /// </summary>
    public void Serialize<T>(ref T[] array, int size) where T : unmanaged, IBinaryNumber<T> => array = Numbers<T>(size);
    public void Serialize(ref bool[] array, int size) => array = [.. Enumerable.Repeat(true, size)];

    public void SerializeRecords<T>(ref T[] records, int count) where T : struct, ISerializer<T>
    {
        records = new T[count];
        // The records are structs, so they are filled by reference; a plain loop variable would be
        // a copy, and its values would be lost.
        foreach (ref var record in records.AsSpan())
            record.Serialize(this);
    }

    public int SerializeVector<T>(ref T[] vec) where T : struct, ISerializer<T>
    {
        // The count is drawn before the records draw their own numbers.
        SerializeRecords(ref vec, Next);
        return vec.Length;
    }

    public int SerializeVector(ref byte[] vec) => (vec = Numbers<byte>(Next)).Length;
    public int SerializeVector(ref long[] vec) => (vec = Numbers<long>(Next)).Length;
    public int SerializeVector(ref int[] vec) => (vec = Numbers<int>(Next)).Length;
    public int SerializeVector(ref short[] vec) => (vec = Numbers<short>(Next)).Length;
    public int SerializeVector(ref uint[] vec) => (vec = Numbers<uint>(Next)).Length;
    public int SerializeVector(ref string[] vec) => (vec = ["first", "second"]).Length;

    /// <summary>
    /// Each element advances the counter, so three numbers from a new instance are 1, 2, 3.
    /// </summary>
    private T[] Numbers<T>(int size) where T : IBinaryNumber<T> =>
        [.. Enumerable.Range(0, size).Select(_ => T.CreateChecked(Next))];
}
