using static E_RESULT;

namespace Server;

// What a client needs to know of its guild.
internal sealed partial class Guilds
{
    /// <summary>The client asks for none of it when its character comes into the game or into a guild.</summary>
    public void SendAll(Player player)
    {
        if (Of(player.Character) is not { } guild)
        {
            SendApplication(player);
            return;
        }

        SendInfo(player, guild);
        SendMembers(player, guild);
        if (guild.IsManager(player.Character))
            SendApplicants(player, guild);
        World.Get<GuildGreetings>().Send(player);
        World.Get<GuildWars>().Send(player, guild);
    }

    /// <summary>The guild, its figures, and what the player has done for it today.</summary>
    public void SendInfo(Player player, Guild guild)
    {
        player.Send(new SC_GuildDetailInfo { result = SUCCESSED, info = Detail(guild) });
        SendFigures(player, guild);
        SendUserInfo(player, guild);
    }

    public void SendFigures(Player player, Guild guild) => player.Send(DescribeFigures(guild));

    private SC_GuildSubContentInfo DescribeFigures(Guild guild) => new()
    {
        result = SUCCESSED,
        info = Figures(guild),
        preSeasonBundleRank = World.Get<GuildWarRanks>().RankOf(guild, World.Get<GuildWarRanks>().CurrentBundle - 1),
    };

    public void SendUserInfo(Player player, Guild guild)
    {
        var member = guild.Find(player.Character)!;
        player.Send(new SC_GuildUserInfo
        {
            result = SUCCESSED,
            info = new()
            {
                attendanceFlag = member.AttendTime > 0,
                attendanceRewardFlag = member.HasAttendanceReward,
                donationRewardFlag = member.LastWeek.HasDonationReward,
                activityRewardFlag = member.LastWeek.HasShares,
                dayDonationGold = member.DayGold,
                dayDonationRelic = member.DayRelics,
            },
        });
    }

    public void SendMembers(Player player, Guild guild)
    {
        player.Send(MemberList(guild));
        player.Send(new SC_GuildMemberListSummary { result = SUCCESSED, charInfoSummaryArr = [.. CharactersOf(guild).Select(Summaries.Of)] });
        player.Send(LiveList(guild));
    }

    public SC_GuildMemberList MemberList(Guild guild) => new() { result = SUCCESSED, memberArr = DescribeMembers(guild) };

    public GuildMemberInfo[] DescribeMembers(Guild guild) => [.. guild.Members.Select(member => (member, World.Accounts.FindCharacter(member.Character)))
        .Where(static entry => entry.Item2 is not null).Select(entry => Describe(entry.member, entry.Item2!))];

    public void SendApplicants(Player player, Guild guild)
    {
        var record = guild.Record;
        var characters = CharactersOf(record.Applications.Select(static application => application.Character));
        player.Send(new SC_GuildJoinReqRecvList
        {
            result = SUCCESSED,
            newReqRecvCount = record.NewApplications,
            reqUserArr = [.. characters.Select(character => DescribeApplicant(character, record.Applications.Find(application => application.Character == character.Number)!))],
        });
        player.Send(new SC_GuildJoinReqRecvListSummary { result = SUCCESSED, charInfoSummaryArr = [.. characters.Select(Summaries.Of)] });
        player.Send(new SC_GuildJoinReqRecvListLive
        {
            result = SUCCESSED,
            userInfoLiveArr = [.. characters.Where(Summaries.IsOnline).Select(Summaries.LiveOf)],
        });
    }

    /// <summary>Also when there is none: the client may still have an old one.</summary>
    public void SendApplication(Player player) => player.Send(new SC_GuildJoinReqList
    {
        result = SUCCESSED,
        guildJoinReqInfoArr = Find(player.Character.State<GuildTies>().Application) is { } guild ? [DescribeApplication(guild, player.Character)] : [],
    });

    public GuildJoinReqInfo DescribeApplication(Guild guild, Character applicant)
    {
        var (record, master) = (guild.Record, MasterOf(guild));
        return new()
        {
            guildNo = guild.Number,
            guildName = record.Name,
            guildLevel = record.Level,
            guildIntro = record.Introduction,
            guildRank = RankOf(guild, E_RANK_INDEX.GUILD_RANK),
            guildMemberCount = record.Members.Count,
            guildMemberCountMax = LevelRow(guild).MaxMemberCount,
            masterUserNo = master?.User.Number ?? 0,
            masterCharNo = record.Master,
            masterCharNick = master?.Name ?? "",
            masterLevel = master?.Level ?? 0,
            categoryArr = record.Categories,
            reqLimitLevel = record.LimitLevel,
            reqLimitArea = record.LimitArea,
            reqTime = record.Applications.Find(application => application.Character == applicant.Number)?.Time ?? Clock.Epoch,
            guildExp = record.Experience,
            guildExpMax = LevelRow(guild).MaxExp,
            guildGold = record.Gold,
            guildRelicPiece = record.Relics,
            guildNotice = record.IsNoticeHidden ? "" : record.Notice,
            guildCreateTime = record.CreateTime,
            beforeGuildName = record.FormerName,
            guildNameChangeTime = record.NameChangeTime,
            isGuildNoticeHide = record.IsNoticeHidden,
            guildShareGoldThisWeek = record.ThisWeek.Gold,
            guildShareRelicThisWeek = record.ThisWeek.Relics,
            guildShareEmeraldThisWeek = record.ThisWeek.Emeralds,
        };
    }

