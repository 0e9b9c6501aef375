/*
 * Handles a guild's attendance, donations, growth and weekly payout. Requests arrive through the
 * On of GuildFeature, so a handler gets a guild and a character with the needed right. Donate
 * moves money from the character into the guild's funds, TryGrow spends relics from those funds on
 * experience and levels, and last week's figures decide what ClaimForDonations and ClaimShares
 * pay. The three claims share one order: test the member's mark, set it, then grant, so that a
 * second request is refused.
 */
using static E_RESULT;

namespace Server;

/// <summary>What members give to their guild, and what it gives them for it.</summary>
internal sealed class GuildDuties : GuildFeature
{
    /// <summary>
    /// Configured rates are in ten-thousandths. As a float it also keeps the division from being
    /// cut to an integer: 500 becomes 0.05.
    /// </summary>
    private const float HundredPercent = 10000;

    protected override void Register()
    {
        On<CS_GuildMemberAttendanceList, SC_GuildMemberAttendanceList>(GuildRight.Member, (player, guild, _) => ListAttendance(player, guild));
        On<CS_GuildAttend, SC_GuildAttend>(GuildRight.Member, Attend);
        On<CS_GuildAttendanceRewardReceive, SC_GuildAttendanceRewardReceive>(GuildRight.Member, ClaimForAttendance);
        On<CS_GuildDonation, SC_GuildDonation>(GuildRight.Member, Donate);
        On<CS_GuildDonationRewardReceive, SC_GuildDonationRewardReceive>(GuildRight.Member, ClaimForDonations);
        On<CS_GuildGrowUp, SC_GuildGrowUp>(GuildRight.Manager, Grow);
        On<CS_GuildMemberWeeklyRewardReceive, SC_GuildMemberWeeklyRewardReceive>(GuildRight.Member, ClaimShares);
        // Lifts experience that is too low for the record's level to the MaxExp of the last row
        // below it, the point where TryGrow would reach that level. A level 3 record gets at least
        // level 2's MaxExp; without a lower row the floor is 0.
        Updates<GuildRecord>((_, record) => record.Experience = Math.Max(record.Experience, Tables.Rows<GuildLevelData>().LastOrDefault(row => row.Lv < record.Level)?.MaxExp ?? 0));
    }

    private static void ListAttendance(Player player, Guild guild) => player.Send(new SC_GuildMemberAttendanceList
    {
        result = SUCCESSED,
        memberArr =
        [
            .. from member in guild.Members
               where member.AttendTime > 0
               select new GuildAttendanceInfo { charNo = member.Character, attendTime = member.AttendTime },
        ],
    });

    private void Attend(Player player, Guild guild, CS_GuildAttend request)
    {
        var member = guild.Find(player.Character)!;
        // A time above zero is itself the mark of having attended, so there is no separate flag to
        // keep in step.
        if (member.AttendTime > 0)
        {
            player.Refuse<SC_GuildAttend>(FAILED_PROHIBIT);
            return;
        }

        member.AttendTime = Clock.Epoch;
        player.Send(new SC_GuildAttend { result = SUCCESSED });
        // Sent after the time is set, so the list already holds the player's own entry.
        ListAttendance(player, guild);
    }

    /// <summary>What it is goes by how many attended yesterday.</summary>
    private void ClaimForAttendance(Player player, Guild guild, CS_GuildAttendanceRewardReceive request)
    {
        var (character, member) = (player.Character, guild.Find(player.Character)!);
        // Relies on rows in rising order of AttendCount. With steps at 5, 10 and 20, twelve
        // attendants yesterday give the step of 10; four give null, and the claim is refused
        // without using up the mark.
        var step = Tables.Rows<GuildAttendanceRewardData>().LastOrDefault(row => row.AttendCount <= guild.Record.AttendedYesterday);
        if (member.HasAttendanceReward || step is null)
        {
            player.Refuse<SC_GuildAttendanceRewardReceive>(FAILED_NOT_EXIST);
            return;
        }

        member.HasAttendanceReward = true;
        player.Send(new SC_GuildAttendanceRewardReceive
        {
            result = SUCCESSED,
            rewardLevel = step.RewardLv,
            rewards = World.Grant(character, E_REWARD_WHY.GUILD_ATTENDANCE, [.. World.Get<Packages>().ContentsOf(character, step.PackageIndex)]),
        });
    }

