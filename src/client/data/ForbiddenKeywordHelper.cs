public static class ForbiddenKeywordHelper
{
    public static List<string> HasForbiddenWordInNickname(string TextForCheck) =>
        Singleton<ForbiddenKeywordDataTable>.instance.HasForbiddenWordInNickname(TextForCheck);

    public static List<string> HasForbiddenWordInChat(string TextForCheck) =>
        Singleton<ForbiddenKeywordDataTable>.instance.HasForbiddenWordInChat(TextForCheck);

    /// <summary>Puts a star in the place of each letter of a forbidden word.</summary>
    public static void ReplaceForbiddenWordInChat(ref string data)
    {
        var table = Singleton<ForbiddenKeywordDataTable>.instance;
        char[]? masked = null;
        for (var pos = 0; pos < data.Length; pos++)
        {
            var last = table.FindForbiddenWordInChat(data, pos);
            if (last < 0)
                continue;

            masked ??= data.ToCharArray();
            masked.AsSpan(pos, last - pos + 1).Fill('*');
            pos = last;
        }
        if (masked is not null)
            data = new string(masked);
    }

    /// <summary>True for a text with letters that the player's language does not allow; emoji are not allowed in any.</summary>
    public static bool HasForbiddebUnicode(string TextForCheck)
    {
        foreach (var letter in TextForCheck)
        {
            if (!IsAllowed(letter))
                return true;
        }
        return false;
    }

    /// <summary>The text without such letters, nor what joined and styled them unseen.</summary>
    public static string WithoutForbiddenUnicode(string text) =>
        HasForbiddebUnicode(text) ? string.Concat(text.Where(static letter => IsAllowed(letter) && letter is not ('\u200D' or '\uFE0F'))) : text;

    /// <summary>True for a letter that is allowed: in Korean ASCII and Hangul, elsewhere all.</summary>
    public static bool InValidBound(char unicodeCharacter) => GameApp.ActiveLanguage != Languages.Korean
        || GetCodeValue(unicodeCharacter) is <= 0x7F or >= 0x1100 and <= 0x11FF or >= 0x3130 and <= 0x318F or >= 0xAC00 and <= 0xD7AF;

    private static bool IsAllowed(char letter) => !char.IsSurrogate(letter) && InValidBound(letter);

    public static int GetCodeValue(char unicodeCharacter) => unicodeCharacter;
}
