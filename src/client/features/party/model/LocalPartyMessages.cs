public partial struct PartyInFieldMember : ISerializer<PartyInFieldMember>
{
    public long userNo;
    public long charNo;
    public uint actorId;
    public PartyMemberState memberState;
}

public partial struct GlobalPartyMember : ISerializer<GlobalPartyMember>
{
    public long userNo;
    public long charNo;
    public int characterIndex;
    public PartyMemberState memberState;
    /// <summary>
    /// Has no initial value, so in a default struct it is null until something fills it, unlike the
    /// arrays of the packets below, which start empty.
    /// </summary>
    public string charNick;
}

public partial struct GlobalPartyBot : ISerializer<GlobalPartyBot>
{
    public uint actorId;
    public int botIndex;
}

/// <summary>Asks for a place in the squad of those who fight at one spot of the map.</summary>
public sealed partial class CS_LocalPartyEnter() : Packet(CSID.CS_LocalPartyEnter)
{
    /// <summary>
    /// The exit message carries the same pair of key and squad type, so whoever leaves must still
    /// know both.
    /// </summary>
    public long joinKey;
    public E_SQUAD_TYPE squadType;
}

public sealed partial class CS_LocalPartyExit() : Packet(CSID.CS_LocalPartyExit)
{
    public long joinKey;
    public E_SQUAD_TYPE squadType;
}

/// <summary>The client handles neither this notice nor the following ones: it knows squads by the actors' keys.</summary>
public sealed partial class SC_LocalPartySync() : Packet(CSID.SC_LocalPartySync)
{
    public long joinKey;
    public PartyType partyType;
    public E_REALM realm;
    public int partyNo;
    public PartyInFieldMember[] members = [];
}

public sealed partial class SC_LocalPartyDelete() : Packet(CSID.SC_LocalPartyDelete)
{
    public long joinKey;
    public PartyType partyType;
    public E_REALM realm;
    public int partyNo;
}

public sealed partial class SC_LocalPartyJoin() : Packet(CSID.SC_LocalPartyJoin)
{
    public long joinKey;
    public PartyType partyType;
    public E_REALM realm;
    public int partyNo;
    public PartyInFieldMember member;
}

public sealed partial class SC_LocalPartyLeave() : Packet(CSID.SC_LocalPartyLeave)
{
    public long joinKey;
    public PartyType partyType;
    public E_REALM realm;
    public int partyNo;
    /// <summary>
    /// The leaver is named by character number alone; the fields above only say which squad he
    /// leaves.
    /// </summary>
    public long charNo;
    public PartyWithdrawReason reason;
}

public sealed partial class SC_GlobalPartySync() : Packet(CSID.SC_GlobalPartySync)
{
    public long joinKey;
    public PartyType partyType;
    public E_REALM realm;
    public GlobalPartyMember[] members = [];
    public GlobalPartyBot[] bots = [];
}

public sealed partial class SC_GlobalPartyDelete() : Packet(CSID.SC_GlobalPartyDelete)
{
    public long joinKey;
}

/// <summary>
/// Writes its own body, unlike its partial neighbours, because what follows the flag depends on the
/// flag.
/// </summary>
public sealed class SC_GlobalPartyJoinUpdate() : Packet(CSID.SC_GlobalPartyJoinUpdate)
{
    public long joinKey;
    public PartyType partyType;
    public E_REALM realm;
    public bool isBot;
    /// <summary>
    /// Only one of bot and member travels. The other keeps its default value, so look at isBot
    /// before reading either.
    /// </summary>
    public GlobalPartyBot bot;
    public GlobalPartyMember member;

    /// <summary>
    /// The order of these calls is the layout on the wire. Moving one without the same change at
    /// the other end makes every later field be misread.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref joinKey);
        PackHelper.Serialize(se, ref partyType);
        PackHelper.Serialize(se, ref realm);
        // Must come before the body: when the packet is read, this value decides which of the two
        // structs is read next.
        se.Serialize(ref isBot);
        if (isBot)
            bot.Serialize(se);
        else
            member.Serialize(se);
    }
}

public sealed partial class SC_GlobalPartyLeave() : Packet(CSID.SC_GlobalPartyLeave)
{
    public long joinKey;
    public long charNo;
    /// <summary>
    /// Counts only when charNo is 0. With charNo 0 and 57 here, the bot whose actor id is 57 has
    /// left; with charNo 57, it is that character, and this field is to be ignored.
    /// </summary>
    public uint charNoIs0ThenThisIsBotActorId;
    public PartyWithdrawReason reason;
}
