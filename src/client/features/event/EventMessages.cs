using BNLib;

/// <summary>An event and when it runs; the end is not included.</summary>
public partial struct EventTime : ISerializer<EventTime>
{
    public uint eventNum;

    /// <summary>An <see cref="E_EVENT_TYPE"/>.</summary>
    public byte contentsType;
    public int startEchoTime;
    public int endEchoTime;
    public string title;
}

/// <summary>Replaces all events that the client knows.</summary>
public sealed partial class SC_Event() : Packet(CSID.SC_Event)
{
    public EventTime[] eventVec = [];
}

/// <summary>A map's bonuses in percent, from now until a time of day.</summary>
public partial struct EventHotTimeSum : ISerializer<EventHotTimeSum>
{
    public uint mapIndex;
    public byte endTimeHour;
    public byte endTimeMin;
    public float expBonusRate;
    public float coinBonusRate;
    public float ticketConsumeRate;
    public bool isItemBonus;
}

/// <summary>Replaces the hot times of all maps.</summary>
public sealed partial class SC_EventHotTime() : Packet(CSID.SC_EventHotTime)
{
    public byte count;
    [Count(nameof(count))] public EventHotTimeSum[] eventDataArr = [];
}
