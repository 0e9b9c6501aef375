using BNLib;

/// <summary>An event and when it runs; the end is not included.</summary>
public struct EventTime : ISerializer<EventTime>
{
    public uint eventNum;

    /// <summary>An <see cref="E_EVENT_TYPE"/>.</summary>
    public byte contentsType;
    public int startEchoTime;
    public int endEchoTime;
    public string title;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref eventNum);
        se.Serialize(ref contentsType);
        se.Serialize(ref startEchoTime);
        se.Serialize(ref endEchoTime);
        se.Serialize(ref title);
    }
}

/// <summary>Replaces all events that the client knows.</summary>
public sealed class SC_Event() : Packet(CSID.SC_Event)
{
    public EventTime[] eventVec = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref eventVec);
}

/// <summary>A map's bonuses in percent, from now until a time of day.</summary>
public struct EventHotTimeSum : ISerializer<EventHotTimeSum>
{
    public uint mapIndex;
    public byte endTimeHour;
    public byte endTimeMin;
    public float expBonusRate;
    public float coinBonusRate;
    public float ticketConsumeRate;
    public bool isItemBonus;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref mapIndex);
        se.Serialize(ref endTimeHour);
        se.Serialize(ref endTimeMin);
        se.Serialize(ref expBonusRate);
        se.Serialize(ref coinBonusRate);
        se.Serialize(ref ticketConsumeRate);
        se.Serialize(ref isItemBonus);
    }
}

/// <summary>Replaces the hot times of all maps.</summary>
public sealed class SC_EventHotTime() : Packet(CSID.SC_EventHotTime)
{
    public byte count;
    public EventHotTimeSum[] eventDataArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref count);
        se.SerializeRecords(ref eventDataArr, count);
    }
}
