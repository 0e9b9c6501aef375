public static partial class PacketFlow_Guild
{
    public static void Send_CS_GuildMemberGreeting(long characterNumber, Action<Packet> callback) { }

    public static void Send_CS_GuildChangeName(string guildName, int itemSerial) { }

    public static void Recv_SC_GuildChangeName(SC_GuildChangeName reply) { }

    public static void SC_ItemShopGuildReward(SC_ItemShopGuildReward reply) { }

    public static float NextGuildMemberListRequestableTime => 0;

    public static bool Send_CS_GuildMemberInfoList() => false;
}
