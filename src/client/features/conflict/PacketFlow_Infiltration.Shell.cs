public static partial class PacketFlow_Infiltration
{
    public static void Send_CS_InfiltrationStartForParty(long characterNumber, long joinKey, E_MATCH_TYPE type, int mapIndex) { }
}
