public static partial class PacketFlow_Conflict
{
    public static void Send_CS_ConflictFieldList(bool forceSend) { }
}
