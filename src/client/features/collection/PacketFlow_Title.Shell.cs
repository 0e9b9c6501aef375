public static partial class PacketFlow_Title
{
    /// <summary>
    /// The character's number comes first, then the title's index.
    /// </summary>
    public static XAction<long, int> OnTitleChanged { get; } = new();

    /// <summary>
    /// Listeners should be removed again at logout, as TitleIndicatorInformation does, or they
    /// would pile up with each login.
    /// </summary>
    public static XAction<int> OnTitleAcquire { get; } = new();

    public static void SC_CharacterTitleList(SC_CharTitleList notice) { }

    public static void SC_CharacterTitleAcquire(SC_CharTitleAcquire notice) { }

    public static void SC_CharacterTitleChange(SC_CharTitleChange notice) { }
}
