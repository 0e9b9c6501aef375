using Engine;
using System.Collections.Concurrent;

/// <summary>
/// Puts names into texts. A text says <c>&lt;mob=12&gt;&lt;을&gt;</c>; the player reads the monster's name, and in Korean the
/// particle that fits its last letter. The tables that hold the names say so with <see cref="AddNames"/>.
/// </summary>
public sealed partial class NounSubstitutionUtil : Singleton<NounSubstitutionUtil>
{
    /// <summary>A text may name itself through others.</summary>
    private const int DeepestText = 8;

    /// <summary>The particles after a final consonant, and in the same places those after a vowel.</summary>
    private static readonly string[] Postpositions = ["을", "이", "은", "과"];
    private static readonly string[] PostpositionsNoJongSung = ["를", "가", "는", "와"];

    /// <summary>The tags that a following particle belongs to.</summary>
    private static readonly HashSet<string> TargetNouns =
    [
        "quest", "npc", "onlyusejongsung", "title", "item", "rank", "text", "harvest", "skill", "shop-product", "map", "mob", "siege",
        "chatcharacterinfo", "invenitem", "reward",
    ];

    private const int Female = 2;

    private static readonly HashSet<string> PlayerNouns = ["user", "job", "heroname", "gender"];

    private static readonly ConcurrentDictionary<string, Func<int, string?>> Names = new()
    {
        ["text"] = TextName,

        // These tables are read only when they are first asked.
        ["harvest"] = static index => HarvestDataTable.instance.GetItemFromPool(index)?.Name,
        ["mob"] = static index => MonsterDataTable.instance.GetItemFromPool(index) is { IsNull: false } monster ? monster.Name : null,
    };

    private static int textDepth;

    private static CharacterObjectData? Player =>
        CharacterManager.instance is var characters && characters.Exists() && characters.Player.Exists() ? characters.Player.CharacterData : null;

    private readonly record struct Tag(int Start, int End, string Key, string Value);

    /// <summary>A table says that it knows the names of a tag, by their rows' ids.</summary>
    public static void AddNames(string key, Func<int, string?> nameOf) => Names[key] = nameOf;

    public static bool HasNounTag(string text) => Tags(text).Any(tag => TargetNouns.Contains(tag.Key) || PlayerNouns.Contains(tag.Key));

    public static bool HasPluralTag(string text) => Tags(text).Any(tag => tag.Key == "plural");

    /// <summary>True for a Hangul syllable with a final consonant.</summary>
    public static bool HasJongSung(char data) => data is >= '\uAC00' and <= '\uD7A3' && (data - '\uAC00') % 28 != 0;

    public static bool HasJongSungLastChar(string data) => data.Length > 0 && HasJongSung(data[^1]);

    /// <summary>The form of the particle that fits the noun, given either form; empty for anything else.</summary>
    public static string SelectPostposition(string subject, string postposition)
    {
        var pair = System.Array.IndexOf(Postpositions, postposition);
        if (pair < 0)
            pair = System.Array.IndexOf(PostpositionsNoJongSung, postposition);
        if (subject == "" || pair < 0)
            return "";
        return (HasJongSungLastChar(subject) ? Postpositions : PostpositionsNoJongSung)[pair];
    }

    public TextChatString Do(string data)
    {
        var isPluralParsing = false;
        return Do(data, ref isPluralParsing);
    }

    /// <param name="isPluralParsing">Set when the text has words for <see cref="DoPlural"/> to choose.</param>
    public TextChatString Do(string data, ref bool isPluralParsing)
    {
        var result = new TextChatString(data);
        var position = 0;
        while (FindTag(result.text, ref position, out var tag) && !tag.Value.StartsWith('{'))
        {
            isPluralParsing |= tag.Key == "plural";
            var noun = Noun(tag) ?? Link(tag, result.links);
            if (noun == "")
                continue;

            result.text = Replace(result.text, tag, noun, out position);
            if (GameApp.ActiveLanguage == Languages.Korean)
                result.text = FitPostposition(result.text, noun, position);
        }
        return result;
    }

