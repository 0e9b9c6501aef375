/// <summary>An event that the server raises and the map's own table need not have.</summary>
public sealed partial class SC_MapEvent() : Packet(CSID.SC_MapEvent)
{
    /// <summary>
    /// Within this packet the short name means the nested struct and not the table's row class. The
    /// row class's ToClientData turns the one into the other.
    /// </summary>
    public MapEventData mapEventData;

    public struct MapEventData : ISerializer<MapEventData>
    {
        /// <summary>
        /// ToClientData does not carry this over to the row.
        /// </summary>
        public int mapIndex;
        public int eventID;
        public string eventName;
        /// <summary>
        /// Cast by number to the client's ObjectType, so the values of the two enums have to agree;
        /// the same holds for the condition and the action.
        /// </summary>
        public E_MAPEVENT_OBJECT_TYPE agentType;
        public int agentID;
        public E_MAPEVENT_CONDITION_TYPE condition;
        public int conditionField;
        public int conditionDetail;
        public E_MAPEVENT_OBJECT_TYPE targetType;
        public int targetID;
        public E_MAPEVENT_ACTION_TYPE eventAction;
        public int actionField;
        public bool repeat;

        /// <summary>
        /// The order of these calls is the order on the wire. Moving, adding or dropping one shifts
        /// all values after it, unless the other side changes alike.
        /// </summary>
        public void Serialize(Serializer se)
        {
            se.Serialize(ref mapIndex);
            se.Serialize(ref eventID);
            se.Serialize(ref eventName);
            PackHelper.Serialize(se, ref agentType);
            se.Serialize(ref agentID);
            PackHelper.Serialize(se, ref condition);
            se.Serialize(ref conditionField);
            se.Serialize(ref conditionDetail);
            PackHelper.Serialize(se, ref targetType);
            se.Serialize(ref targetID);
            PackHelper.Serialize(se, ref eventAction);
            se.Serialize(ref actionField);
            se.Serialize(ref repeat);
        }
    }
}

public sealed partial class CS_MapEventInvoked() : Packet(CSID.CS_MapEventInvoked)
{
    public int mapEventId;
}

public sealed partial class SC_MapEventInvoked() : Packet(CSID.SC_MapEventInvoked)
{
    public int mapEventId;
}

public sealed partial class CS_ShowMeAllInvokedMapEvents() : Packet(CSID.CS_ShowMeAllInvokedMapEvents)
{
    public uint mapIndex;
}

public sealed partial class SC_ShowMeAllInvokedMapEvents() : Packet(CSID.SC_ShowMeAllInvokedMapEvents)
{
    public E_RESULT result;
    /// <summary>
    /// Starts empty rather than null, so numOfMapEvents gives 0 on a new packet.
    /// </summary>
    public int[] mapEvents = [];

    public int numOfMapEvents => mapEvents.Length;
}
