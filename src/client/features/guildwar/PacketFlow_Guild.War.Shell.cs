public static partial class PacketFlow_Guild
{
    /// <summary>
    /// Sends no request and takes no lock, since the body is empty.
    /// </summary>
    public static void Send_CS_GuildWarReq() { }

    public static void Send_CS_GuildWarPersonalRecord() { }
}
