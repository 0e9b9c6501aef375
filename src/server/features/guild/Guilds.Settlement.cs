namespace Server;

// Days and weeks that end, also while nobody is there.
internal sealed partial class Guilds
{
    /// <summary>Closes the days and weeks that have passed, once, however many they are.</summary>
    private GuildRegister Settle()
    {
        var register = World.State<GuildRegister>();
        if (register.Day == Clock.Day)
            return register;

        var (days, weeks) = (Clock.Day - register.Day, Clock.Week - register.Week);
        (register.Day, register.Week) = (Clock.Day, Clock.Week);
        var guilds = register.Numbers.ConvertAll(World.GuildAt);
        if (weeks > 0)
            EndWeek(guilds, isLast: weeks == 1);
        guilds.ForEach(guild => EndDay(guild, isYesterday: days == 1));
        foreach (var player in World.Players)
        {
            if (player.Selected is not { } character || guilds.Find(guild => guild.Find(character) is not null) is not { } own)
                continue;
            SendInfo(player, own);
            if (weeks > 0)
                player.Send(MemberList(own));
        }
        return register;
    }

    /// <param name="isYesterday">Otherwise a day has passed on which no player attended.</param>
    private void EndDay(Guild guild, bool isYesterday)
    {
        var record = guild.Record;
        if (!isYesterday)
            record.Members.ForEach(static member => member.AttendTime = 0);
        World.Raise(new GuildDayEnding(guild));
        record.AttendedYesterday = record.Members.Count(static member => member.AttendTime > 0);
        foreach (var member in record.Members)
            (member.AttendTime, member.DayGold, member.DayRelics, member.HasAttendanceReward) = (0, 0, 0, record.AttendedYesterday == 0);
    }

    /// <param name="isLast">Otherwise the week that is stored was not the last one, in which nobody did anything.</param>
    private void EndWeek(List<Guild> guilds, bool isLast)
    {
        List<Guild> ranking = [.. guilds.Where(static guild => guild.Record.ThisWeek.Score > 0).OrderByDescending(static guild => guild.Record.ThisWeek.Score).ThenBy(static guild => guild.Number)];
        foreach (var guild in guilds)
        {
            var (record, rank) = (guild.Record, ranking.IndexOf(guild) + 1);
            var week = record.ThisWeek;
            (week.Rank, week.Percent) = (rank, PercentOf(rank, ranking.Count));
            if (rank > 0 && (record.BestRank == 0 || rank < record.BestRank))
                (record.BestRank, record.BestPercent) = (rank, week.Percent);

            (record.LastWeek, record.ThisWeek, record.HallRaids) = (isLast ? week : new(), new(), 0);
            foreach (var member in record.Members)
                EndWeek(member, record.LastWeek, isLast);
        }
        World.Raise(new GuildWeekEnded(isLast ? ranking : []));
    }

    private static void EndWeek(GuildMember member, GuildWeek guildWeek, bool isLast)
    {
        var week = isLast ? member.ThisWeek : new();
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
