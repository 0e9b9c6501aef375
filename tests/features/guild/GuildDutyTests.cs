/*
 * Checks donations, attendance, weekly shares, buffs, growth, succession and rankings of a guild
 * by sending requests from two thin clients and comparing the replies with what the server holds.
 * The constructor sets up the same guild for each test. Ask returns the reply to a request, Wait
 * picks up news that reaches a client unasked, and server.Run sets or reads state directly. Time
 * moves by server.Advance, so the tests step over the limits of days and weeks by hand. AfterKill
 * is used where a result must outlast the server.
 */
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests;

/// <summary>What members give to their guild and get from it. Their guild is called Wolves, and "Player1" leads it.</summary>
public sealed class GuildDutyTests : ServerTest
{
    /// <summary>
    /// Both clients start with these, and the expected sums count from them: 500 pieces less 100
    /// donated leave 400, and 20 marks with 2 for attendance make 22.
    /// </summary>
    private static readonly Reward[] Relics = [Reward.Of(E_REWARD_TYPE.RELIC_PIECE, 500), Reward.Of(E_REWARD_TYPE.GUILD_MARK, 20)];

    private readonly ThinClient master, member;

    public GuildDutyTests()
    {
        (master, member) = (Play(new() { Gold = 500_000, Rewards = Relics }), Play(new() { Gold = 500_000, Rewards = Relics }));
        server.Run(world =>
        {
            var joining = world.Get<GuildJoining>();
            var guild = joining.Found(Character(world, 1), "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            joining.Admit(guild, Character(world, 2));
            // The founder stands at index 0, so this is Player2. His join time moves on by one
            // unit, which sets him behind the founder even if both joined at the same moment.
            guild.Members[1].JoinTime++;
            return guild.Number;
        });
    }

    [Fact]
    public void Donations_reach_the_guild_whole_and_within_the_days_limit()
    {
        // On the day of joining a donation is refused, which is why the test of the week also lets
        // a day pass before its donations.
        Assert.Equal(FAILED_GUILD_DOANTION_JOIN_TODAY, Donate(member, 1000, 0).result);
        server.Advance(TimeSpan.FromDays(1));

        // Refused are nothing at all, a negative amount even beside 10 pieces, and 1500, which is
        // no whole number of thousands. Select is lazy, so the requests go out in turn while
        // Assert.Equal walks the sequence.
        Assert.Equal([FAILED_WRONG_INPUT1, FAILED_WRONG_INPUT1, FAILED_WRONG_INPUT1], new[] { (0, 0), (-1000, 10), (1500, 0) }.Select(gift => Donate(member, gift.Item1, gift.Item2).result));
        var reply = Donate(member, 60_000, 100);
        // A thousand gold is one point, as the next day's 50,000 shows by lifting 110 to 160. So
        // 60 of these points come from the gold and 50 from the 100 pieces.
        Assert.Equal((SUCCESSED, 110, 440_000, 400), (reply.result, reply.addDonationPoint, reply.retCoin, reply.retRelicCount));
        Assert.Equal(FAILED_GUILD_DONATION_DAILY_LIMIT, Donate(member, 50_000, 0).result);
        Assert.Equal((60_000, 100), master.Wait<SC_GuildResourceAddDelivery>() is var funds ? (funds.guildGold, funds.guildRelicPiece) : default);
        master.Wait<SC_GuildSubContentInfo>(static figures => figures.info is { thisWeekRank: > 0, donationPointThisWeekTotal: 110 });
        Assert.Equal(110, master.Wait<SC_GuildDonationDelivery>().thisWeekDonationPoint);

        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(SUCCESSED, Donate(member, 50_000, 0).result);
        // Gold is 60,000 + 50,000; the refused 50,000 of the day before left no trace.
        Assert.Equal((110_000, 100, 160), AfterKill(world => Guild(world).Record is var record ? (record.Gold, record.Relics, record.ThisWeek.Donation) : default));
    }

    [Fact]
    public void Attendance_pays_the_next_day_once()
    {
        Assert.Equal([SUCCESSED, FAILED_PROHIBIT], new[] { member, member }.Select(player => player.Ask<SC_GuildAttend>(new CS_GuildAttend()).result));
        // One entry for two requests: the refused attendance is not counted again, and the master
        // has not attended.
        Assert.Single(master.Ask<SC_GuildMemberAttendanceList>(new CS_GuildMemberAttendanceList()).memberArr);
        Assert.Equal(FAILED_NOT_EXIST, Claim(member).result);

        server.Advance(TimeSpan.FromDays(1));
        var reward = Claim(member);
        Assert.Equal((SUCCESSED, 1, 22), (reward.result, reward.rewardLevel, reward.rewards.remainGuildMark));
        Assert.Equal(FAILED_NOT_EXIST, Claim(member).result);

        static SC_GuildAttendanceRewardReceive Claim(ThinClient player) => player.Ask<SC_GuildAttendanceRewardReceive>(new CS_GuildAttendanceRewardReceive());
    }

    /// <summary>The parts add up to what was put aside; the bonus for a rank comes on top.</summary>
    [Fact]
    public void A_week_ends_with_shares_a_rank_reward_and_a_reward_for_donations()
    {
        // Large enough to put Wolves ahead of the residents' guilds, which could otherwise win the
        // week and its double share.
        const int MoreThanResidents = 1_000_000;
        server.Advance(TimeSpan.FromDays(1));
        Donate(master, 30_000, 0);
        Donate(member, 10_000, 0);
        server.Run(world =>
        {
            // Written after the donations, so that whatever they added to these fields is replaced
            // and the parts come out even: the master has 3 of 4 million, the member 1.
            var record = Guild(world).Record;
            (record.ThisWeek.Gold, record.ThisWeek.Activity) = (1000, 4 * MoreThanResidents);
            (record.Members[0].ThisWeek.Activity, record.Members[1].ThisWeek.Activity) = (3 * MoreThanResidents, MoreThanResidents);
            return 0;
        });
        // Drops the lists received so far; otherwise the Wait below could return one with the
        // points of the old week.
        member.TakeAll<SC_GuildMemberList>();
        server.Advance(TimeSpan.FromDays(6));
        Assert.Equal([0, 0], member.Wait<SC_GuildMemberList>().memberArr.Select(static other => other.weeklyDonationPoint));

        // The first guild of the week shares out twice as much.
        var (big, small) = (Shares(master), Shares(member));
        // The 1000 put aside are doubled to 2000, of which three quarters are 1500 and one quarter
        // is 500. The 400 on top go to the master, and his 30 points stem from his 30,000 gold.
        Assert.Equal((SUCCESSED, 1500 + 400, 30), (big.result, GoldOf(big), big.lastWeekGuildMemberDonationPoint));
        Assert.Equal((SUCCESSED, 500), (small.result, GoldOf(small)));
        Assert.Equal(FAILED_NOT_EXIST, Shares(member).result);

        Assert.Equal(1, master.Ask<SC_GuildDonationRewardReceive>(new CS_GuildDonationRewardReceive()).rewardCount);
        Assert.Equal([670501], member.Ask<SC_RankReward>(new CS_RankReward { rank_index = E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK }).rankRewardIndexes);

        static SC_GuildMemberWeeklyRewardReceive Shares(ThinClient player) => player.Ask<SC_GuildMemberWeeklyRewardReceive>(new CS_GuildMemberWeeklyRewardReceive());
        // Single throws when the reply has no entry for coins or more than one, so a share paid in
        // two entries would fail here.
        static long GoldOf(SC_GuildMemberWeeklyRewardReceive reply) => reply.resultReward.rewardInvenWithoutItemArr.Single(reward => reward.type == E_REWARD_TYPE.COIN).amount;
    }

    [Fact]
    public void What_was_earned_is_still_due_when_the_server_was_off_for_a_week()
    {
        server.Run(world =>
        {
            // The master has 10 of the guild's 10 points of activity, so the whole share is his.
            // His attendance is set directly, without a request.
            var record = Guild(world).Record;
            (record.ThisWeek.Gold, record.ThisWeek.Activity, record.Members[0].ThisWeek.Activity, record.Members[0].AttendTime) = (1000, 10, 10, world.Clock.Epoch);
            return 0;
        });
        // Thirteen days pass in one step, beyond the first week but short of two, and both claims
        // must still be open.
        server.Advance(TimeSpan.FromDays(13));
        Assert.Equal(SUCCESSED, master.Ask<SC_GuildMemberWeeklyRewardReceive>(new CS_GuildMemberWeeklyRewardReceive()).result);
        Assert.Equal(SUCCESSED, master.Ask<SC_GuildAttendanceRewardReceive>(new CS_GuildAttendanceRewardReceive()).result);
    }

    [Fact]
    public void Buffs_cost_the_guild_and_then_those_who_buy_them()
    {
        Assert.Equal(FAILED_PROHIBIT, member.Ask<SC_GuildBuffActive>(new CS_GuildBuffActive { category = 1 }).result);
        // The million named in the request does not help: the guild has no such funds, and the
        // server goes by its own record.
        Assert.Equal(FAILED_GUILD_NOT_ENOUGH_RESOURCE, master.Ask<SC_GuildBuffActive>(new CS_GuildBuffActive { category = 1, nowGuildGold = 1_000_000 }).result);
        server.Run(world => world.Get<Guilds>().AddFunds(Guild(world), 100_000, 100));
        Assert.Equal(SUCCESSED, master.Ask<SC_GuildBuffActive>(new CS_GuildBuffActive { category = 1 }).result);
        Assert.Equal(1, member.Wait<SC_GuildBuffDelivery>().buffLevel);
        // Level 2 is not the buff's present level and counts as wrong input. Level 1 is, so that
        // request gets as far as the check of the guild's level.
        Assert.Equal([FAILED_WRONG_INPUT1, FAILED_GUILD_NOT_ENOUGH_LEVEL], new ushort[] { 2, 1 }
            .Select(level => master.Ask<SC_GuildBuffLevelUp>(new CS_GuildBuffLevelUp { category = 1, nowBuffLevel = level }).result));

        Assert.Equal(FAILED_WRONG_INPUT1, member.Ask<SC_GuildMemberBuyBuff>(new CS_GuildMemberBuyBuff { category = 1, buffLevel = 3 }).result);
        // A buff costs its buyer 5 marks: 20 fall to 15 here, and to 10 with the gift below, which
        // reaches Player1 as a letter.
        Assert.Equal(15, member.Ask<SC_GuildMemberBuyBuff>(new CS_GuildMemberBuyBuff { category = 1, buffLevel = 1 }).rewards.remainGuildMark);
        var gift = member.Ask<SC_GuildMemberGiftBuff>(new CS_GuildMemberGiftBuff { category = 1, buffLevel = 1, targetCharNo = Number(1) });
        Assert.Equal((SUCCESSED, 10), (gift.result, gift.retGuildMark));
        Assert.Equal(660111u, server.Run(world => world.Get<Mails>().LettersOf(Character(world, 1))[0].Reward.refIndex));
    }

    [Fact]
    public void Relic_pieces_make_the_guild_grow()
    {
        server.Run(world => world.Get<Guilds>().AddFunds(Guild(world), 0, 125));
        // The guild holds 125 pieces, yet 15 are refused. The 120 below are taken at 5 experience
        // each, which makes 600 and leaves 5 pieces.
        Assert.Equal(FAILED_WRONG_INPUT1, master.Ask<SC_GuildGrowUp>(new CS_GuildGrowUp { relicUseCount = 15 }).result);
        var growth = master.Ask<SC_GuildGrowUp>(new CS_GuildGrowUp { relicUseCount = 120 });
        Assert.Equal((600, true, 2, 5), (growth.addExp, growth.isLevelUp, growth.level, growth.relicUseAfterCount));
        Assert.Equal((2, 600), member.Wait<SC_GuildGrowUpDelivery>() is var news ? (news.level, news.exp) : default);
        Assert.Equal(E_GUILD_NEWS_TYPE.GUILD_LEVEL_UP, member.Ask<SC_GuildNews>(new CS_GuildNews { page = 1 }).newsInfo[0].newsType);
    }

    [Fact]
    public void Only_the_heir_takes_the_place_of_a_master_who_has_been_away_for_a_week()
    {
        Assert.Equal(FAILED_GUILD_MASTER_LOGIN_WITHIN_7DAYS, Look().result);
        // Logging the master out begins his absence. Until it has lasted long enough, even the
        // heir is refused.
        server.Run(world => world.Get<Characters>().Deselect(world.PlayerOf(Character(world, 1))!));
        Assert.NotEqual(SUCCESSED, Take(2));
        server.Advance(TimeSpan.FromDays(8));
        Assert.Equal((SUCCESSED, "Player2"), (Look().result, Look().candidate.charNick));
        // Player1 is the absent master himself, so naming him fails even now that the place is
        // open.
        Assert.NotEqual(SUCCESSED, Take(1));
        Assert.Equal(SUCCESSED, Take(2));
        Assert.Equal(Number(2), AfterKill(world => Guild(world).Record.Master));

        SC_GuildCheckMasterLastLogoutTime Look() => member.Ask<SC_GuildCheckMasterLastLogoutTime>(new CS_GuildCheckMasterLastLogoutTime());
        E_RESULT Take(int player) => member.Ask<SC_GuildMasterChangeBySystem>(new CS_GuildMasterChangeBySystem { charNo = Number(player) }).result;
    }

    [Fact]
    public void Rankings_come_in_pages_and_find_the_own_guild()
    {
        // Added on the server without a donation request, so neither the day of joining nor the
        // member's gold stands in the way of the first rank.
        server.Run(world => world.Get<Guilds>().AddDonation(Guild(world), Guild(world).Members[0], 5000));
        var first = master.Ask<SC_GuildRankBoard>(new CS_GuildRankBoard { rank_index = E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK, page = 0 });
        Assert.Equal(("Wolves", 1, 1), (first.guildScoreArr[0].guildName, (int)first.guildScoreArr[0].rank, first.page));
        Assert.True(first.topBoardTotalCount > 1);
        Assert.Contains(Mine(master).guildScoreArr, entry => entry.guildName == "Wolves");
        Assert.Empty(Mine(Play()).guildScoreArr);
        // Part of the name in small letters is enough, and Assert.Single makes sure that no other
        // guild comes with it.
        Assert.Equal("Wolves", Assert.Single(member.Ask<SC_GuildRankListSearch>(new CS_GuildRankListSearch { rank_index = E_RANK_INDEX.GUILD_RANK, guildName = "wolv" }).guildInfoArr).guildName);

        // This request has a type of its own but is answered like the board, so both replies are
        // read alike. A player without a guild gets an empty list.
        static SC_GuildRankBoard Mine(ThinClient player) => player.Ask<SC_GuildRankBoard>(new CS_GuildRankListMine { rank_index = E_RANK_INDEX.GUILD_RANK });
    }

    /// <summary>
    /// Looks the guild up anew on each call, so that no test goes on with an object of a server
    /// that has been killed.
    /// </summary>
    private static Guild Guild(global::Server.World world) => world.Get<Guilds>().Find("Wolves")!;

    private static Character Character(global::Server.World world, int player) => world.Accounts.FindCharacter($"Player{player}")!;

    private static SC_GuildDonation Donate(ThinClient player, int gold, int relics) => player.Ask<SC_GuildDonation>(new CS_GuildDonation { donationGold = gold, donationRelic = relics });

    private long Number(int player) => server.Run(world => Character(world, player).Number);
}
