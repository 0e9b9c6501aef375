/// <summary>How a member has fared in guild wars.</summary>
public partial struct GuildWarPersonalRecord : ISerializer<GuildWarPersonalRecord>
{
    public long charNo;
    public int win;
    public int draw;
    public int lose;

    /// <summary>Up to five digits, each a <see cref="GuildWarMatchupResult"/>; the first is the newest.</summary>
    public int last_result;

    /// <summary>
    /// Worked out from the three counters and not kept: 3 wins, 1 draw and 2 defeats give 6.
    /// </summary>
    public readonly int PlayCount => win + draw + lose;
}

public sealed partial class CS_GuildWarMatchupDataDetail() : Packet(CSID.CS_GuildWarMatchupDataDetail)
{
    public int season;
    public byte round;
    public byte inning;
    /// <summary>
    /// The answer repeats season, round and inning but not this key, so a reply can only be matched
    /// by those three.
    /// </summary>
    public long matchKey;
}

/// <summary>
/// Names neither guild nor inning, so the server has to know both by itself. What was applied for
/// comes back as reqInfo in SC_GuildWarReq.
/// </summary>
public sealed class CS_GuildWarReq() : Packet(CSID.CS_GuildWarReq);

public sealed partial class CS_GuildWarInviteMember() : Packet(CSID.CS_GuildWarInviteMember)
{
    /// <summary>
    /// SC_GuildWarInviteMember brings both target numbers back, which ties a reply to the member
    /// who was called.
    /// </summary>
    public long targetUserNo;
    public long targetCharNo;
}

public sealed partial class CS_GuildWarJoin() : Packet(CSID.CS_GuildWarJoin)
{
    public long charNo;
    public uint hostIndex;
    /// <summary>
    /// GuildWarInformation keeps such a key as JoinKeyHostIndex, where 0 means that nobody has
    /// invited the player.
    /// </summary>
    public long joinKeyHostIndex;
}

public sealed partial class CS_GuildWarRewardReceive() : Packet(CSID.CS_GuildWarRewardReceive)
{
    /// <summary>
    /// Must be below MAX to name a reward, since the reward arrays have MAX entries and are read by
    /// type.
    /// </summary>
    public GuildWarRewardType rewardType;
}

public sealed partial class CS_GuildWarSeasonBundleRank() : Packet(CSID.CS_GuildWarSeasonBundleRank)
{
    /// <summary>
    /// GuildWarRankPages counts its pages from 1 and keeps 0 for none loaded.
    /// </summary>
    public int page;
}

/// <summary>
/// Needs no guild number or page, as it asks only for the sender's own guild.
/// </summary>
public sealed class CS_GuildWarSeasonBundleRankMine() : Packet(CSID.CS_GuildWarSeasonBundleRankMine);

public sealed partial class CS_GuildWarSeasonBundleRankSearch() : Packet(CSID.CS_GuildWarSeasonBundleRankSearch)
{
    public string guildName = "";
}

public sealed partial class CS_GuildWarHallOfFameBoard() : Packet(CSID.CS_GuildWarHallOfFameBoard)
{
    /// <summary>
    /// The number by which GuildWarSeasonBundleDataTable.GetData finds a bundle, not the number of
    /// a season.
    /// </summary>
    public int seasonBundle;
    public int page;
}

public sealed partial class CS_GuildWarHallOfFameBoardSearch() : Packet(CSID.CS_GuildWarHallOfFameBoardSearch)
{
    public int seasonBundle;
    public string guildName = "";
}

/// <summary>
/// Without fields, because the reply brings an array with one record for each member and not a
/// single one.
/// </summary>
public sealed class CS_GuildWarPersonalRecord() : Packet(CSID.CS_GuildWarPersonalRecord);

/// <summary>All that a member must know of his guild's wars.</summary>
public sealed partial class SC_GuildWarInfo() : Packet(CSID.SC_GuildWarInfo)
{
    /// <summary>
    /// Season, round and inning must equal those in matchingInfo before GuildWarInformation takes
    /// the guild as paired for what it applied for.
    /// </summary>
    public GuildWarReqInfo reqInfo;
    /// <summary>
    /// A season below 1, or a round or inning of 0, means that there is no pairing;
    /// GuildWarInformation tests all three.
    /// </summary>
    public GuildWarMatchingInfo matchingInfo;

