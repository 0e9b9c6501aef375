public partial struct SeasonEventInfo : ISerializer<SeasonEventInfo>
{
    public int eventIndex;
    public SeasonEventState seasonEventState;
}

public sealed partial class CS_SeasonEvent() : Packet(CSID.CS_SeasonEvent)
{
    public int seasonEventIndex;
}

/// <summary>An event has gone on to its next state.</summary>
public sealed partial class SC_SeasonEvent() : Packet(CSID.SC_SeasonEvent)
{
    public E_RESULT eResult;
    public SeasonEventInfo seasonEventInfo;
}

public sealed partial class SC_AllSeasonEvent() : Packet(CSID.SC_AllSeasonEvent)
{
    public SeasonEventInfo[] eventVec = [];
}

/// <summary>The character's bingo board in a season, and when he may change it.</summary>
public sealed partial class SC_CharacterBingo() : Packet(CSID.SC_CharacterBingo)
{
    public E_RESULT eResult;
    public int seasonEventIndex;
    public int curBingoBoardNo;
    public int reSetTime;
}

/// <summary>Asks for another board, which comes with <see cref="SC_CharacterBingo"/>.</summary>
public sealed partial class CS_BingoBoardReSet() : Packet(CSID.CS_BingoBoardReSet)
{
    public int seasonEventIndex;
}

public sealed partial class SC_BingoBoardReSet() : Packet(CSID.SC_BingoBoardReSet)
{
    public E_RESULT eResult;
}
