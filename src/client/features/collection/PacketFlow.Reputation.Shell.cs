public static partial class PacketFlow
{
    /// <summary>
    /// Returns without reading the notice, so nothing is stored here.
    /// </summary>
    public static void SC_CharacterGetReputation(SC_CharacterGetReputation notice) { }
}