    /// <summary>Of this season.</summary>
    public GuildWarMatchupData[] matchupDatas = [];
    /// <summary>
    /// Kept apart from matchupDatas, so a reader who wants both seasons has to walk two arrays.
    /// </summary>
    public GuildWarMatchupData[] preSeasonMatchupDatas = [];
    public int preSeasonbundleRank;
    public int nowSeasonBundleRating;
    public int nowSeasonBundle;
}

public sealed partial class SC_GuildWarProgressNotify() : Packet(CSID.SC_GuildWarProgressNotify)
{
    public GuildWarProgressNotifyType notifyType;
}

public sealed partial class SC_GuildWarMatchupDataDetail() : Packet(CSID.SC_GuildWarMatchupDataDetail)
{
    public E_RESULT result;
    public int season;
    public byte round;
    public byte inning;
    /// <summary>
    /// In milliseconds, unlike remainedSeconds in SC_GuildWarMatchupPlayInfo; 90 seconds are 90000
    /// here.
    /// </summary>
    public int totalPlayMilliSec;
    /// <summary>
    /// Each entry is one guild's side and carries its guildNo, so look for a side by that and not
    /// by its place.
    /// </summary>
    public GuildWarMatchupDataDetail[] matchupDataDetails = [];
}

public sealed partial class SC_GuildWarReq() : Packet(CSID.SC_GuildWarReq)
{
    public E_RESULT result;
    public GuildWarReqInfo reqInfo;
}

public sealed partial class SC_GuildWarReqInfoDelivery() : Packet(CSID.SC_GuildWarReqInfoDelivery)
{
    /// <summary>
    /// Says whose application this is, since GuildWarReqInfo has no guild number of its own.
    /// </summary>
    public long guildNo;
    public GuildWarReqInfo reqInfo;
}

public sealed partial class SC_GuildWarMatchingInfoDelivery() : Packet(CSID.SC_GuildWarMatchingInfoDelivery)
{
    /// <summary>
    /// The pairing names two guilds; this one tells for which of them it was delivered.
    /// </summary>
    public long guildNo;
    public GuildWarMatchingInfo matchingInfo;
}

public sealed partial class SC_GuildWarMatchupDataDelivery() : Packet(CSID.SC_GuildWarMatchupDataDelivery)
{
    /// <summary>
    /// GuildWarMatchupData names only the opponent, so without this number nobody could tell whose
    /// result it is.
    /// </summary>
    public long guildNo;
    public GuildWarMatchupData matchupData;
}

/// <summary>A member calls the player into the war.</summary>
public sealed partial class SC_GuildWarInvite() : Packet(CSID.SC_GuildWarInvite)
{
    public long guildNo;
    public long reqCharNo;
    public GuildWarMatchingInfo matchingInfo;
    public long joinKeyHostUniq;

    /// <summary>How many of the guild are there already.</summary>
    public byte inHostGuildMemberCount;
}

public sealed partial class SC_GuildWarInviteMember() : Packet(CSID.SC_GuildWarInviteMember)
{
    public E_RESULT result;
    public long targetUserNo;
    public long targetCharNo;
}

public sealed partial class SC_GuildWarJoin() : Packet(CSID.SC_GuildWarJoin)
{
    public E_RESULT result;
    /// <summary>
    /// Key for GuildWarRuleDataTable.GetData, which gives null when the table has no such rule.
    /// </summary>
    public int guildWarRuleIndex;
    public GuildWarMatchingInfo matchingInfo;
    public ClientHostEntryInfo clientHostEntryInfo;
}

/// <summary>How the war stands.</summary>
public sealed partial class SC_GuildWarMatchupPlayInfo() : Packet(CSID.SC_GuildWarMatchupPlayInfo)
{
    public FIELD_STATE fieldState;
    public int remainedSeconds;
    public GuildWarMatchupState state;
    /// <summary>
    /// The scores carry no guild number. Which guild is the first follows from guild1 in
    /// GuildWarMatchingInfo.
    /// </summary>
    public int guild1Score;
    public int guild2Score;
    public GuildWarPlayerStat[] guild1PlayerStats = [];
    public GuildWarPlayerStat[] guild2PlayerStats = [];
    /// <summary>
    /// Progress in these is signed and positive towards the first guild, so a viewer from the
    /// second guild has to turn the sign round.
    /// </summary>
    public GuildWarConquestStat[] conquestStats = [];
}

