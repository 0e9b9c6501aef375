using static E_RESULT;

namespace Server;

/// <summary>Guilds for those who look for one, and for those who only look.</summary>
internal sealed class GuildSearches : GuildFeature
{
    private const int GuildsPerPage = 10;

    protected override void Register()
    {
        On<CS_GuildAdvertiseSearch>(Search);
        On<CS_GuildSearchDetailInfo>((player, request) =>
        {
            if (Guilds.Find(request.guildNo) is { } guild)
                player.Send(new SC_GuildSearchDetailInfo { result = SUCCESSED, guildInfo = Guilds.DescribeForStrangers(guild) });
            else
                player.Refuse<SC_GuildSearchDetailInfo>(FAILED_NOT_EXIST);
        });
        On<CS_GuildSearchMemberList>((player, request) =>
        {
            if (Guilds.Find(request.guildNo) is { } guild)
                player.Send(new SC_GuildSearchMemberList { result = SUCCESSED, guildNo = guild.Number, memberArr = Guilds.DescribeMembers(guild) });
            else
                player.Refuse<SC_GuildSearchMemberList>(FAILED_NOT_EXIST);
        });
    }

    /// <summary>Those of the realm that take applications: the ones that advertise first, then the newest.</summary>
    private void Search(Player player, CS_GuildAdvertiseSearch request)
    {
        World.Get<GuildLife>().Begin();
        var (character, joining, words) = (player.Character, World.Get<GuildJoining>(), request.guildName.Trim());
        var found = Guilds.All().FindAll(guild => guild.Record is var record && record.Realm == character.Realm
            && (words == "" ? record.JoinReqType == E_GUILD_JOIN_REQ_TYPE.ALLOW : record.Name.Contains(words, StringComparison.OrdinalIgnoreCase))
            && (!request.isCheckQualify || joining.IsQualified(character, record)));
        var page = Math.Max(request.page, 1);
        player.Send(new SC_GuildAdvertiseSearch
        {
            result = SUCCESSED,
            totalAdvertiseCount = found.Count,
            page = page,
            searchInfo =
            [
                .. found.OrderByDescending(guild => guild.Record.AdvertiseExpires > Clock.Epoch).ThenByDescending(static guild => guild.Number)
                    .Skip((page - 1) * GuildsPerPage).Take(GuildsPerPage).Select(Guilds.DescribeForStrangers),
            ],
        });
    }
}
