namespace Server;

/// <summary>What players may call themselves and what they found.</summary>
internal static class Names
{
    /// <summary>Letters and digits that one can see and say: no single parts of Korean syllables, among which are invisible ones.</summary>
    public static bool AreReadable(string name) => name.All(static letter => char.IsLetterOrDigit(letter) && letter is not
        ((>= '\u1100' and <= '\u11FF') or (>= '\u3130' and <= '\u318F') or (>= '\uA960' and <= '\uA97F') or (>= '\uD7B0' and <= '\uD7FF') or (>= '\uFFA0' and <= '\uFFDC')));
}
