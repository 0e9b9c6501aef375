public sealed partial class CS_InfiltrationStartForParty() : Packet(CSID.CS_InfiltrationStartForParty)
{
    public long charNo;
    public long joinKey;
    public MatchArgument matchArgument;
}

public sealed partial class SC_InfiltrationStartForParty() : Packet(CSID.SC_InfiltrationStartForParty)
{
    public E_RESULT eResult;
}

/// <summary>Which quests the infiltrators of a field are at.</summary>
public sealed partial class SC_InfiltrationQuestProgress() : Packet(CSID.SC_InfiltrationQuestProgress)
{
    public E_REALM offenseRealm;
    public InfiltrationQuestProgress[] offenseQuestArr = [];
}

public partial struct InfiltrationQuestProgress : ISerializer<InfiltrationQuestProgress>
{
    public uint questGroupIndex;

    /// <summary>The alarm rings in the zones of this quest.</summary>
    public uint alarmOnQuestIndex;

    /// <summary>The alarm rings as long as anybody is at it.</summary>
    public ushort count;
}
