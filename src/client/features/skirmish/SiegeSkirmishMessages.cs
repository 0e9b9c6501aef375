public sealed partial class CS_SiegeSkirmishJoin() : Packet(CSID.CS_SiegeSkirmishJoin)
{
    public long joinKey;

    /// <summary>Names the skirmish by its rule.</summary>
    public MatchArgument matchArgument;
}

public sealed partial class SC_SiegeSkirmishJoin() : Packet(CSID.SC_SiegeSkirmishJoin)
{
    public E_RESULT result;
    public ClientHostEntryInfo clientHostEntryInfo;
}

public sealed class CS_SiegeSkirmishScoreBoard() : Packet(CSID.CS_SiegeSkirmishScoreBoard);

public sealed partial class SC_SiegeSkirmishScoreBoard() : Packet(CSID.SC_SiegeSkirmishScoreBoard)
{
    public int _tarskScore;
    public int _hollinScore;
}

/// <summary>The end of a skirmish. Without a winning realm it is a draw.</summary>
public sealed partial class SC_SiegeSkirmishPlayResult() : Packet(CSID.SC_SiegeSkirmishPlayResult)
{
    public E_REALM winRealm;
    public SiegeSkirmishPlayerInfo[] playerContextList = [];
}

/// <summary>Goes to a skirmish without a match.</summary>
public sealed partial class CS_SiegeSkirmishJoinCheat() : Packet(CSID.CS_SiegeSkirmishJoinCheat)
{
    public int ruleIndex;
}

public sealed partial class SC_SiegeSkirmishJoinCheat() : Packet(CSID.SC_SiegeSkirmishJoinCheat)
{
    public E_RESULT result;
    public int ruleIndex;
    public ClientHostEntryInfo clientHostEntryInfo;
}

/// <summary>Chooses what the character is good at in the skirmish.</summary>
public sealed partial class CS_SiegeSkirmishSpecialize() : Packet(CSID.CS_SiegeSkirmishSpecialize)
{
    public int specializeIndex;
}

public sealed partial class SC_SiegeSkirmishSpecialize() : Packet(CSID.SC_SiegeSkirmishSpecialize)
{
    public E_RESULT result;
    public int specializeIndex;
}

/// <summary>Asks who fights for a realm.</summary>
public sealed partial class CS_SiegeSkirmishPlayerInfoList() : Packet(CSID.CS_SiegeSkirmishPlayerInfoList)
{
    public E_REALM realm;
}

public sealed partial class SC_SiegeSkirmishPlayerInfoList() : Packet(CSID.SC_SiegeSkirmishPlayerInfoList)
{
    public E_RESULT result;
    public CharacterInfoSummary[] charInfoSummaryList = [];
}
