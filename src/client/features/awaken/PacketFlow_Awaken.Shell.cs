public static partial class PacketFlow_Awaken
{
    public static void CS_AwakenTransformationRequest() { }

    /// <summary>
    /// Get-only, so listeners join one lasting object and it cannot be swapped out beneath them.
    /// </summary>
    public static XAction<int> On_SC_ChracterAwaken { get; } = new();

    /// <summary>
    /// Carries no argument, so a listener has to read the new class elsewhere.
    /// </summary>
    public static XAction OnAwakenJobChange { get; } = new();

    public static void SC_CharacterAwake(SC_CharacterAwake reply) { }

    public static void SC_CharacterAwakeNotify(SC_CharacterAwakeNotify reply) { }

    public static void SC_CharacterJobChange(SC_CharacterJobChange reply) { }

    public static void SC_CharacterJobChangeNotify(SC_CharacterJobChangeNotify reply) { }

    /// <summary>
    /// Takes the whole message, as the other handlers do.
    /// </summary>
    public static void SC_AwakenTransformationEnd(SC_AwakenTransformationEnd reply) { }
}
