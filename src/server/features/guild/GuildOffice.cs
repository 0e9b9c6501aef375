using static E_RESULT;

namespace Server;

/// <summary>The rules for those who want to join, the news, and what happens when the master does not come any more.</summary>
internal sealed class GuildOffice : GuildFeature
{
    private const int NewsPerPage = 20, DaysOfPatience = 7;

    protected override void Register()
    {
        On<CS_GuildChangeSetting, SC_GuildChangeSetting>(GuildRight.Manager, ChangeRules);
        On<CS_GuildNews, SC_GuildNews>(GuildRight.Member, ListNews);
        On<CS_GuildCheckMasterLastLogoutTime, SC_GuildCheckMasterLastLogoutTime>(GuildRight.Member, FindHeir);
        On<CS_GuildMasterChangeBySystem, SC_GuildMasterChangeBySystem>(GuildRight.Member, TakeOver);
    }

    private void ChangeRules(Player player, Guild guild, CS_GuildChangeSetting request)
    {
        var record = guild.Record;
        if (request.joinType >= E_GUILD_JOIN_TYPE.MAX || request.joinReqType >= E_GUILD_JOIN_REQ_TYPE.MAX || request.limitLv < 1 || request.autoIndunTowerPickFloor < 0
            || !Tables.Rows<GuildRecruitAreaData>().Any(row => row.Area == request.limitArea))
        {
            player.Refuse<SC_GuildChangeSetting>(FAILED_WRONG_INPUT1);
            return;
        }

        var becomesOpen = record.JoinType != E_GUILD_JOIN_TYPE.AUTO && request.joinType == E_GUILD_JOIN_TYPE.AUTO;
        (record.JoinType, record.JoinReqType, record.LimitLevel, record.LimitArea) = (request.joinType, request.joinReqType, request.limitLv, request.limitArea);
        (record.IsAutoWar, record.PickFloor) = (request.isAutoGuildWar, request.autoIndunTowerPickFloor);
        player.Send(new SC_GuildChangeSetting
        {
            result = SUCCESSED,
            joinType = record.JoinType,
            joinReqType = record.JoinReqType,
            limitLv = record.LimitLevel,
            limitArea = record.LimitArea,
            isChangeJoinTypeAuto = becomesOpen,
            isAutoGuildWar = record.IsAutoWar,
            autoIndunTowerPickFloor = record.PickFloor,
        });
        Guilds.Tell(guild, except: player, notice: new SC_GuildChangeSettingDelivery
        {
            guildNo = guild.Number,
            joinType = record.JoinType,
            joinReqType = record.JoinReqType,
            limitLv = record.LimitLevel,
            limitArea = record.LimitArea,
            isAutoGuildWar = record.IsAutoWar,
            autoIndunTowerPickFloor = record.PickFloor,
        });
    }

    private static void ListNews(Player player, Guild guild, CS_GuildNews request)
    {
        var (news, page) = (guild.Record.News, Math.Max(request.page, 1));
        player.Send(new SC_GuildNews
        {
            result = SUCCESSED,
            totalNewsCount = news.Count,
            page = page,
            newsInfo =
            [
                .. from item in news.Skip((int)Math.Min((page - 1L) * NewsPerPage, news.Count)).Take(NewsPerPage)
                   select new GuildNews
                   {
                       charNo = item.Character,
                       charNick = item.Name,
                       newsType = item.Type,
                       paramIndex = item.Index,
                       paramCount = item.Count,
                       paramStr = item.Text,
                       insertTime = item.Time,
                   },
            ],
        });
    }

    /// <summary>Null while the master still comes. A sub-master goes before all others, then who has given most.</summary>
    private Character? HeirOf(Guild guild)
    {
        if (Guilds.MasterOf(guild) is { } master && !IsAbsent(master))
            return null;
        return Guilds.CharactersOf(guild)
            .Where(character => !guild.IsMaster(character) && !IsAbsent(character) && !Residents.Includes(World, character))
            .OrderByDescending(character => guild.Find(character)!.Type == E_GUILD_MEMBER_TYPE.SUBMASTER)
            .ThenByDescending(character => guild.Find(character)!.TotalDonation)
            .FirstOrDefault();
    }

    private bool IsAbsent(Character character) => World.PlayerOf(character) is null && character.State<LastSeen>().Time is > 0 and var seen && seen < Clock.Epoch - DaysOfPatience * 86400;

    /// <summary>Offers the office to the heir alone.</summary>
    private void FindHeir(Player player, Guild guild, CS_GuildCheckMasterLastLogoutTime request)
    {
        var heir = player.Character;
        if (HeirOf(guild) != heir)
        {
            player.Refuse<SC_GuildCheckMasterLastLogoutTime>(FAILED_GUILD_MASTER_LOGIN_WITHIN_7DAYS);
            return;
        }
        player.Send(new SC_GuildCheckMasterLastLogoutTime { result = SUCCESSED, candidate = World.Get<Summaries>().Of(heir), totalDonationPoint = guild.Find(heir)!.TotalDonation });
    }

    private void TakeOver(Player player, Guild guild, CS_GuildMasterChangeBySystem request)
    {
        var result = World.Get<GuildWars>().IsPaired(guild) ? FAILED_GUILD_WAR_MATCHING_TIME
            : request.charNo != player.Character.Number ? FAILED_PROHIBIT
            : HeirOf(guild) != player.Character ? FAILED_GUILD_MASTER_LOGIN_WITHIN_7DAYS
            : SUCCESSED;
        player.Send(new SC_GuildMasterChangeBySystem { result = result, charNo = request.charNo });
        if (result == SUCCESSED)
            World.Get<GuildMembership>().ChangeMaster(guild, player.Character);
    }
}
