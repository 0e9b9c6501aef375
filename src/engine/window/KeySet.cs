/*
 * Keeps a yes or no for each key in six 64-bit words, and numbers the keys. A key's number is the
 * index of its bit, so the 384 bits must reach the highest key, Menu at 348. WindowDisplay casts
 * these numbers to and from the library's own, so they cannot be changed freely.
 */
namespace Engine;

/// <summary>A set of keys without allocation.</summary>
public sealed class KeySet
{
    private readonly ulong[] bits = new ulong[6];

    public bool this[Key key]
    {
        // The upper part of the number picks the word, the lower six bits the place in it: Enter,
        // 257, is bit 1 of word 4. A number outside 0 to 383 throws.
        get => (bits[(int)key >> 6] >> ((int)key & 63) & 1) != 0;
        set
        {
            if (value)
                bits[(int)key >> 6] |= 1UL << ((int)key & 63);
            else
                bits[(int)key >> 6] &= ~(1UL << ((int)key & 63));
        }
    }

    public bool IsEmpty => !bits.AsSpan().ContainsAnyExcept(0UL);

    public void Clear() => bits.AsSpan().Clear();

    public void CopyFrom(KeySet other) => other.bits.CopyTo(bits, 0);
}

/// <summary>Keys by their place on a US keyboard; letters and digits have the number of their character.</summary>
public enum Key : short
{
    None = 0,
    Space = 32,
    Apostrophe = 39,
    Comma = 44, Minus, Period, Slash,
    Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Semicolon = 59,
    Equal = 61,
    A = 65, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    LeftBracket = 91, Backslash, RightBracket,
    Grave = 96,
    Escape = 256, Enter, Tab, Backspace, Insert, Delete, Right, Left, Down, Up, PageUp, PageDown, Home, End,
    CapsLock = 280, ScrollLock, NumLock, PrintScreen, Pause,
    F1 = 290, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Pad0 = 320, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9,
    PadPoint, PadDivide, PadMultiply, PadMinus, PadPlus, PadEnter, PadEqual,
    LeftShift = 340, LeftControl, LeftAlt, LeftSuper, RightShift, RightControl, RightAlt, RightSuper, Menu,
}
