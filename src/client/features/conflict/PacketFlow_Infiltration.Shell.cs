public static partial class PacketFlow_Infiltration
{
    /// <summary>
    /// Sends nothing, and the two receivers below ignore their packets, so no infiltration state
    /// changes through these calls.
    /// </summary>
    public static void Send_CS_InfiltrationStartForParty(long characterNumber, long joinKey, E_MATCH_TYPE type, int mapIndex) { }

    public static void SC_InfiltrationStartForParty(SC_InfiltrationStartForParty reply) { }

    public static void SC_InfiltrationQuestProgress(SC_InfiltrationQuestProgress notice) { }
}
