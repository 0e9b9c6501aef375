public static partial class PacketFlow
{
    public static event Action<SC_FieldChannelList>? OnSCFieldChannelList;

    public static void Send_CS_FieldChannelList(int mapIndex, int reqPageIndex)
    {
        // The flag changes only when the request goes out, so one that is held back leaves it as
        // it was.
        if (LockAndSend(new CS_FieldChannelList { mapIndex = (uint)mapIndex, reqPageNo = (uint)reqPageIndex }, useScreenLock: false))
            m_RequestMyChannel = reqPageIndex == 0;
    }

    public static void Recv_SC_FieldChannelList(SC_FieldChannelList reply)
    {
        // Comes first, and for failures too, so that a handler can ask for the next page at once.
        PacketLock<CS_FieldChannelList>.Unlock();
        m_RequestMyChannel = false;
        if (reply.result == E_RESULT.SUCCESSED)
            OnSCFieldChannelList?.Invoke(reply);
    }
}
