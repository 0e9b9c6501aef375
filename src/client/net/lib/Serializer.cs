using System.Numerics;

namespace BNLib;

/// <summary>
/// What the fields of a message go through, in wire order: <see cref="SerializerWriter"/> writes each field,
/// <see cref="SerializerReader"/> fills it. Enumerations go through <see cref="PackHelper"/>.
/// </summary>
public interface Serializer
{
    void Serialize(ref bool value);
    void Serialize(ref sbyte value);
    void Serialize(ref byte value);
    void Serialize(ref char value);
    void Serialize(ref short value);
    void Serialize(ref ushort value);
    void Serialize(ref int value);
    void Serialize(ref uint value);
    void Serialize(ref long value);
    void Serialize(ref ulong value);
    void Serialize(ref float value);
    void Serialize(ref double value);

    /// <summary>Exactly <paramref name="size"/> elements, without a count.</summary>
    void Serialize<T>(ref T[] array, int size) where T : unmanaged, IBinaryNumber<T>;
    void Serialize(ref bool[] array, int size);

    /// <summary>A field of <paramref name="len"/> ASCII bytes, filled up with zeros.</summary>
    void SerializeStringA(ref string text, int len);
    void Serialize(ref string text);

    int GetOffset();

    /// <summary>A 32-bit count, then the records; reading always makes a new array. Returns the count.</summary>
    int SerializeVector<T>(ref T[] vec) where T : struct, ISerializer<T>;

    /// <summary>As many records as an earlier field says, without a count of their own.</summary>
    void SerializeRecords<T>(ref T[] records, int count) where T : struct, ISerializer<T>;

    int SerializeVector(ref byte[] vec);
    int SerializeVector(ref long[] vec);
    int SerializeVector(ref int[] vec);
    int SerializeVector(ref short[] vec);
    int SerializeVector(ref string[] vec);
    int SerializeVector(ref uint[] vec);
}

/// <summary>A value record that travels inside messages; its fields are sent as those of a message are.</summary>
public interface ISerializer<T> where T : struct, ISerializer<T>
{
    void Serialize(Serializer se);
}

/// <summary>On a list that travels without its count.</summary>
/// <param name="count">A fixed number, or the name of an earlier field.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CountAttribute(object count) : Attribute
{
    public object Count => count;
}
