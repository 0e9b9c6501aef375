/*
 * Checks how a server copes when its clock was 100 days ahead and is then set back. Each test
 * keeps the right time in a local, restarts the server 100 days later, does things that leave
 * times in the account file, restarts at the right time and looks at what a client is told. The
 * accounts stay the same throughout, so the last server meets times that lie in its future. It
 * must neither make players wait for them nor give again what they have already taken.
 */
using Server;
using static E_RESULT;

namespace Tests.Server;

/// <summary>The device's date was wrong once, or a developer had moved the clock.</summary>
public class WrongDateTests : ServerTest
{
    private const E_TICKET_TYPE Ticket = E_TICKET_TYPE.ARENA_PVP;

    [Fact]
    public void A_clock_that_was_ahead_once_neither_holds_anybody_up_nor_pays_twice()
    {
        // The listeners added to two servers below count into the same variable.
        var (right, days) = (server.Now, 0);
        var hero = server.Give(new() { Serial = "Early", Name = "Early", HasDailyRewards = true });
        Restart(settings => settings with { StartTime = right.AddDays(100) });
        Assert.Equal((SUCCESSED, SUCCESSED, 5, 6), Play());

        Restart(settings => settings with { StartTime = right });
        server.Run(world => world.AddListener<DayBegan>(_ => days++, 0));
        // Attendance and gift still count as taken and no ticket has been added, but the runes
        // stay 6 hours and not 100 days longer.
        Assert.Equal((FAILED_INVALID_USER_HOST_STATE, FAILED_SHOP_PURCHASE_LIMIT, 0, 6), Play());

        // What was mended is stored, so the days that follow are like any others.
        server.Advance(TimeSpan.FromHours(13));
        Restart();
        // Listeners end with their server, so the restarted one needs its own.
        server.Run(world => world.AddListener<DayBegan>(_ => days++, 0));
        server.Advance(TimeSpan.FromHours(24));
        Assert.Equal((SUCCESSED, SUCCESSED, 5, 6), Play());
        // From noon, the 13 hours and the 24 hours bring one new day each. Neither setting the
        // clock back nor restarting adds another.
        Assert.Equal(2, days);

        // Takes the daily rewards, uses up the tickets, and looks at how many hours the runes stay.
        (E_RESULT Attendance, E_RESULT Gift, int Tickets, int RuneHours) Play()
        {
            using var player = new ThinClient();
            player.LogIn(server, "Early");
            player.Enter(hero);
            // Drops what arrived on entering. Ask returns the first message of its class, which
            // could otherwise be an older one.
            player.TakeAll();
            var attendance = player.Ask<SC_AttendanceMonth>(new CS_AttendanceMonthCheck()).result;
            var gift = ShopTests.Order(player, server, "Early", ShopTests.DailyGift).eResult;
            var runes = player.Ask<SC_RuneShopRenew>(new CS_RuneShopRenew()).expiredEpochTime;
            return server.Run(world =>
            {
                var (tickets, character) = (world.Get<Tickets>(), world.Players[0].Character);
                var count = tickets.CountOf(character, Ticket);
                // Leaves none, so the next round counts just what has been added since.
                tickets.Add(character, Ticket, -count);
                return (attendance, gift, count, (runes - world.Clock.Epoch) / 3600);
            });
        }
    }

    [Fact]
    public void A_date_that_is_set_back_brings_back_no_day_and_takes_nothing()
    {
        const int Buff = 8000001, BuffSeconds = 30;
        var right = server.Now;
        var hero = server.Give(new() { Serial = "Early", Name = "Early" });
        // Bought at the right time, so it shows whether the 100 days make a purchase disappear for
        // good.
        server.Run(world => world.Accounts.FindCharacter(hero)!.State<OwnedWeekPackages>().All.Add(
            new() { productIndex = world.Tables.Rows<ShopWeeksPackageData>()[0].ProductIndex, purchaseEpochTime = world.Clock.Epoch }));

        Restart(settings => settings with { StartTime = right.AddDays(100) });
        // Wait returns the earliest vigor message, sent on entering, so this is the amount before
        // the 7 are spent.
        var full = Play(static world =>
        {
            var character = world.Players[0].Character;
            world.Get<Vigors>().Spend(character, 7);
            world.Get<PlayingTime>().PassToday(character);
            world.Get<LastingBuffs>().Give(world.Players[0].Actor!, world.Tables.Find<StateData>(Buff)!);
            character.State<AchievementBook>().Paid.Add(DailyOf(world));
        }).Vigor;

        Restart(settings => settings with { StartTime = right });
        // The 7 stay spent, since going back refills nothing. The value int.MaxValue shows that
        // the mark set by PassToday still holds, and the 1 that the package is still owned.
        Assert.Equal((full - 7, int.MaxValue, 1), Play(static world =>
        {
            // The buff was given at the wrong date and would end 100 days from now; it has to have
            // its 30 seconds from the right time instead.
            Assert.Equal(BuffSeconds, (world.Players[0].Actor!.States.Single(static state => state.Row.Index == Buff).End - world.Clock.Now).TotalSeconds);
            Assert.Contains(DailyOf(world), world.Players[0].Character.State<AchievementBook>().Paid);
        }));

        static int DailyOf(global::Server.World world) => world.Tables.Rows<AchieveRawData>().First(static row => row.TurnType == AchieveTurnType.Day).Index;

        (uint Vigor, int RewardedTime, int Packages) Play(Action<global::Server.World> act)
        {
            using var player = new ThinClient();
            player.LogIn(server, "Early");
            // Enter is of no use here, because it takes the SC_CharacterSelect that holds the
            // number of packages.
            player.Send(new CS_CharacterSelect { charNo = hero });
            var packages = player.Wait<SC_CharacterSelect>().weeksPackageNum;
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
            server.Run(act);
            return (player.Wait<SC_CharacterVigor>().vigor, player.Wait<SC_CharacterPlayingTimeReward>().rewardedTime, packages);
        }
    }