public sealed partial class SC_GuildWarMatchupResult() : Packet(CSID.SC_GuildWarMatchupResult)
{
    public GuildWarMatchupResult matchupResult;
    public GuildWarMatchupResultReason resultReason;
    public Reward reward;
}

public sealed partial class SC_GuildWarSetCommander() : Packet(CSID.SC_GuildWarSetCommander)
{
    /// <summary>
    /// Commanders do not say to which guild they belong; GuildWarInformation therefore files them
    /// under a guild number.
    /// </summary>
    public long guildNo;
    public GuildWarCommander[] commanders = [];
}

public sealed partial class SC_GuildWarRewardInfo() : Packet(CSID.SC_GuildWarRewardInfo)
{
    public E_RESULT result;

    /// <summary>By <see cref="GuildWarRewardType"/>, as in <see cref="SC_GuildWarRewardReceive"/>.</summary>
    [Count((int)GuildWarRewardType.MAX)] public GuildWarRewardRecvInfo[] rewardRecvInfo = [];
}

public sealed partial class SC_GuildWarRewardReceive() : Packet(CSID.SC_GuildWarRewardReceive)
{
    public E_RESULT result;
    public GuildWarRewardType rewardType;
    public RewardToInvenResult rewards;
    /// <summary>
    /// Holds the entries of all types and not just the one received, so a receiver can replace its
    /// whole array at once.
    /// </summary>
    [Count((int)GuildWarRewardType.MAX)] public GuildWarRewardRecvInfo[] rewardRecvInfo = [];
}

public sealed partial class SC_GuildWarSeasonBundleRank() : Packet(CSID.SC_GuildWarSeasonBundleRank)
{
    public int page;
    /// <summary>
    /// Counts the whole ranking, not this page. GuildWarRankPages needs it to see whether more
    /// follows: with 100 in all, 20 entries here and a first rank of 21, 20 is less than 80 and
    /// there is a next page.
    /// </summary>
    public int totalCount;
    public GuildWarSeasonBundleRankInfo[] seasonBundleRankInfo = [];
    /// <summary>
    /// Comes beside the page's lines, so the own guild can be shown even when its rank lies on
    /// another page.
    /// </summary>
    public GuildWarSeasonBundleRankInfo seasonBundleRankMyGuild;
    public int seasonBundle;
}

public sealed partial class SC_GuildWarSeasonBundleRankSearch() : Packet(CSID.SC_GuildWarSeasonBundleRankSearch)
{
    public E_RESULT result;
    /// <summary>
    /// One line without page or total, which suits GuildWarRankPages.ShowOnly and not Add.
    /// </summary>
    public GuildWarSeasonBundleRankInfo seasonBundleRankInfo;
}

/// <summary>A page of the final ranking of a season bundle that is over.</summary>
public sealed partial class SC_GuildWarHallOfFameBoard() : Packet(CSID.SC_GuildWarHallOfFameBoard)
{
    public E_RESULT result;
    public int seasonBundle;
    public int page;
    /// <summary>
    /// The counterpart of totalCount in SC_GuildWarSeasonBundleRank: the size of the whole board,
    /// not of this page.
    /// </summary>
    public int totalSize;
    public GuildWarSeasonBundleRankInfo[] hallOfFame = [];
    public GuildWarSeasonBundleRankInfo hallOfFameMyGuild;
}

public sealed partial class SC_GuildWarHallOfFameBoardSearch() : Packet(CSID.SC_GuildWarHallOfFameBoardSearch)
{
    public E_RESULT result;
    public GuildWarSeasonBundleRankInfo hallOfFameInfo;
}

public sealed partial class SC_GuildWarPersonalRecord() : Packet(CSID.SC_GuildWarPersonalRecord)
{
    public E_RESULT result;
    public GuildWarPersonalRecord[] personalRecord = [];
}
