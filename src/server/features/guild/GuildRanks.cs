using static E_RANK_INDEX;
using static E_RESULT;

namespace Server;

/// <summary>The rankings of guilds, page by page, and what the members of a ranked guild earn each week.</summary>
internal sealed class GuildRanks : GuildFeature
{
    private const int GuildsPerPage = 10;
    private static readonly TimeSpan Refresh = TimeSpan.FromMinutes(1);

    protected override void Register()
    {
        On<CS_GuildRankBoard>((player, request) => SendPage(player, request.rank_index, Math.Max(request.page, 1)));
        On<CS_GuildRankListMine>(SendOwnPage);
        On<CS_GuildRankListSearch>(Search);
        When<GuildWeekEnded>(Reward);
        Fills((Character character, ref Contestant contestant) =>
        {
            if (contestant.Ranking is GUILD_RANK or WEEKLY_GUILD_HONOR_RANK or WEEKLY_GUILD_DUNGEON_RANK)
                contestant.Number = Guilds.Of(character)?.Number ?? 0;
        });
        Fills((Character character, ref TotalRankScoreAdditional line) => line.guildName = Guilds.Of(character)?.Record.Name ?? "");
    }

    private List<GuildRankScoreAdditional> Rank(E_RANK_INDEX index)
    {
        World.Get<GuildLife>().Begin();
        return [.. Guilds.Rank(index).Select((entry, place) => Describe(entry.Guild, entry.Score, place + 1))];
    }

    private GuildRankScoreAdditional Describe(Guild guild, long score, int rank)
    {
        var (record, master) = (guild.Record, Guilds.MasterOf(guild));
        return new()
        {
            rank = (uint)rank,
            score = score,
            member = new() { guildNo = guild.Number },
            realm = record.Realm,
            guildLevel = (uint)record.Level,
            guildName = record.Name,
            memberCount = (ushort)record.Members.Count,
            maxMemberCount = (ushort)Guilds.LevelRow(guild).MaxMemberCount,
            masterUserNo = master?.User.Number ?? 0,
            masterCharNo = record.Master,
            masterCharNick = master?.Name ?? "",
            masterUserLevel = master?.Level ?? 0,
            categoryArr = record.Categories,
        };
    }

    /// <summary>The board shows the own guild's figures beside the list.</summary>
    private void SendPage(Player player, E_RANK_INDEX index, int page)
    {
        if (Guilds.Of(player.Character) is { } own)
            Guilds.SendFigures(player, own);

        var ranking = Rank(index);
        player.Send(new SC_GuildRankBoard
        {
            rank_index = index,
            page = page,
            nextReloadTime = ServerClock.ToEpoch(Clock.Now + Refresh),
            topBoardTotalCount = ranking.Count,
            guildScoreArr = PageOf(ranking, page),
        });
    }

    /// <summary>Without a place it is a page without guilds, and the client says so.</summary>
    private void SendOwnPage(Player player, CS_GuildRankListMine request)
    {
        var own = Guilds.Of(player.Character);
        var place = Rank(request.rank_index).FindIndex(entry => entry.member.guildNo == own?.Number);
        SendPage(player, request.rank_index, place < 0 ? int.MaxValue : place / GuildsPerPage + 1);
    }

    private void Search(Player player, CS_GuildRankListSearch request)
    {
        var (words, page) = (request.guildName.Trim(), Math.Max(request.page, 1));
        var found = Rank(request.rank_index).FindAll(entry => entry.guildName.Contains(words, StringComparison.OrdinalIgnoreCase));
        player.Send(new SC_GuildRankListSearch
        {
            result = SUCCESSED,
            rank_index = request.rank_index,
            page = page,
            totalSearchResultCount = found.Count,
            guildInfoArr = PageOf(found, page),
        });
    }

    private static GuildRankScoreAdditional[] PageOf(List<GuildRankScoreAdditional> ranking, int page) =>
        [.. ranking.Skip((int)Math.Min((page - 1L) * GuildsPerPage, int.MaxValue)).Take(GuildsPerPage)];

    /// <summary>Only those who did something for the guild that week are paid for its rank.</summary>
    private void Reward(GuildWeekEnded ended)
    {
        var least = Tables.Config(Keys.GuildWeekRankCondition).IntValue;
        foreach (var (index, guild) in ended.Ranking.Index())
        {
            foreach (var character in Guilds.CharactersOf(guild).Where(character => guild.Find(character)!.LastWeek.Points >= least))
                World.Get<Rankings>().Owe(character, WEEKLY_GUILD_HONOR_RANK, (uint)index + 1, ended.Ranking.Count, Clock.StartOf(Clock.Week * 7));
        }
    }
}
