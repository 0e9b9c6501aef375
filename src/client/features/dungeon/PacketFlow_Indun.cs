/// <summary>Requests and replies of the dungeons.</summary>
public static partial class PacketFlow_Indun
{
    public static void Send_CS_IndunJoin(uint mapIndex) { }

    public static void CS_IndunInfo(int mapIndex) { }
}
