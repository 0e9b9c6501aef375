/// <summary>Everything about a guild: one's own, or one that is looked at.</summary>
public partial struct GuildInfo : ISerializer<GuildInfo>
{
    public long guildNo;
    /// <summary>
    /// Null in a default record, unlike the strings of the message classes, which start empty.
    /// </summary>
    public string guildName;
    public string notice;
    public string introduction;
    public int guildtotalRank;
    public int guildWeeklyRank;
    public int guildWeeklyPercent;
    public int guildWeeklyGrade;
    public int guildLevel;
    public long guildExp;
    public long guildExpMax;
    public int guildCreateTime;
    public long masterUserNo;
    public long masterCharNo;
    public string masterCharNick;
    /// <summary>
    /// The list inside is null until InitializeData or the serializer has made one.
    /// </summary>
    public GuildSubMasterList subMasters;
    public E_REALM realm;
    /// <summary>
    /// InitializeData does not create this array, so it is null in a record that has not been
    /// filled.
    /// </summary>
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr;
    public E_GUILD_JOIN_TYPE joinType;
    public E_GUILD_JOIN_REQ_TYPE joinReqType;
    public ushort memberCount;
    public ushort maxMemberCount;
    public int lastWeekRank;
    public float lastWeekRankPercent;
    public int bestWeekRank;
    public float bestWeekRankPercent;
    /// <summary>
    /// An application for a war needs at least the window's cost: with a cost of 600, 599 is
    /// refused and 600 is enough.
    /// </summary>
    public long gold;
    public long relic;
    public long guildShareGoldLastWeek;
    public long guildShareRelicLastWeek;
    public long guildShareEmeraldLastWeek;
    public long guildShareGoldThisWeek;
    public long guildShareRelicThisWeek;
    public long guildShareEmeraldThisWeek;
    public int guildJoinReqLimitLv;

    /// <summary>The main quest group that an applicant must have finished.</summary>
    public int guildJoinReqLimitArea;
    public int guildJoinRequestCount;
    public GuildBuffPreset guildBuffPreset;
    public bool attendanceFlag;

    /// <summary>Set when there is nothing to take; so are the other two flags of rewards.</summary>
    public bool attendanceRewardFlag;
    public int attendanceCountYesterdayTotal;
    /// <summary>
    /// Unsigned, so a plain difference can wrap: 10 this week less 30 last week gives 4294967276.
    /// Convert to long before subtracting.
    /// </summary>
    public uint donationPointBeforeWeekTotal;
    public uint donationPointThisWeekTotal;
    public bool donationRewardFlag;
    public int advertiseExpireTime;
    public int dayDonationGold;
    public int dayDonationRelic;
    /// <summary>
    /// Signed, unlike the donation points, so a difference between the two weeks may be negative.
    /// </summary>
    public int activityPointBeforeWeekTotal;
    public int activityPointThisWeekTotal;
    public bool activityRewardFlag;
    public string beforeGuildName;
    public int guildNameChangeTime;

    /// <summary>Whether only members see the notice.</summary>
    public bool isNoticeHide;
    public bool isAutoGuildWar;
    /// <summary>
    /// Zero turns the automatic pick off. Otherwise the floor is picked only once it has been
    /// cleared and while no other is chosen.
    /// </summary>
    public int autoIndunTowerPickFloor;
    public int indunTowerClearFloor;
    public int indunTowerChellengeFloor;
    public long siegePoint;
    public long siegeTaxCoin;
    public long siegeTaxCash;

    /// <summary>
    /// Gives the sub-masters an empty list in place of null. The buffs, the categories and the
    /// strings are left alone. It changes the struct in place, so call it on the variable itself
    /// and not on a copy.
    /// </summary>
    public void InitializeData() => subMasters = new GuildSubMasterList(0);
}

/// <summary>The characters who help the master.</summary>
public struct GuildSubMasterList : ISerializer<GuildSubMasterList>
{
    public struct Member : ISerializer<Member>
    {
        public long userNo;
        public long charNo;
        public string charNick;

        /// <summary>
        /// Passing the fields by ref lets the same three lines write them out or fill them in, so
        /// the two directions cannot drift apart.
        /// </summary>
        public void Serialize(Serializer se)
        {
            // The order is the wire format. This and charNo are both long, so swapping them would
            // still compile and would silently exchange the two numbers.
            se.Serialize(ref userNo);
            se.Serialize(ref charNo);
            se.Serialize(ref charNick);
        }
    }

    /// <summary>
    /// Null in a default struct; only the constructor with an argument or the serializer puts a
    /// list here.
    /// </summary>
    public List<Member> members;

    /// <summary>
    /// The argument is not used. It is there because new GuildSubMasterList() without one gives a
    /// default struct, whose list is null, while passing 0 runs this body and gives an empty list.
    /// </summary>
    public GuildSubMasterList(int dummy) => members = [];

    /// <summary>
    /// By ref, so that the serializer can put a new list into the field; each entry then goes
    /// through Member.Serialize.
    /// </summary>
    public void Serialize(Serializer se) => se.SerializeList(ref members);
}

