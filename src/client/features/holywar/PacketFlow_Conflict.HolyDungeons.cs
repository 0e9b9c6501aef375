public static partial class PacketFlow_Conflict
{
    /// <summary>
    /// While an earlier request waits for its reply, further calls send nothing, whatever their
    /// useScreenLock. Recv_SC_HolyDungeonOpenInfo releases the lock and hands the reply to
    /// ConflictManager.
    /// </summary>
    public static void Send_CS_HolyDungeonOpenInfo(bool useScreenLock)
    {
        if (PacketLock<CS_HolyDungeonOpenInfo>.IsLock)
            return;
        PacketLock<CS_HolyDungeonOpenInfo>.Lock(useScreenLock: useScreenLock);
        NetworkManager.instance.SendToGameServer(new CS_HolyDungeonOpenInfo());
    }

    public static void Recv_SC_HolyDungeonOpenInfo(SC_HolyDungeonOpenInfo reply)
    {
        PacketLock<CS_HolyDungeonOpenInfo>.Unlock();
        ConflictManager.instance.OnHolyDungeonOpenInfo(reply);
    }
}