    /// <summary>The guild as strangers see it: without a hidden notice.</summary>
    public GuildInfo DescribeForStrangers(Guild guild)
    {
        var (detail, figures) = (Detail(guild), Figures(guild));
        return new()
        {
            guildNo = detail.guildNo,
            guildName = detail.guildName,
            notice = detail.isNoticeHide ? "" : detail.notice,
            introduction = detail.introduction,
            guildtotalRank = figures.totalRank,
            guildWeeklyRank = figures.thisWeekRank,
            guildWeeklyPercent = figures.thisWeekPercent,
            guildWeeklyGrade = figures.thisWeekGrade,
            guildLevel = detail.guildLevel,
            guildExp = detail.guildExp,
            guildExpMax = detail.guildExpMax,
            guildCreateTime = detail.guildCreateTime,
            masterUserNo = detail.masterUserNo,
            masterCharNo = detail.masterCharNo,
            masterCharNick = detail.masterCharNick,
            subMasters = detail.subMasters,
            realm = detail.realm,
            categoryArr = detail.categoryArr,
            joinType = detail.joinType,
            joinReqType = detail.joinReqType,
            memberCount = detail.memberCount,
            maxMemberCount = detail.memberCountMax,
            lastWeekRank = figures.lastWeekRank,
            lastWeekRankPercent = figures.lastWeekRankPercent,
            bestWeekRank = figures.bestWeekRank,
            bestWeekRankPercent = figures.bestWeekRankPercent,
            gold = detail.gold,
            relic = detail.relicPiece,
            guildShareGoldThisWeek = figures.guildShareGoldThisWeek,
            guildShareRelicThisWeek = figures.guildShareRelicThisWeek,
            guildShareEmeraldThisWeek = figures.guildShareEmeraldThisWeek,
            guildJoinReqLimitLv = detail.guildJoinReqLimitLv,
            guildJoinReqLimitArea = detail.guildJoinReqLimitArea,
            guildBuffPreset = detail.guildBuffPreset,
            advertiseExpireTime = detail.advertiseExpireTime,
            beforeGuildName = detail.beforeGuildName,
            guildNameChangeTime = detail.guildNameChangeTime,
            isNoticeHide = detail.isNoticeHide,
        };
    }

    public Character? MasterOf(Guild guild) => World.Accounts.FindCharacter(guild.Record.Master);

    /// <summary>Null for guilds of players. In rankings the others have fought for themselves, and go on so whoever leads them.</summary>
    public Character? ResidentFounderOf(Guild guild) => World.Accounts.FindCharacter(guild.Record.Founder) is { } founder && Residents.Includes(World, founder) ? founder : null;

    /// <summary>0 when it does not stand in the ranking.</summary>
    public int RankOf(Guild guild, E_RANK_INDEX index) => Rank(index).FindIndex(entry => entry.Guild == guild) + 1;

    public void TellWhoIsThere(Guild guild) => Tell(guild, LiveList(guild));

    private SC_GuildMemberListLive LiveList(Guild guild) => new()
    {
        result = SUCCESSED,
        userInfoLiveArr = [.. Online(guild).Select(player => player.Character).Concat(World.Get<GuildLife>().Awake(guild)).Select(Summaries.LiveOf)],
    };

    private GuildMemberInfo Describe(GuildMember member, Character character)
    {
        var summary = Summaries.Of(character);
        return new()
        {
            userNo = summary.userNo,
            charNo = summary.charNo,
            char_nick = summary.charNick,
            charIndex = (int)summary.charIndex,
            charLevel = summary.charLv,
            charAtk = summary.charAtk,
            charDef = summary.charDef,
            joinEpochTime = member.JoinTime,
            lastLogoutEpochTime = summary.lastLogoutEpochTime,
            weeklyDonationPoint = member.ThisWeek.Donation,
            totalDonationPoint = member.TotalDonation,
            weeklyActivityPoint = member.ThisWeek.Activity,
            totalActivityPoint = member.TotalActivity,
            guildMemberType = member.Type,
            totalGuildWarPlayCount = character.State<GuildWarCareer>().Battles,
            totalSiegeWarPlayCount = character.State<SiegeFighter>().Sieges,
        };
    }

