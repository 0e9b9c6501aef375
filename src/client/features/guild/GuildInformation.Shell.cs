public partial class GuildInformation
{
    public bool IsGreetingFromMeGuildMember(long characterNumber) => false;

    public bool IsGreetingToMeGuildMember(long characterNumber) => false;

    public bool ChecktGuildAuthMaster() => false;

    /// <summary>
    /// Set only from inside the class; screens read it and cannot replace it.
    /// </summary>
    public GuildInfo Guild { get; private set; }

    /// <summary>
    /// The guild number decides alone: 0 means no guild, whatever the other fields hold.
    /// </summary>
    public bool IsJoinedGuild() => Guild.guildNo != 0;

    public void RequestGuildChangeNotice(string notice, bool isNoticeHide) { }

    public void RequestGuildAdvertiseRegist(string introduction) { }

    public void RequestGuildAdvertiseRemove() { }

    /// <summary>
    /// Gives null for every number, so callers need a path for a member without connection data.
    /// </summary>
    public GuildMemberConnect? GetConnectByCharNo(long characterNumber) => null;

    public string GuildDisplayName => "";

    /// <summary>
    /// The result may be null, so test it before reading the master's name or number.
    /// </summary>
    public GuildMemberInformation? GetMaster() => null;

    public void ResponseGuildMasterChange(long charNo) { }

    /// <summary>
    /// Created once and without a setter: change the contents, not the list. It is never null, and
    /// empty means no members.
    /// </summary>
    public List<GuildMemberInformation> MemberList { get; } = [];
}

public partial class GuildMemberConnect;

public partial class GuildMemberInformation
{
    public long charNo { get; set; }
    public string char_nick { get; set; } = "";

    /// <summary>
    /// Not interchangeable with charNo: the requests that change a member's role take both numbers.
    /// </summary>
    public long userNo { get; set; }
    public uint charIndex { get; set; }
    public int charLevel { get; set; }
    public uint mapIndex { get; set; }
    public int charAtk { get; set; }
    public int charDef { get; set; }
    public uint progressMainQuestGroup { get; set; }
    public uint colosseumLeagueIndex { get; set; }
    public int colosseumRankScore { get; set; }
    public long partyKey { get; set; }
    public bool isConnect { get; set; }
    /// <summary>
    /// Epoch time as an int, the form that GuildManager.ConvertToTimeText takes.
    /// </summary>
    public int joinEpochTime { get; set; }
}

public partial class GuildSearchInformation
{
    public bool IsAlreadyJoinReqGuild(long guildNo) => false;

    public void RequestJoinGuildReq(long guildNo, long charNo) { }
}

public partial class GuildIndicatorInformation() : IndicatorInformation(IndicatorTarget.Guild, E_CONTENT_TYPE.GUILD)
{
    public bool IsAttention_Season() => false;

    public bool IsAttention_Rank() => false;
}