    /// <summary>Chooses between the words of "&lt;plural=item/items&gt;" by the last number before them.</summary>
    public string DoPlural(string data)
    {
        var text = data.Trim();
        var position = 0;
        while (FindTag(text, ref position, out var tag) && !tag.Value.StartsWith('{'))
        {
            if (tag.Key != "plural")
                continue;

            var forms = tag.Value.Split('/');
            if (forms.Length != 2)
                break;

            var form = forms[LastNumber(text.AsSpan(0, tag.Start)) > 1 ? 1 : 0];
            if (form != "")
                text = Replace(text, tag, form, out position);
        }
        return text;
    }

    private static string? Noun(Tag tag) => tag.Key switch
    {
        "onlyusejongsung" => tag.Value,
        "user" => Player?.CharacterNick ?? "",
        "job" => Player?.Record?.Name ?? "",
        "heroname" => Player?.Record?.DefaultName ?? "",
        "gender" => tag.Value.Split('/') is [var male, var female] ? Player?.Record is { Gender: not Female } ? male : female : null,
        _ => Names.TryGetValue(tag.Key, out var nameOf) ? nameOf(tag.Value.ToInt32()) : null,
    };

    /// <summary>The word of a chat link; empty when the tag is none.</summary>
    private static string Link(Tag tag, List<ChatLink> links)
    {
        if (UtilCode.MakeChatLinkObject(tag.Key, tag.Value, out var noun) is not { } target || noun == "")
            return "";

        links.Add(new ChatLink { info = target, pos = tag.Start, len = noun.Length });
        return noun;
    }

    private static string? TextName(int textID)
    {
        var texts = Singleton<TextDataTable>.instance;
        if (textDepth == DeepestText || !texts.FindText(textID))
            return null;

        textDepth++;
        try
        {
            return texts.GetText(textID);
        }
        finally
        {
            textDepth--;
        }
    }

    /// <summary>Fits the next particle to the noun, unless another noun stands before it.</summary>
    private static string FitPostposition(string text, string noun, int position)
    {
        var (at, particle) = (-1, "");
        foreach (var candidate in Postpositions)
        {
            var found = text.IndexOf($"<{candidate}>", position, StringComparison.Ordinal);
            if (found >= 0 && (at < 0 || found < at))
                (at, particle) = (found, candidate);
        }
        if (at < 0)
            return text;

        while (FindTag(text, ref position, out var tag) && tag.Start < at)
        {
            if (TargetNouns.Contains(tag.Key))
                return text;
        }
        return Replace(text, new Tag(at, at + 3, "", ""), SelectPostposition(noun, particle), out _);
    }

    private static string Replace(string text, Tag tag, string word, out int position)
    {
        position = tag.Start + word.Length;
        return string.Concat(text.AsSpan(0, tag.Start), word, text.AsSpan(tag.End));
    }

    /// <summary>The next tag with a key and at most one value; the position moves behind it.</summary>
    private static bool FindTag(string text, ref int position, out Tag tag)
    {
        while (true)
        {
            tag = default;
            var start = text.IndexOf('<', position);
            var end = start < 0 ? -1 : text.IndexOf('>', start);
            if (end < 0)
                return false;

            position = end + 1;
            var parts = text[(start + 1)..end].Split('=');
            if (parts.Length > 2)
                continue;

            tag = new Tag(start, position, parts[0].Trim().ToLowerInvariant(), parts.Length == 2 ? parts[1].Trim() : "");
            return true;
        }
    }

    private static IEnumerable<Tag> Tags(string text)
    {
        var position = 0;
        while (FindTag(text, ref position, out var tag))
            yield return tag;
    }

    private static int LastNumber(ReadOnlySpan<char> text)
    {
        var end = text.LastIndexOfAnyInRange('0', '9') + 1;
        var start = end;
        while (start > 0 && char.IsAsciiDigit(text[start - 1]))
            start--;
        return int.TryParse(text[start..end], out var number) ? number : 0;
    }
}
