public static partial class PacketFlow
{
    /// <summary>
    /// Tells the game server that an event was invoked here; the index goes out as mapEventId.
    /// </summary>
    public static void Send_CS_MapEventInvoked(int mapEventIndex) => NetworkManager.instance.SendToGameServer(new CS_MapEventInvoked { mapEventId = mapEventIndex });

    public static void Send_CS_ShowMeAllInvokedMapEvents(int mapIndex) =>
        NetworkManager.instance.SendToGameServer(new CS_ShowMeAllInvokedMapEvents { mapIndex = (uint)mapIndex });

    /// <summary>
    /// The notice carries the event's own data, which is converted and raised, whereas
    /// Recv_SC_MapEventInovked gets an id and looks the event up.
    /// </summary>
    public static void Recv_SC_MapEvent(SC_MapEvent notice) => MapEventManager.instance.Raise(MapEventData.ToClientData(notice.mapEventData));

    public static void Recv_SC_MapEventInovked(SC_MapEventInvoked notice)
    {
        // An id without an entry in the data file raises nothing.
        if (MapEventManager.instance.MapEventDataFile.Get(notice.mapEventId) is { } data)
            MapEventManager.instance.Raise(data);
    }

    public static void Recv_SC_ShowMeAllInvokedMapEvents(SC_ShowMeAllInvokedMapEvents reply)
    {
        // SUCCESSED_SUB_PACKET is passed on as isContinue true, SUCCESSED as false; other results
        // are ignored.
        if (reply.result is E_RESULT.SUCCESSED or E_RESULT.SUCCESSED_SUB_PACKET)
            MapEventManager.instance.Recv_AllInvokedMapEvents(reply.mapEvents, isContinue: reply.result == E_RESULT.SUCCESSED_SUB_PACKET);
    }
}