    private void Donate(Player player, Guild guild, CS_GuildDonation request)
    {
        var (character, member) = (player.Character, guild.Find(player.Character)!);
        var (gold, relics) = (request.donationGold, request.donationRelic);
        // The sum is null as soon as one of the two amounts is invalid, and the fallback covers
        // the whole sum. One bad amount therefore spoils the entire donation, and so does giving
        // nothing of either.
        var points = PointsFor(E_GUILD_DONATION_METHOD_TYPE.GOLD, gold) + PointsFor(E_GUILD_DONATION_METHOD_TYPE.RELIC_PIECE, relics) ?? 0;
        // The first failing test names the refusal. The limits are compared as long so that the
        // sums cannot overflow, and reaching a limit exactly is still allowed.
        var result = points <= 0 ? FAILED_WRONG_INPUT1
            : HasJoinedToday(guild, member) ? FAILED_GUILD_DOANTION_JOIN_TODAY
            : member.DayGold + (long)gold > Limit("GuildDonationGoldLimit") || member.DayRelics + (long)relics > Limit("GuildDonationRelicLimit") ? FAILED_GUILD_DONATION_DAILY_LIMIT
            : SUCCESSED;
        // Gold and relics are paid in one call, and the day's counters move only after it
        // succeeds, so a refused payment uses up none of the daily limit.
        if (result == SUCCESSED)
            World.TryPay(character, out result, new Money(E_PRICE_TYPE.COIN, gold), new Money(E_PRICE_TYPE.RELIC_PIECE, relics));
        if (result != SUCCESSED)
        {
            player.Refuse<SC_GuildDonation>(result);
            return;
        }

        (member.DayGold, member.DayRelics) = (member.DayGold + gold, member.DayRelics + relics);
        player.Send(new SC_GuildDonation
        {
            result = SUCCESSED,
            retCoin = character.Balance(CurrencyType.Gold),
            retRelicCount = character.Balance(CurrencyType.RelicPiece),
            addDonationPoint = points,
            dayDonationGold = member.DayGold,
            dayDonationRelic = member.DayRelics,
        });
        Guilds.AddFunds(guild, gold, relics);
        Guilds.AddDonation(guild, member, points);
        // Each currency makes its own piece of news, and one that was not given makes none.
        if (gold > 0)
            Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GOLD_DONATION, character, count: gold);
        if (relics > 0)
            Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.RELIC_PIECE_DONATION, character, count: relics);

        long Limit(string key) => Tables.Config(key).IntValue;
    }

    /// <summary>Null when the amount is not made of whole steps.</summary>
    private int? PointsFor(E_GUILD_DONATION_METHOD_TYPE type, int amount)
    {
        // First throws when the table has no row for the method, so both methods need one.
        var step = Tables.Rows<GuildDonationData>().First(row => row.RewardType == (int)type);
        // With a step of 1000 worth 10 points, 3000 gives 30, 0 gives 0 and 1500 gives null.
        return amount >= 0 && amount % step.MinDonationCount == 0 ? amount / step.MinDonationCount * step.AddPoint : null;
    }

    /// <summary>Nobody joins a guild for a day to support it. Its founder may do so from the first day.</summary>
    private bool HasJoinedToday(Guild guild, GuildMember member) =>
        member.JoinTime >= ServerClock.ToEpoch(Clock.StartOf(Clock.Day)) && member.JoinTime > guild.Record.CreateTime;

    private void ClaimForDonations(Player player, Guild guild, CS_GuildDonationRewardReceive request)
    {
        var (character, week) = (player.Character, guild.Find(player.Character)!.LastWeek);
        if (week.HasDonationReward)
        {
            player.Refuse<SC_GuildDonationRewardReceive>(FAILED_NOT_EXIST);
            return;
        }

        week.HasDonationReward = true;
        var row = Tables.Rows<GuildDonationRewardData>()[0];
        // Whole standards count, but at least one: with a standard of 100, 350 donated gives 3
        // packages, while 40 or nothing gives 1. Each amount in the package is multiplied by this.
        var count = Math.Max(week.Donation / row.DonationStandard, 1);
        player.Send(new SC_GuildDonationRewardReceive
        {
            result = SUCCESSED,
            rewardCount = count,
            rewards = World.Grant(character, E_REWARD_WHY.GUILD_DONATION, [.. World.Get<Packages>().ContentsOf(character, row.PackageIndex).Select(reward => reward with { amount = (uint)(reward.amount * count) })]),
        });
    }

    private void Grow(Player player, Guild guild, CS_GuildGrowUp request)
    {
        // Only the refusal is sent here; on success TryGrow itself answers the manager.
        if (!TryGrow(guild, player.Character, request.relicUseCount, out var result))
            player.Refuse<SC_GuildGrowUp>(result);
    }

    /// <summary>Turns the guild's relic pieces into experience.</summary>
    public bool TryGrow(Guild guild, Character manager, int relics, out E_RESULT result)
    {
        var (record, unit, levels) = (guild.Record, Tables.Config(Keys.GuildGrowthRelicPiece).IntValue, Tables.Rows<GuildLevelData>());
        result = relics > 0 && relics % unit == 0 ? SUCCESSED : FAILED_WRONG_INPUT1;
        // The amount is tested before TrySpend, so a wrong one costs the guild nothing. TrySpend
        // replaces result with its own reason when it fails.
        if (result != SUCCESSED || !Guilds.TrySpend(guild, 0, relics, out result))
            return false;

        // The old level is taken before the record changes, as the level-up tests below compare
        // against it.
        var (added, oldLevel) = (relics / unit * (long)Tables.Config(Keys.GuildGrowthExp).IntValue, record.Level);
        // Experience stops at the last row's MaxExp, so relics spent beyond that add nothing to
        // the record.
        record.Experience = Math.Min(record.Experience + added, levels[^1].MaxExp);
        // The level is the first row whose MaxExp is still above the experience: with 100 and 250
        // as the first two, exactly 100 already gives the second. At the cap no row qualifies and
        // the last is used. The outer Max keeps the level from falling.
        record.Level = Math.Max(record.Level, (levels.FirstOrDefault(row => row.MaxExp > record.Experience) ?? levels[^1]).Lv);

        // The client counts the levels gained from the one that it still shows.
        World.PlayerOf(manager)?.Send(new SC_GuildGrowUp
        {
            result = SUCCESSED,
            relicUseCount = relics,
            relicUseAfterCount = (int)record.Relics,
            addExp = added,
            totalExp = record.Experience,
            isLevelUp = record.Level > oldLevel,
            level = record.Level,
        });
        Guilds.Tell(guild, new SC_GuildGrowUpDelivery { guildNo = guild.Number, level = record.Level, exp = record.Experience });
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_EXP_UP, manager, count: added);
        if (record.Level > oldLevel)
            Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_LEVEL_UP, manager, count: record.Level);
        return true;
    }

    /// <summary>The member's part of what the guild put aside last week, by what he did for it, and a bonus for his rank.</summary>
    private void ClaimShares(Player player, Guild guild, CS_GuildMemberWeeklyRewardReceive request)
    {
        var (character, mine, all) = (player.Character, guild.Find(player.Character)!.LastWeek, guild.Record.LastWeek);
        if (mine.HasShares)
        {
            player.Refuse<SC_GuildMemberWeeklyRewardReceive>(FAILED_NOT_EXIST);
            return;
        }

        mine.HasShares = true;
        // The lower bound of 1 avoids dividing by zero after a week without donations or activity.
        // A member who weighs 300 of the guild's 1200 gets a part of 0.25.
        var part = Weigh(mine.Donation, mine.Activity) / (double)Math.Max(Weigh(all.Donation, all.Activity), 1);
        var rate = BonusRate(mine.Type) / HundredPercent;
        player.Send(new SC_GuildMemberWeeklyRewardReceive
        {
            result = SUCCESSED,
            charNo = character.Number,
            lastWeekGuildMemberDonationPoint = mine.Donation,
            lastWeekGuildMemberActivityPoint = mine.Activity,
            lastWeekGuildMemberType = mine.Type,
            resultReward = World.Grant(character, E_REWARD_WHY.GUILD_WEEKLY_REWARD,
            [
                Share(E_REWARD_TYPE.COIN, all.Gold),
                Share(E_REWARD_TYPE.GUILD_MARK, all.Relics),
                Share(E_REWARD_TYPE.EMERALD, all.Emeralds),
            ]),
        });

        // The part is rounded down, so 0.25 of 1001 gives 250. The bonus is worked out from the
        // guild's whole amount, not from the member's part.
        Reward Share(E_REWARD_TYPE type, long amount) => Reward.Of(type, (long)Math.Floor(amount * part) + UI_GuildWeekReward_Popup.CalcBonusAmount(amount, rate));
    }

    /// <summary>
    /// Widened to long before multiplying, so that a whole guild's figures times the rate do not
    /// overflow.
    /// </summary>
    private long Weigh(int donation, int activity) =>
        (long)donation * Tables.Config(Keys.GuildMemberWeeklyDonationRate).IntValue + (long)activity * Tables.Config(Keys.GuildMemberWeeklyActivityRate).IntValue;

    /// <summary>
    /// A member type without a configured key gets no bonus.
    /// </summary>
    private int BonusRate(E_GUILD_MEMBER_TYPE type) => UI_GuildWeekReward_Popup.BonusRateKeyOf(type) is { } key ? Tables.Config(key).IntValue : 0;
}
