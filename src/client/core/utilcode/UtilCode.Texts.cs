using System.Text;
using Engine;

public static partial class UtilCode
{
    private const string Ellipsis = "...";

    private static readonly Dictionary<string, Type?> m_typeCached = [];

    /// <summary>The trimmed pieces of a line, empty ones left out.</summary>
    public static List<string> SplitString(string line, char cSplit)
    {
        var result = new List<string>();
        SplitString(line, cSplit, result);
        return result;
    }

    public static void SplitString(string line, char cSplit, List<string> result)
    {
        foreach (var range in line.AsSpan().Split(cSplit))
        {
            var piece = line.AsSpan()[range].Trim();
            if (!piece.IsEmpty)
                result.Add(piece.ToString());
        }
    }

    /// <summary>Reads "{Speed:1.5}{Target:{Kind:Enemy}}": each outer group is a key and, behind its first colon, a value.</summary>
    /// <exception cref="FormatException">A brace closes nothing, or a key stands twice.</exception>
    public static Dictionary<string, string> ParseSkillTriggerParam(string value)
    {
        var parameters = new Dictionary<string, string>();
        var depth = 0;
        var begin = 0;
        for (var i = 0; i < value.Length; i++)
        {
            if (value[i] == '{' && depth++ == 0)
                begin = i + 1;
            if (value[i] != '}')
                continue;
            if (depth == 0)
                throw new FormatException($"a brace closes nothing in \"{value}\"");
            if (--depth > 0)
                continue;

            var group = value[begin..i];
            var colon = group.IndexOf(':');
            if (colon >= 0 && !parameters.TryAdd(group[..colon], group[(colon + 1)..]))
                throw new FormatException($"the key \"{group[..colon]}\" stands twice in \"{value}\"");
        }
        return parameters;
    }

    /// <summary>Shortens a name to a width in which a Hangul syllable counts double; the dots come on top.</summary>
    public static string Truncate(string text, int truncateLen)
    {
        var width = 0;
        for (var i = 0; i < text.Length; i++)
        {
            width += text[i] is >= '\uAC00' and <= '\uD7A3' ? 2 : 1;
            if (width > truncateLen)
                return text[..i] + Ellipsis;
        }
        return text;
    }

    /// <summary>The text without what stands between &lt; and &gt;.</summary>
    public static string GetStringRemoveTag(string str)
    {
        if (!str.Contains('<'))
            return str;

        var plain = new StringBuilder(str.Length);
        var done = 0;
        while (str.IndexOf('<', done) is var open && open >= 0 && str.IndexOf('>', open) is var close && close >= 0)
        {
            plain.Append(str, done, open - done);
            done = close + 1;
        }
        return plain.Append(str, done, str.Length - done).ToString();
    }

    public static string RemoveAfterNull(string textNullEnded)
    {
        var end = textNullEnded.IndexOf('\0');
        return end < 0 ? textNullEnded : textNullEnded[..end];
    }

    public static void ClearStringBuilder(StringBuilder stringBuilder) => stringBuilder.Clear();

    /// <summary>Makes an address new to every cache on the way.</summary>
    public static string GetRandomUrlParameter(bool withQuestionMark) =>
        $"{(withQuestionMark ? "?" : "")}t={DeviceClock.Now.Ticks}{System.Random.Shared.Next()}{System.Random.Shared.Next()}";

    public static int ArrayCopyAndClearRest<T>(T[]? source, T[]? destination) =>
        ArrayCopyAndClearRest(source, 0, destination, 0, source?.Length ?? 0);

    /// <summary>Copies what there is and fits, clears the destination behind it and returns how much was copied.</summary>
    public static int ArrayCopyAndClearRest<T>(T[]? source, int sourceIndex, T[]? destination, int destinationIndex, int copyLength)
    {
        if (destination is null || destinationIndex >= destination.Length)
            return 0;

        var count = source is null ? 0 : Math.Min(source.Length - sourceIndex, destination.Length - destinationIndex);
        count = Math.Min(Math.Max(count, 0), copyLength);
        if (count > 0)
            Array.Copy(source!, sourceIndex, destination, destinationIndex, count);
        Array.Clear(destination, destinationIndex + count, destination.Length - destinationIndex - count);
        return count;
    }

    /// <summary>Looks a type up by its full name in everything loaded; what is not found is not looked for again.</summary>
    public static Type? GetType(string typeName)
    {
        if (!m_typeCached.TryGetValue(typeName, out var type))
        {
            type = AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(typeName)).FirstOrDefault(found => found is not null);
            m_typeCached.Add(typeName, type);
        }
        return type;
    }

    /// <summary>The calls that led here, one a line, innermost first.</summary>
    public static string GetCallStack() => string.Join('\n', CallStack.OutsideOf(typeof(UtilCode)));
}
