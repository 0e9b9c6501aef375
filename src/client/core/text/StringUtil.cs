using System.Globalization;
using System.Text;

/// <summary>
/// Short texts for screens, keys and logs, built in one builder that is kept for each thread. Any operation here
/// empties a text that is being built through <see cref="AppendToBuffer"/> or a <see cref="StrigBuilderScope"/>.
/// </summary>
public static partial class StringUtil
{
    [ThreadStatic] private static StringBuilder? threadBuilder;

    private static StringBuilder m_StringBuilder => threadBuilder ??= new StringBuilder(4096);

    public static string StringAppend(string? a, string? b) => string.Concat(a, b);

    public static string StringAppend(string? a, string? b, string? c) => string.Concat(a, b, c);

    public static string StringAppend(string? a, string? b, string? c, string? d) => string.Concat(a, b, c, d);

    public static string StringAppend(string? a, string? b, string? c, string? d, string? e) =>
        Emptied().Append(a).Append(b).Append(c).Append(d).Append(e).ToString();

    public static string StringAppend(object? o1, object? o2) => Emptied().Append(o1).Append(o2).ToString();

    public static string StringAppend(object? o1, object? o2, object? o3) =>
        Emptied().Append(o1).Append(o2).Append(o3).ToString();

    public static string StringAppend(object? o1, object? o2, object? o3, object? o4) =>
        Emptied().Append(o1).Append(o2).Append(o3).Append(o4).ToString();

    public static string StringAppend(object? o1, object? o2, object? o3, object? o4, object? o5) =>
        Emptied().Append(o1).Append(o2).Append(o3).Append(o4).Append(o5).ToString();

    public static string StringAppend(object?[] list)
    {
        Emptied();
        foreach (var item in list)
            m_StringBuilder.Append(item);
        return m_StringBuilder.ToString();
    }

    public static string StringAppendFormat(string stringformat, params object?[] args) =>
        Emptied().AppendFormat(CultureInfo.CurrentCulture, stringformat, args).ToString();

    public static string StringJoin(IEnumerable<string?> enumerable, string separator) =>
        Emptied().AppendJoin(separator, enumerable).ToString();

    public static string StringJoinExcludeEmptiness(string separator, params string?[] strings)
    {
        Emptied();
        foreach (var item in strings)
        {
            if (string.IsNullOrEmpty(item))
                continue;
            if (m_StringBuilder.Length > 0)
                m_StringBuilder.Append(separator);
            m_StringBuilder.Append(item);
        }
        return m_StringBuilder.ToString();
    }

    public static string StringRepeat(char character, int length) =>
        Emptied().Append(character, Math.Max(length, 0)).ToString();

    /// <summary>Blanks that keep room for something as wide as <paramref name="length"/> letters in a text.</summary>
    public static string EmptyStringForTextGenerator(int length) => StringRepeat(' ', (int)(length * 1.2f));

    public static void ClearBuffer() => m_StringBuilder.Clear();

    public static void AppendToBuffer(string? param, bool clearBuffer)
    {
        if (clearBuffer)
            ClearBuffer();
        m_StringBuilder.Append(param);
    }

    public static string BufferToString(bool clearBuffer)
    {
        var text = m_StringBuilder.ToString();
        if (clearBuffer)
            ClearBuffer();
        return text;
    }

    /// <summary>Fills the placeholders of a text from the table with the parts of "a/b/c".</summary>
    public static string StringFormat(string? text, string? paramStrings)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        if (string.IsNullOrEmpty(paramStrings) || paramStrings[0] == '/')
            return text;
        return string.Format(CultureInfo.CurrentCulture, text, paramStrings.Split('/'));
    }

    /// <summary>True for any letter without upper and lower case: Hangul, kana, ideographs.</summary>
    public static bool IsContainKoreanOrJapanese(string s)
    {
        foreach (var unit in s)
        {
            if (char.GetUnicodeCategory(unit) == UnicodeCategory.OtherLetter)
                return true;
        }
        return false;
    }

    private static StringBuilder Emptied() => m_StringBuilder.Clear();

    /// <summary>Lends the shared builder for the length of a block. Scopes are not nested.</summary>
    public readonly struct StrigBuilderScope : IDisposable
    {
        private readonly StringBuilder m_TempStringBuilder;

        public StrigBuilderScope(out StringBuilder builder) => builder = m_TempStringBuilder = Emptied();

        public void Dispose() => m_TempStringBuilder.Clear();
    }
}
