/*
 * Converts table values between three forms: typed objects, the text of a cell and the bytes of a
 * binary table. ToTypeValue parses text through TextReaders, and ToTypeString turns the value back
 * into text. WriteByType stores it as bytes, which ReadByType takes back through TableReader.
 * Percentages and their kin are scaled only on the text side, so bytes hold the final number.
 * Parsing and reading go by the column's type, writing mostly by the value's own, so a new type
 * needs an entry in each direction.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace Brask;

/// <summary>What a column's value looks like as bytes and as text. Bytes are read by <see cref="TableReader"/>.</summary>
public static partial class Extension
{
    /// <summary>
    /// Looked up by exact type, so enums are absent here and ToTypeValue handles them first. A
    /// float is scaled while it is parsed: "25" in a FLOAT_PERCENTAGE column becomes 25 × 0.01 =
    /// 0.25.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, CSVFieldInfoAttribute, object>> TextReaders = new()
    {
        [typeof(short)] = static (text, _) => text.ToInt16(),
        [typeof(int)] = static (text, _) => text.ToInt32(),
        [typeof(uint)] = static (text, _) => text.ToUInt32(),
        [typeof(long)] = static (text, _) => text.ToInt64(),
        [typeof(byte)] = static (text, _) => text.ToByte(),
        [typeof(bool)] = static (text, _) => text.ToBool(),
        [typeof(float)] = static (text, column) => text.ToFloat() * column.SpecialDataType.Scale(),
        [typeof(string)] = static (text, column) => column.SpecialDataType == SpecialDataTypes.STRING_MULTI_LINE
            ? text.Replace("\\n", "\n")
            : text.Replace("<br>", Environment.NewLine),
        [typeof(Vector3)] = static (text, _) => text.ToVector3(),
        [typeof(DateTime)] = static (text, _) => text.ToDateTime(),
        [typeof(Color)] = static (text, column) => text.ToColor32(column.Separator),
        [typeof(AudioKey)] = static (text, _) => text.ToAudioKey(),
        [typeof(TextKey)] = static (text, _) => text.ToTextKey(),
        [typeof(int[])] = static (text, column) => text.ToInt32Array(column.Separator),
        [typeof(uint[])] = static (text, column) => text.ToUInt32Array(column.Separator),
        [typeof(float[])] = static (text, column) => text.ToSingleArray(column.Separator),
        [typeof(Color[])] = static (text, _) => text.ToColor32Array(),
        [typeof(string[])] = static (text, column) => text.ToStringArray(column.Separator, column.SpecialDataType),
        [typeof(DayOfWeeksValue)] = static (text, column) => text.ToDayOfWeeksValue(column.SpecialDataType),
    };

    /// <summary>What a stored number is multiplied by: percentages and their kin are stored as people write them.</summary>
    public static float Scale(this SpecialDataTypes type) => type switch
    {
        SpecialDataTypes.FLOAT_PERCENTAGE => 0.01f,
        SpecialDataTypes.FLOAT_PER_TEN_THOUSAND => 0.0001f,
        SpecialDataTypes.FLOAT_PARTS_PER_MILLION => 0.000001f,
        _ => 1f,
    };

    /// <summary>The number to store for a value, so that <see cref="Scale"/> gives the value back.</summary>
    public static float Unscale(this SpecialDataTypes type, float value) => type switch
    {
        SpecialDataTypes.FLOAT_PERCENTAGE => value * 100f,
        SpecialDataTypes.FLOAT_PER_TEN_THOUSAND => value * 10_000f,
        SpecialDataTypes.FLOAT_PARTS_PER_MILLION => value * 1_000_000f,
        _ => value,
    };

    /// <summary>One value of the column type; nothing for a type that binary tables leave out, such as text arrays.</summary>
    public static object? ReadByType(this TableReader reader, Type type)
    {
        // Without a reader method nothing is invoked, so the stream does not move.
        // DoNotWrapExceptions lets a read error arrive as itself instead of inside a
        // TargetInvocationException.
        var value = TableReader.MethodFor(type)?.Invoke(reader, BindingFlags.DoNotWrapExceptions, null, null, null);
        // An enum is stored as a plain number and must be boxed as its own type again.
        // Enum.ToObject throws on null, so enum columns depend on MethodFor finding a reader.
        return type.IsEnum ? Enum.ToObject(type, value!) : value;
    }

    /// <summary>
    /// Picks the format by the value's runtime type; the column type only settles what a null
    /// becomes. A value that matches no case, such as a string[], writes no bytes.
    /// </summary>
    public static void WriteByType(this BinaryWriter writer, object? value, Type type)
    {
        switch (value)
        {
            case string text: writer.WriteByteString(text); break;
            case short number: writer.Write(number); break;
            case int number: writer.Write(number); break;
            case uint number: writer.Write(number); break;
            case long number: writer.Write(number); break;
            case byte number: writer.Write(number); break;
            case bool flag: writer.Write(flag); break;
            case float number: writer.Write(number); break;
            // Takes four bytes whatever the enum's underlying type is.
            case Enum member: writer.Write(member.ToInt32()); break;
            case Vector3 vector: writer.Write(vector); break;
            case DateTime time: writer.Write(time); break;
            case Color color: writer.Write(color); break;
            case AudioKey key: writer.Write(key); break;
            case TextKey key: writer.Write(key); break;
            case DayOfWeeksValue days: days.Write(writer); break;
            // The runtime also lets a boxed uint[] match int[]. That does no harm here, because
            // both are written as a count and the same raw four-byte elements.
            case int[] array: writer.Write(array); break;
            case uint[] array: writer.Write(array); break;
            case float[] array: writer.Write(array); break;
            case Color[] array: writer.Write(array); break;
            case null when type == typeof(string): writer.WriteByteString(null); break;
            // Four zero bytes, unlike the two of a null string, because array counts are 32-bit. A
            // type without a reader gets nothing, just as ReadByType consumes nothing for it.
            case null when TableReader.MethodFor(type) is not null: writer.Write(0); break; // an array without elements
        }
    }

    /// <summary>The bytes that <see cref="WriteByType"/> takes for the value.</summary>
    public static int ToTypeSizeWriter(this object? value, Type type)
    {
        // Measures by really writing, so the size cannot drift from the format. BinaryWriter hands
        // its bytes straight to the stream, so Length is right without a flush.
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.WriteByType(value, type);
        return (int)stream.Length;
    }

    public static object? ToTypeValue(this string text, Type type, CSVFieldInfoAttribute attribute)
    {
        if (type.IsEnum)
        {
            // IsDefined compares text with member names only, so for Languages both "Korean" and
            // "2" give Korean: the first is parsed, the second converted as a number.
            // ENUM_SAVE_TO_STRING goes straight to Enum.Parse, which throws on an unknown name.
            var isName = attribute.SpecialDataType == SpecialDataTypes.ENUM_SAVE_TO_STRING || Enum.IsDefined(type, text);
            return isName ? Enum.Parse(type, text) : Enum.ToObject(type, text.ToInt32());
        }
        return TextReaders.TryGetValue(type, out var read) ? read(text, attribute) : null;
    }

    /// <summary>
    /// The order of cases matters: float, Enum and Vector3 are IFormattable too, and would lose
    /// their special formats if that general case came earlier.
    /// </summary>
    public static string ToTypeString(this object? value, Type type, CSVFieldInfoAttribute attribute)
    {
        var special = attribute.SpecialDataType;
        switch (value)
        {
            case null: return "";
            // Either way line breaks leave the text, and the matching reader in TextReaders
            // restores them.
            case string text: return special == SpecialDataTypes.STRING_MULTI_LINE ? text.Replace("\n", "\\n") : text.ReplaceLineEndings("<br>");
            // Undoes the scale of the reader: 0.25 in a FLOAT_PERCENTAGE column is written as 25.
            case float number: return special == SpecialDataTypes.FLOAT_TWO_DECIMAL_PLACES ? Invariant($"{number:0.00}") : ToText(special.Unscale(number));
            case Enum member: return special == SpecialDataTypes.ENUM_SAVE_TO_STRING ? member.ToString() : member.ToString("D");
            // Only Y is rounded, and 0.## drops trailing zeros: 1.50 becomes 1.5.
            case Vector3 vector when special == SpecialDataTypes.VECTOR3_POSY_TWO_DECIMAL_PLACES: return Invariant($"{ToText(vector.X)},{vector.Y:0.##},{ToText(vector.Z)}");
            case Vector3 vector: return vector.ToParameterString();
            case Color color: return color.ToDisplayString();
            case AudioKey key: return key.ToParameterString();
            case TextKey key: return key.ToParameterString();
            // Without the check of the column type, an int[] would land here and its −1 would be
            // taken for 4294967295.
            case uint[] array when type == typeof(uint[]): return array.ToDisplayString(attribute.Separator); // an int[] passes for one
            case int[] array: return array.ToDisplayString(attribute.Separator);
            case float[] array: return array.ToDisplayString(attribute.Separator);
            case string[] array: return array.ToDisplayString(attribute.Separator);
            case Color[] array: return array.ToDisplayString();
            case DayOfWeeksValue days when special == SpecialDataTypes.SLASH_DIVIDED_DAY_OF_WEEKS: return days.ToSlashDividedString();
            case DayOfWeeksValue days: return days.ToString();
            case IFormattable number: return number.ToString(null, CultureInfo.InvariantCulture);
            // A bool is not IFormattable, so it needs its own way out.
            default: return value is bool ? value.ToString()! : "";
        }
    }

    /// <summary>A 16-bit count of bytes, then UTF-16. A text that does not fit is an error, not a shorter text.</summary>
    public static void WriteByteString(this BinaryWriter writer, string? text)
    {
        // A null string gives an empty span, so null and "" are stored alike, as a count of zero.
        var bytes = MemoryMarshal.AsBytes(text.AsSpan());
        // Counts bytes, two for each char: "abc" stores 6. The limit is 32,767 chars; beyond it
        // the cast throws before anything of this text is written.
        writer.Write(checked((ushort)bytes.Length));
        writer.Write(bytes);
    }

    public static void Write(this BinaryWriter writer, Vector3 vector)
    {
        writer.Write(vector.X);
        writer.Write(vector.Y);
        writer.Write(vector.Z);
    }

    /// <summary>
    /// Goes through BinaryWriter's own string format, with its length prefix and encoding, not
    /// WriteByteString. The invariant pattern stops at whole seconds, so fractions are dropped.
    /// </summary>
    public static void Write(this BinaryWriter writer, DateTime time) => writer.Write(time.ToString(CultureInfo.InvariantCulture));

    public static void Write(this BinaryWriter writer, Color color) =>
        writer.Write([Channel(color.R), Channel(color.G), Channel(color.B), Channel(color.A)]);

    public static void Write(this BinaryWriter writer, AudioKey key) => writer.WriteByteString(key.Key);

    public static void Write(this BinaryWriter writer, TextKey key) => writer.Write(key.Key);

    public static void Write(this BinaryWriter writer, int[] array) => writer.WriteCounted<int>(array);
    public static void Write(this BinaryWriter writer, uint[] array) => writer.WriteCounted<uint>(array);
    public static void Write(this BinaryWriter writer, float[] array) => writer.WriteCounted<float>(array);

    /// <summary>
    /// Colors go one by one, so that each is stored as its channels and not as its memory layout.
    /// </summary>
    public static void Write(this BinaryWriter writer, Color[] array)
    {
        writer.Write(array.Length);
        foreach (var color in array)
            writer.Write(color);
    }

    private static void WriteCounted<T>(this BinaryWriter writer, T[] array) where T : unmanaged
    {
        // The count is of elements, not bytes: two ints take 4 + 8 = 12 bytes.
        writer.Write(array.Length);
        writer.Write(MemoryMarshal.AsBytes(array.AsSpan()));
    }

    /// <summary>
    /// Going through long lets a uint-based member above int.MaxValue keep its bits: 4294967295
    /// becomes −1.
    /// </summary>
    private static int ToInt32(this Enum member) => unchecked((int)Convert.ToInt64(member, CultureInfo.InvariantCulture));
}
