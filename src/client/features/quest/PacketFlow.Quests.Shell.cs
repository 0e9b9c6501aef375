public static partial class PacketFlow
{
    public static void Send_CS_QuestAccept(int questIndex) { }
}
