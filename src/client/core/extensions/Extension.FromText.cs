using System.Globalization;
using System.Numerics;
using Engine;

namespace Brask;

/// <summary>Small operations on texts, values and types, one file a topic.</summary>
public static partial class Extension
{
    /// <summary>What a table writes where there is no value.</summary>
    public const string NULL_STRING = "null";
    public const int NULL_STRING_LENGTH = 4;

    // A text that does not read as the type gives its zero. Numbers stand the same way in every language's tables.

    public static short ToInt16(this string? text) => Number<short>(text);
    public static int ToInt32(this string? text) => Number<int>(text);
    public static uint ToUInt32(this string? text) => Number<uint>(text);
    public static long ToInt64(this string? text) => Number<long>(text);
    public static ulong ToUInt64(this string? text) => Number<ulong>(text);
    public static byte ToByte(this string? text) => Number<byte>(text);
    public static float ToFloat(this string? text) => Number<float>(text, NumberStyles.Float | NumberStyles.AllowThousands);
    public static bool IsDecimal(this string? text) => decimal.TryParse(text, NumberStyles.Number, CultureInfo.InvariantCulture, out _);

    public static bool ToBool(this string? text) => text == "1" || bool.TryParse(text, out var value) && value;

    /// <summary>Reads three numbers, with or without brackets; any other count is the zero vector.</summary>
    public static Vector3 ToVector3(this string text)
    {
        var parts = text.Split(['(', ')', ','], StringSplitOptions.RemoveEmptyEntries);
        return parts.Length == 3 ? new Vector3(parts[0].ToFloat(), parts[1].ToFloat(), parts[2].ToFloat()) : default;
    }

    public static Pos3D ToPos3D(this string text) => text.ToVector3() is var v ? new Pos3D(v.X, v.Y, v.Z) : default;

    public static int[] ToInt32Array(this string text, char separator) => Each(text, separator, ToInt32);
    public static uint[] ToUInt32Array(this string text, char separator) => Each(text, separator, ToUInt32);
    public static float[] ToSingleArray(this string text, char separator = ',') => Each(text, separator, ToFloat);

    public static string[] ToStringArray(this string text, char separator, SpecialDataTypes specialDataType)
    {
        var parts = text.Split(separator);
        if (specialDataType == SpecialDataTypes.STRING_MULTI_LINE)
        {
            for (var i = 0; i < parts.Length; i++)
                parts[i] = parts[i].Replace("\\n", "\n");
        }
        return parts;
    }

    /// <summary>Reads four floats; any other count is no colour at all.</summary>
    public static Color ToColor(this string text, char separator)
    {
        var parts = text.Split(separator);
        return parts.Length == 4
            ? new Color(parts[0].ToFloat(), parts[1].ToFloat(), parts[2].ToFloat(), parts[3].ToFloat())
            : Color.Clear;
    }

    /// <summary>Reads three or four bytes; any other count is white.</summary>
    public static Color ToColor32(this string text, char separator)
    {
        var parts = text.Split(separator);
        return parts.Length is 3 or 4
            ? FromBytes(parts[0].ToByte(), parts[1].ToByte(), parts[2].ToByte(), parts.Length == 4 ? parts[3].ToByte() : byte.MaxValue)
            : Color.White;
    }

    public static Color[] ToColor32Array(this string text) => Each(text, '/', static part => part.ToColor32(','));

    public static AudioKey ToAudioKey(this string text) => new(text);

    public static TextKey ToTextKey(this string text) => new(text.ToInt32());

    /// <summary>Fails for a text that is not a date.</summary>
    public static DateTime ToDateTime(this string? text) =>
        text is null ? DateTime.MinValue : DateTime.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Fails for a name that the enumeration does not have.</summary>
    public static T? ToEnum<T>(this string text) => typeof(T).IsEnum ? (T)Enum.Parse(typeof(T), text) : default;

    public static DayOfWeeksValue ToDayOfWeeksValue(this string text, SpecialDataTypes specialDataType) =>
        specialDataType == SpecialDataTypes.SLASH_DIVIDED_DAY_OF_WEEKS
            ? new DayOfWeeksValue(text.ToInt32Array('/'))
            : new DayOfWeeksValue(text);

    public static bool IsNullExpression(this string text) =>
        text.Length == NULL_STRING_LENGTH && text.Equals(NULL_STRING, StringComparison.OrdinalIgnoreCase);

    // Not extension methods: as such they would quietly take the place of the exact search on every text array.

    /// <summary>True when the text stands, in any letter case, within one of the texts.</summary>
    public static bool Contains(string[] texts, string text)
    {
        foreach (var candidate in texts)
        {
            if (candidate.Contains(text, StringComparison.OrdinalIgnoreCase))
                return true;
        }
        return false;
    }

    public static bool ContainsAll(string[] filters, string[] texts)
    {
        foreach (var filter in filters)
        {
            if (!Contains(texts, filter))
                return false;
        }
        return true;
    }

    /// <summary>True when <paramref name="text"/> stands in <paramref name="other"/> at the index.</summary>
    public static bool IsEqualsWithSubstring(this string text, string other, int startIndex, bool ignoreCase) =>
        other.Length >= startIndex + text.Length
        && other.AsSpan(startIndex, text.Length).Equals(text, ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal);

    internal static Color FromBytes(byte r, byte g, byte b, byte a) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    private static T Number<T>(string? text, NumberStyles styles = NumberStyles.Integer) where T : struct, INumberBase<T> =>
        T.TryParse(text, styles, CultureInfo.InvariantCulture, out var value) && T.IsFinite(value) ? value : default;

    private static T[] Each<T>(string text, char separator, Func<string, T> convert) =>
        System.Array.ConvertAll(text.Split(separator, StringSplitOptions.RemoveEmptyEntries), new Converter<string, T>(convert));
}
