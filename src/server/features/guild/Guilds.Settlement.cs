namespace Server;

// Days and weeks that end, also while nobody is there.
internal sealed partial class Guilds
{
    /// <summary>Closes the day and the week that are over. Those on which the server was off count for nobody, so what was earned before them is still due.</summary>
    private GuildRegister Settle()
    {
        var register = World.State<GuildRegister>();
        if (register.Day == Clock.Day)
            return register;

        var isNewWeek = register.Week < Clock.Week;
        (register.Day, register.Week) = (Clock.Day, Clock.Week);
        var guilds = register.Numbers.ConvertAll(World.GuildAt);
        if (isNewWeek)
            EndWeek(guilds);
        guilds.ForEach(EndDay);
        foreach (var player in World.Players)
        {
            if (player.Selected is not { } character || guilds.Find(guild => guild.Find(character) is not null) is not { } own)
                continue;
            SendInfo(player, own);
            if (isNewWeek)
                player.Send(MemberList(own));
        }
        return register;
    }

    private void EndDay(Guild guild)
    {
        var record = guild.Record;
        World.Raise(new GuildDayEnding(guild));
        record.AttendedYesterday = record.Members.Count(static member => member.AttendTime > 0);
        foreach (var member in record.Members)
            (member.AttendTime, member.DayGold, member.DayRelics, member.HasAttendanceReward) = (0, 0, 0, record.AttendedYesterday == 0);
    }

    private void EndWeek(List<Guild> guilds)
    {
        List<Guild> ranking = [.. guilds.Where(static guild => guild.Record.ThisWeek.Score > 0).OrderByDescending(static guild => guild.Record.ThisWeek.Score).ThenBy(static guild => guild.Number)];
        foreach (var guild in guilds)
        {
            var (record, rank) = (guild.Record, ranking.IndexOf(guild) + 1);
            var week = record.ThisWeek;
            (week.Rank, week.Percent) = (rank, PercentOf(rank, ranking.Count));

            // The members of a high-ranked guild share more than it has put aside.
            var factor = (double)(Tables.Rows<GuildRankWeeklyRewardAddData>().FirstOrDefault(row => row.StartRank <= rank && rank <= row.EndRank)?.AddRewardMultiple ?? 1);
            (week.Gold, week.Relics, week.Emeralds) = ((long)(week.Gold * factor), (long)(week.Relics * factor), (long)(week.Emeralds * factor));
            if (rank > 0 && (record.BestRank == 0 || rank < record.BestRank))
                (record.BestRank, record.BestPercent) = (rank, week.Percent);

            (record.LastWeek, record.ThisWeek, record.HallRaids) = (week, new(), 0);
            foreach (var member in record.Members)
                EndWeek(member, week);
        }
        World.Raise(new GuildWeekEnded(ranking));
    }

    private static void EndWeek(GuildMember member, GuildWeek guildWeek)
    {
        var week = member.ThisWeek;
        week.Type = member.Type;
        week.HasDonationReward = week.Donation == 0;
        week.HasShares = week.Points == 0 || guildWeek is { Gold: 0, Relics: 0, Emeralds: 0 };
        (member.LastWeek, member.ThisWeek) = (week, new());

        // Excellent members are chosen anew each week.
        if (member.Type == E_GUILD_MEMBER_TYPE.EXCELLENT)
            member.Type = E_GUILD_MEMBER_TYPE.NONE;
    }
}

/// <summary>The guilds of the week that is over, the best first.</summary>
internal sealed record GuildWeekEnded(List<Guild> Ranking);

/// <summary>The last moment of a guild's day.</summary>
internal sealed record GuildDayEnding(Guild Guild);
