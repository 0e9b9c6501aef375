using System.Reflection;
using System.Runtime.CompilerServices;

namespace BNLib;

/// <summary>
/// Enumeration fields of messages. An enumeration travels in the width it is declared with, one byte, two or four; the few
/// that are declared wider than they travel carry <see cref="TravelsAsByteAttribute"/>.
/// </summary>
public static class PackHelper
{
    public static void Serialize<T>(Serializer se, ref T value) where T : unmanaged, Enum
    {
        if (Unsafe.SizeOf<T>() == sizeof(byte))
        {
            se.Serialize(ref Unsafe.As<T, byte>(ref value));
            return;
        }

        if (Unsafe.SizeOf<T>() == sizeof(short))
        {
            se.Serialize(ref Unsafe.As<T, short>(ref value));
            return;
        }

        if (Width<T>.IsByte)
            SerializeAsByte(se, ref value);
        else
            se.Serialize(ref Unsafe.As<T, int>(ref value));
    }

    /// <summary>For an enumeration of full width that only some fields send as one byte.</summary>
    public static void SerializeAsByte<T>(Serializer se, ref T value) where T : unmanaged, Enum
    {
        ref var number = ref Unsafe.As<T, int>(ref value);
        var low = (byte)number;
        se.Serialize(ref low);
        number = low;
    }

    /// <summary>As many enumeration values as <paramref name="size"/> says, without a count; always makes a new array.</summary>
    public static void Serialize<T>(Serializer se, ref T[] array, int size) where T : unmanaged, Enum
    {
        var values = new T[size];
        array?.AsSpan(0, Math.Min(size, array.Length)).CopyTo(values);
        foreach (ref var value in values.AsSpan())
            Serialize(se, ref value);
        array = values;
    }

    /// <summary>A 32-bit count, then the records; always makes a new list.</summary>
    public static void SerializeList<T>(this Serializer se, ref List<T> list) where T : struct, ISerializer<T>
    {
        T[] records = list is null ? [] : [.. list];
        se.SerializeVector(ref records);
        list = [.. records];
    }

    /// <summary>The count of a list that has a limit. A longer list is cut.</summary>
    public static void SerializeCount(this Serializer se, ref byte count, byte limit)
    {
        count = Math.Min(count, limit);
        se.Serialize(ref count);
        if (count > limit)
            throw new InvalidDataException($"A list says it has {count} elements; {limit} are allowed.");
    }

    private static class Width<T> where T : unmanaged, Enum
    {
        public static readonly bool IsByte = Unsafe.SizeOf<T>() == sizeof(int)
            ? typeof(T).IsDefined(typeof(TravelsAsByteAttribute))
            : throw new NotSupportedException($"{typeof(T).Name} must be declared as byte or int to travel in messages.");
    }
}

/// <summary>Marks an enumeration of 32 bits of which messages carry only the low byte.</summary>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class TravelsAsByteAttribute : Attribute;
