// The way into a holy war, which the party play leads.
public static partial class PacketFlow_Conflict
{
    /// <summary>
    /// Sends nothing when LockAndNewPacket gives no packet. The lock it takes is released in
    /// Recv_SC_HolyWarJoin, and JoinKey must be set in PartyMatchingManager beforehand.
    /// </summary>
    public static void Send_CS_HolyWarJoin()
    {
        if (PacketFlow.LockAndNewPacket<CS_HolyWarJoin>() is not { } request)
            return;
        request.joinKey = PartyMatchingManager.instance.JoinKey;
        NetworkManager.instance.SendToGameServer(request);
        ClientLoading.ReadyFadeOut = true;
    }

    public static void Recv_SC_HolyWarMatchingStart(SC_HolyWarMatchingStart notice) => PartyPlayManager.instance.SC_HolyWarMatchingStart(notice);

    public static void Recv_SC_HolyWarMatchingResult(SC_HolyWarMatchingResult notice) => PartyPlayManager.instance.SC_HolyWarMatchingResult(notice);

    public static void Recv_SC_HolyWarInvite(SC_HolyWarInvite invitation) => PartyPlayManager.instance.SC_HolyWarInvite(invitation);

    public static void Recv_SC_HolyWarJoin(SC_HolyWarJoin reply)
    {
        PacketLock<CS_HolyWarJoin>.Unlock();
        // Only a success starts the loading, as only then is there a map to go to. The party play
        // gets the reply either way, after the lock is released, and so learns of a refusal too.
        if (reply.result == E_RESULT.SUCCESSED)
            ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
        PartyPlayManager.instance.SC_HolyWarJoin(reply);
    }
}