    private GuildJoinReqRecvInfo DescribeApplicant(Character character, GuildApplication application)
    {
        var summary = Summaries.Of(character);
        return new()
        {
            userNo = summary.userNo,
            charNo = summary.charNo,
            char_nick = summary.charNick,
            charIndex = (int)summary.charIndex,
            charLevel = summary.charLv,
            charAtk = summary.charAtk,
            charDef = summary.charDef,
            reqTime = application.Time,
            lastLogoutEpochTime = summary.lastLogoutEpochTime,
        };
    }

    private GuildDetailInfo Detail(Guild guild)
    {
        var (record, level, master) = (guild.Record, LevelRow(guild), MasterOf(guild));
        var helpers = CharactersOf(record.Members.Where(static member => member.Type == E_GUILD_MEMBER_TYPE.SUBMASTER).Select(static member => member.Character));
        var (clearedFloor, pickedFloor) = World.Get<GuildTowers>().FloorsOf(guild);
        var siege = guild.State<GuildSiege>();
        return new()
        {
            guildNo = guild.Number,
            guildName = record.Name,
            notice = record.Notice,
            introduction = record.Introduction,
            guildLevel = record.Level,
            guildExp = record.Experience,
            guildExpMax = level.MaxExp,
            guildCreateTime = record.CreateTime,
            masterUserNo = master?.User.Number ?? 0,
            masterCharNo = record.Master,
            masterCharNick = master?.Name ?? "",
            subMasters = new(0) { members = helpers.ConvertAll(static helper => new GuildSubMasterList.Member { userNo = helper.User.Number, charNo = helper.Number, charNick = helper.Name }) },
            realm = record.Realm,
            categoryArr = record.Categories,
            joinType = record.JoinType,
            joinReqType = record.JoinReqType,
            memberCount = (ushort)record.Members.Count,
            memberCountMax = (ushort)level.MaxMemberCount,
            gold = record.Gold,
            relicPiece = record.Relics,
            guildJoinReqLimitLv = record.LimitLevel,
            guildJoinReqLimitArea = record.LimitArea,
            guildJoinRequestCount = record.Applications.Count,
            guildBuffPreset = new() { buffs = record.Buffs.ConvertAll(static buff => new GuildBuffInfo { guildBuffCategory = (ushort)buff.Category, level = (ushort)buff.Level }) },
            advertiseExpireTime = record.AdvertiseExpires,
            beforeGuildName = record.FormerName,
            guildNameChangeTime = record.NameChangeTime,
            isNoticeHide = record.IsNoticeHidden,
            isAutoGuildWar = record.IsAutoWar,
            autoIndunTowerPickFloor = record.PickFloor,
            indunTowerClearFloor = clearedFloor,
            indunTowerChellengeFloor = pickedFloor,
            siegePoint = siege.Points,
            siegeTaxCoin = siege.TaxGold,
            siegeTaxCash = siege.TaxCash,
            guildHallRaidCount = record.HallRaids,
            guildHallRaidCountNextResetTime = ServerClock.ToEpoch(Clock.NextWeek),
        };
    }

    private GuildSubContentInfo Figures(Guild guild)
    {
        var (record, ranking) = (guild.Record, Rank(E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK));
        var rank = ranking.FindIndex(entry => entry.Guild == guild) + 1;
        var percent = PercentOf(rank, ranking.Count);
        return new()
        {
            totalRank = RankOf(guild, E_RANK_INDEX.GUILD_RANK),
            thisWeekRank = rank,
            thisWeekPercent = (int)percent,
            thisWeekGrade = (int)Math.Ceiling(percent / 20),
            lastWeekRank = record.LastWeek.Rank,
            lastWeekRankPercent = record.LastWeek.Percent,
            bestWeekRank = record.BestRank,
            bestWeekRankPercent = record.BestPercent,
            attendanceCountYesterdayTotal = record.AttendedYesterday,
            donationPointBeforeWeekTotal = (uint)record.LastWeek.Donation,
            donationPointThisWeekTotal = (uint)record.ThisWeek.Donation,
            activityPointBeforeWeekTotal = record.LastWeek.Activity,
            activityPointThisWeekTotal = record.ThisWeek.Activity,
            guildShareGoldLastWeek = record.LastWeek.Gold,
            guildShareRelicLastWeek = record.LastWeek.Relics,
            guildShareEmeraldLastWeek = record.LastWeek.Emeralds,
            guildShareGoldThisWeek = record.ThisWeek.Gold,
            guildShareRelicThisWeek = record.ThisWeek.Relics,
            guildShareEmeraldThisWeek = record.ThisWeek.Emeralds,
        };
    }

    /// <summary>Among the best so many percent; 0 without a rank.</summary>
    private static float PercentOf(int rank, int count) => rank == 0 ? 0 : 100f * rank / count;
}
