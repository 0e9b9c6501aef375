public partial class PacketFlow
{
    public static void Recv_SC_Event(SC_Event packet)
    {
        UserDataStorage.InGameEventInfo.Value.OnRecv_Event(packet);
        // The Value object stays the same and only its content changes, so listeners must be told
        // by hand, after the new events are stored.
        UserDataStorage.InGameEventInfo.NotifyValueChange(ParameterType.None);
    }

    public static void Recv_SC_EventHotTime(SC_EventHotTime packet)
    {
        UserDataStorage.EventHotTimeInfo.Value.OnRecv_EventHotTime(packet);
        UserDataStorage.EventHotTimeInfo.NotifyValueChange(ParameterType.None);
    }
}