public partial struct GuildBuffInfo : ISerializer<GuildBuffInfo>
{
    public ushort guildBuffCategory;
    public ushort level;
}

/// <summary>The buffs that a guild has activated.</summary>
public struct GuildBuffPreset : ISerializer<GuildBuffPreset>
{
    /// <summary>
    /// No constructor or InitializeData here creates this list, so test for null before looping
    /// over a preset that was not read from a message.
    /// </summary>
    public List<GuildBuffInfo> buffs;

    /// <summary>
    /// The list is all that a preset holds, so nothing else about the buffs is sent.
    /// </summary>
    public void Serialize(Serializer se) => se.SerializeList(ref buffs);
}

/// <summary>What a guild is and owns.</summary>
public partial struct GuildDetailInfo : ISerializer<GuildDetailInfo>
{
    public long guildNo;
    public string guildName;
    public string notice;
    public string introduction;
    public int guildLevel;
    public long guildExp;
    public long guildExpMax;
    public int guildCreateTime;
    public long masterUserNo;
    public long masterCharNo;
    public string masterCharNick;
    public GuildSubMasterList subMasters;
    public E_REALM realm;
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr;
    public E_GUILD_JOIN_TYPE joinType;
    public E_GUILD_JOIN_REQ_TYPE joinReqType;
    /// <summary>
    /// An unsigned 16-bit number; arithmetic on it is done in int, so free places are best kept as
    /// int.
    /// </summary>
    public ushort memberCount;
    public ushort memberCountMax;
    /// <summary>
    /// Spent on wars: GuildManager compares the guild's gold with the window's cost before it sends
    /// a request.
    /// </summary>
    public long gold;
    public long relicPiece;
    public int guildJoinReqLimitLv;
    public int guildJoinReqLimitArea;
    public int guildJoinRequestCount;
    public GuildBuffPreset guildBuffPreset;
    public int advertiseExpireTime;
    public string beforeGuildName;
    public int guildNameChangeTime;
    public bool isNoticeHide;
    /// <summary>
    /// One of the settings sent by CS_GuildChangeSetting; automatic requests for wars depend on it
    /// and on the player being master.
    /// </summary>
    public bool isAutoGuildWar;
    public int autoIndunTowerPickFloor;
    public int indunTowerClearFloor;
    public int indunTowerChellengeFloor;
    /// <summary>
    /// This and the two guild hall fields have no counterpart in GuildInfo, so they are lost when
    /// only that record is kept.
    /// </summary>
    public int categoryChangeTime;
    public long siegePoint;
    public long siegeTaxCoin;
    public long siegeTaxCash;
    public int guildHallRaidCount;
    public int guildHallRaidCountNextResetTime;

    /// <summary>
    /// Does the same as in GuildInfo: only the list of sub-masters is made, and everything else
    /// keeps its value.
    /// </summary>
    public void InitializeData() => subMasters = new GuildSubMasterList(0);
}

/// <summary>A guild's ranks and weekly figures.</summary>
public partial struct GuildSubContentInfo : ISerializer<GuildSubContentInfo>
{
    public int totalRank;
    public int thisWeekRank;
    public int thisWeekPercent;
    public int thisWeekGrade;
    public int lastWeekRank;
    /// <summary>
    /// Holds fractions such as 3.4, while thisWeekPercent is whole, so the two weeks are not
    /// equally exact.
    /// </summary>
    public float lastWeekRankPercent;
    public int bestWeekRank;
    public float bestWeekRankPercent;
    public int attendanceCountYesterdayTotal;
    /// <summary>
    /// Unsigned like its neighbour; compare the two weeks directly or widen them before taking a
    /// difference.
    /// </summary>
    public uint donationPointBeforeWeekTotal;
    public uint donationPointThisWeekTotal;
    public int activityPointBeforeWeekTotal;
    public int activityPointThisWeekTotal;
    public long guildShareGoldLastWeek;
    public long guildShareRelicLastWeek;
    public long guildShareEmeraldLastWeek;
    public long guildShareGoldThisWeek;
    public long guildShareRelicThisWeek;
    public long guildShareEmeraldThisWeek;
}

/// <summary>What the player has done for his guild today. A reward's flag is set when there is nothing to take.</summary>
public partial struct GuildUserInfo : ISerializer<GuildUserInfo>
{
    /// <summary>
    /// Belongs to the player and tells of attending itself; the flag of the reward for it is
    /// separate.
    /// </summary>
    public bool attendanceFlag;
    public bool attendanceRewardFlag;
    public bool donationRewardFlag;
    public int dayDonationGold;
    public int dayDonationRelic;
    public bool activityRewardFlag;
}