    [Fact]
    public void What_was_begun_meanwhile_takes_no_longer()
    {
        var right = server.Now;
        Restart(settings => settings with { StartTime = right.AddDays(100) });
        var player = Play(CraftTests.Crafter);
        // The craft begins at the wrong date, so its end lies more than 100 days after the right
        // one.
        player.Ask<SC_CraftItem>(new CS_CraftItem { craftDesignIndex = CraftTests.Potions, count = 1 });
        // Provides the cash for the feast that is bought next.
        server.Run(static world => world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.CHAR_CASH, 100)));
        Assert.Equal(SUCCESSED, player.Ask<SC_PlazaFeastBuy>(new CS_PlazaFeastBuy { feastIndex = 250002, buyingMsg = "" }).result);
        // Belongs to the same account as the player, who can therefore ask for its removal.
        var unwanted = server.Give(new() { Serial = "Player1", Name = "Unwanted" });
        Assert.Equal(SUCCESSED, player.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = unwanted }).eResult);
        // Plants times that no short play would leave: a raid cleared in a week of the wrong date,
        // a package with rewards received up to day 101 though bought at the right time, and a
        // moment of joining moved on by one.
        var (hero, package) = server.Run(world =>
        {
            var (character, row) = (world.Players[0].Character, world.Tables.Rows<ShopWeeksPackageData>()[0]);
            character.State<DimensionLog>().Cleared[world.Tables.Rows<DimensionRaidRuleData>()[0].Index] = ServerClock.ToEpoch(world.Clock.StartOf(world.Clock.Week * 7));
            character.State<OwnedWeekPackages>().All.Add(new() { productIndex = row.ProductIndex, purchaseEpochTime = ServerClock.ToEpoch(right), lastRecvDay = 101 });
            world.Get<GuildJoining>().Found(character, "Wolves", [E_GUILD_CATEGORY.PvE]).Members[0].JoinTime++;
            return (character.Number, row.ProductIndex);
        });

        Restart(settings => settings with { StartTime = right });
        using var again = new ThinClient();
        again.LogIn(server, "Player1");
        again.Enter(hero);
        // The lower bound shows that the clearing is kept, the upper one that it no longer lies
        // ahead.
        Assert.InRange(again.Wait<SC_DimensionRaidPlayInfo>().infoVec.Single().lastClearRankStartEpoch, 1, ServerClock.ToEpoch(right));
        // The feast was bought at the wrong date and now ends one hour after the right one.
        Assert.Equal(ServerClock.ToEpoch(right.AddHours(1)), again.Wait<SC_PlazaFeastOffered>().expireEpoch);
        // One day has to be enough for both the removal and the craft, which would take about 100
        // more if their stored times still held.
        server.Advance(TimeSpan.FromDays(1));
        Assert.Null(server.Run(world => world.Accounts.FindCharacter(unwanted)));
        Assert.True(again.Wait<SC_CompleteToCraftItem>().results.Single().isSuccess);
        // This donation and the reward below go through at once, although the membership and the
        // package carry marks from the wrong date.
        Assert.Equal(SUCCESSED, again.Ask<SC_GuildDonation>(new CS_GuildDonation { donationGold = 1000 }).result);
        Assert.Equal(SUCCESSED, again.Ask<SC_ShopWeeksPackageRecvReward>(new CS_ShopWeeksPackageRecvReward { productIndex = package }).result);
    }

    [Fact]
    public void Neither_a_job_change_nor_a_weekly_prize_waits_for_the_wrong_date()
    {
        var right = server.Now;
        Restart(settings => settings with { StartTime = right.AddDays(100) });
        var player = Play(new() { Level = 22, Awakenings = 2, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, AwakeningTests.JobChangeScroll)] });
        // The job change has to name the scroll by its serial, which is known once the server has
        // handed the scroll out.
        var (hero, scroll) = server.Run(static world =>
        {
            world.Players[0].Character.State<DimensionLog>().Cleared[world.Tables.Rows<DimensionRaidRuleData>()[0].Index] = world.Clock.Epoch;
            return (world.Players[0].Character.Number, world.Players[0].Character.State<Bag>().StackOf(AwakeningTests.JobChangeScroll).itemSerial);
        });
        // Starts a waiting time that is reckoned from the wrong date.
        Assert.Equal(SUCCESSED, player.Ask<SC_CharacterJobChange>(new CS_CharacterJobChange { itemSerialMaterial = scroll, changeCharIndex = AwakeningTests.DefenceBranch }).eResult);

        Restart(settings => settings with { StartTime = right });
        using var again = new ThinClient();
        again.LogIn(server, "Player1");
        again.Send(new CS_CharacterSelect { charNo = hero });
        // The wait still has to run, hence at least 1, but must end within a day of the right
        // time, with a minute to spare.
        Assert.InRange(again.Wait<SC_CharacterSelect>().jobChangeCoolTimeExpire, 1, ServerClock.ToEpoch(right.AddDays(1).AddMinutes(1)));
        Assert.InRange(again.Wait<SC_DimensionRaidPlayInfo>().infoVec.Single().lastClearRankStartEpoch, 1, ServerClock.ToEpoch(right));
    }
}
