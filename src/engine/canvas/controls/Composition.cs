using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Tells the keys of a text field from those that the system's input method has taken for the word that it composes: most
/// windows report both, and the word may come after the Enter that ended it. How much is being composed nobody says. It is
/// guessed from the letters that gave no text; a wrong guess costs a press that does nothing. There is one for all fields:
/// the system's goes on when another is clicked.
/// </summary>
internal sealed class Composition
{
    /// <summary>Seconds from an Enter to the word that it has ended.</summary>
    private const float LongestWait = 0.25f;

    /// <summary>As many are typed for one letter of Japanese at most; a press of Backspace deletes it whole.</summary>
    private const int MostPressesForALetter = 3;

    private readonly List<char> typed = [];

    /// <summary>Pressed for the word so far.</summary>
    private int letters;

    /// <summary>Taken back since the word began.</summary>
    private int deleted;
    private bool endsWithLetter;
    private float? enterWaitsUntil;

    public bool IsUnderWay => letters > 0;

    /// <summary>Whether nothing may be left of the word.</summary>
    private bool MayBeOver => letters + deleted <= MostPressesForALetter * deleted;

    public void Forget() => (letters, deleted, endsWithLetter, enterWaitsUntil) = (0, 0, false, null);

    /// <summary>Nobody has looked for a while.</summary>
    public void Doubt() => (deleted, endsWithLetter, enterWaitsUntil) = (letters, false, null);

    /// <summary>What was typed in this frame for the field.</summary>
    public ReadOnlySpan<char> Take(RawInput input)
    {
        typed.Clear();
        var pressed = 0;
        for (var key = Key.Apostrophe; key < Key.Grave; key++)
            pressed += input.KeysPressed[key] ? 1 : 0;
        endsWithLetter = pressed > 0 || (endsWithLetter && input.KeysPressed.IsEmpty);

        var wasComposing = letters > 0;
        var last = input.Typed.FindLast(static letter => !char.IsControl(letter));
        if (last != 0)
            // The letter that ended one word begins the next. One that stands alone was no word.
            (letters, deleted) = (endsWithLetter && (wasComposing || pressed > 1) && IsComposed(last) ? 1 : 0, 0);
        else if (!input.IsCommandHeld && !input.IsAltHeld)
            letters += pressed;

        // In Korean, Enter ends the last syllable and is pressed for the field as well.
        var isTaken = IsComposed(last) && !IsKorean(last);
        foreach (var letter in input.Typed)
        {
            if (letter == RawInput.Enter && last == 0 && letters > 0)
                enterWaitsUntil = Clock.UnscaledTime + LongestWait;
            else if (letter == RawInput.Enter ? !(wasComposing && isTaken) : letter is not (RawInput.Backspace or RawInput.Delete) || !TakesDeletion())
                typed.Add(letter);
        }

        if (last != 0 && enterWaitsUntil is not null || Clock.UnscaledTime >= enterWaitsUntil)
        {
            if (!isTaken)
                typed.Add(RawInput.Enter);
            Forget();
        }
        return CollectionsMarshal.AsSpan(typed);
    }

    /// <summary>Whether a key that deletes is meant for the word.</summary>
    public bool TakesDeletion()
    {
        if (letters == 0)
            return false;

        (letters, deleted) = letters > 1 ? (letters - 1, deleted + 1) : (0, 0);
        return true;
    }

    /// <summary>Whether a key that moves is meant for the word, or for the choice of one.</summary>
    public bool TakesMove()
    {
        if (letters == 0)
            return false;

        if (MayBeOver)
            letters--;
        return true;
    }

    /// <summary>Whether Escape is meant for the word: it first takes back what was chosen for it, and the next one gives it up.</summary>
    public bool TakesEscape()
    {
        if (letters == 0)
            return false;

        (letters, deleted, enterWaitsUntil) = (letters == 1 && MayBeOver ? 0 : 1, 1, null);
        return true;
    }

    private static bool IsComposed(char letter) => letter >= '\u1100';

    private static bool IsKorean(char letter) => letter is (>= '\u1100' and <= '\u11FF') or (>= '\u3130' and <= '\u318F') or (>= '\uAC00' and <= '\uD7A3');
}