public partial struct GuildMemberInfo : ISerializer<GuildMemberInfo>
{
    public long userNo;
    /// <summary>
    /// Messages that kick or greet a member name him by this number alone, without userNo.
    /// </summary>
    public long charNo;
    /// <summary>
    /// GuildMemberInformation takes the name from here first, and a later summary replaces it.
    /// </summary>
    public string char_nick;
    public int charIndex;
    public int charLevel;
    public int charAtk;
    public int charDef;
    /// <summary>
    /// Taken over by SetInfo but not by UpdateInfo, so a mere refresh does not change it in the
    /// entry.
    /// </summary>
    public int joinEpochTime;
    public int lastLogoutEpochTime;
    public int weeklyDonationPoint;
    public int totalDonationPoint;
    public int weeklyActivityPoint;
    public int totalActivityPoint;
    public E_GUILD_MEMBER_TYPE guildMemberType;
    /// <summary>
    /// For an entry that gets a personal war record, the sum of its results takes the place of
    /// this.
    /// </summary>
    public int totalGuildWarPlayCount;
    public int totalSiegeWarPlayCount;
}

/// <summary>A member's rank.</summary>
public partial struct GuildMemberTypeInfo : ISerializer<GuildMemberTypeInfo>
{
    public long guildNo;
    public long userNo;
    public long charNo;
    public string charNick;
    /// <summary>
    /// The rank itself; the other fields only say whose it is. GuildManager sends nothing when the
    /// array of these is empty.
    /// </summary>
    public E_GUILD_MEMBER_TYPE guildMemberType;
}

/// <summary>A guild that the player has applied to.</summary>
public partial struct GuildJoinReqInfo : ISerializer<GuildJoinReqInfo>
{
    public long guildNo;
    public string guildName;
    public int guildLevel;
    public string guildIntro;
    public int guildRank;
    public int guildMemberCount;
    public int guildMemberCountMax;
    public long masterUserNo;
    public long masterCharNo;
    public string masterCharNick;
    public int masterLevel;
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr;
    /// <summary>
    /// What the guild demands of applicants, not the level of anybody who applied; reqLimitArea is
    /// meant likewise.
    /// </summary>
    public int reqLimitLevel;
    public int reqLimitArea;
    public int reqTime;
    public long guildExp;
    public long guildExpMax;
    public long guildGold;
    public long guildRelicPiece;
    public string guildNotice;
    public int guildCreateTime;
    public string beforeGuildName;
    public int guildNameChangeTime;
    /// <summary>
    /// Check this before showing guildNotice: an applicant is not yet a member, and a hidden notice
    /// is for members only.
    /// </summary>
    public bool isGuildNoticeHide;
    public long guildShareGoldThisWeek;
    public long guildShareRelicThisWeek;
    public long guildShareEmeraldThisWeek;
}

/// <summary>A character that has applied to the player's guild.</summary>
public partial struct GuildJoinReqRecvInfo : ISerializer<GuildJoinReqRecvInfo>
{
    public long userNo;
    public long charNo;
    public string char_nick;
    public int charIndex;
    public int charLevel;
    public int charAtk;
    public int charDef;
    /// <summary>
    /// When the character applied. Neither a summary nor a live update changes it in
    /// GuildSupportInformation.
    /// </summary>
    public int reqTime;
    public int lastLogoutEpochTime;
}

/// <summary>What happened in the guild; its type says what the parameters mean.</summary>
public partial struct GuildNews : ISerializer<GuildNews>
{
    public long charNo;
    public string charNick;
    public E_GUILD_NEWS_TYPE newsType;
    /// <summary>
    /// Has no meaning by itself: read newsType first, then this, paramCount and paramStr
    /// accordingly.
    /// </summary>
    public long paramIndex;
    public long paramCount;
    public string paramStr;
    public int insertTime;
}

/// <summary>A guild on a page of a ranking.</summary>
public partial struct GuildRankScoreAdditional : ISerializer<GuildRankScoreAdditional>
{
    public uint rank;
    public long score;
    /// <summary>
    /// Holds nothing but the guild's number, so the key of the entry is member.guildNo.
    /// </summary>
    public GuildRankMember member;
    public E_REALM realm;
    public uint guildLevel;
    public string guildName;
    public ushort memberCount;
    public ushort maxMemberCount;
    public long masterUserNo;
    public long masterCharNo;
    public string masterCharNick;
    public int masterUserLevel;
    /// <summary>
    /// Two elements as in the other records, but null until the entry is filled.
    /// </summary>
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr;
}

/// <summary>When a member attended.</summary>
public partial struct GuildAttendanceInfo : ISerializer<GuildAttendanceInfo>
{
    /// <summary>
    /// No name comes with it; to show one, find the character in the member list by this number.
    /// </summary>
    public long charNo;
    public int attendTime;
}

public partial struct GuildRankMember : ISerializer<GuildRankMember>
{
    public long guildNo;
}

public partial struct GuildRankScore : ISerializer<GuildRankScore>
{
    public uint rank;
    public long score;
    /// <summary>
    /// The same three fields open GuildRankScoreAdditional, which adds what a list needs for
    /// display; here only the number identifies the guild.
    /// </summary>
    public GuildRankMember member;
}
