/*
 * Checks the castle sieges on the server through bare packets, without any screens. Time is moved
 * by Minutes, whose steps add up to a place within the hourly round, so the order of the waits
 * decides what is allowed. Lead sets up the master of the guild Wolves, and Bid and Refusal send
 * the same request but expect opposite answers. Where neither suits, a test reaches into the
 * server's world to found guilds or settle a siege. Return kills the server and logs in again,
 * which shows that a step already done survives and is not done twice.
 */
using Server;
using static E_RESULT;
using static E_SIEGE_BID_STATUS;

namespace Tests.Server;

// A round begins each full hour: bids from ten past, the siege at 35 past.
public sealed class CastleTests : ServerTest
{
    /// <summary>
    /// What a guild has when its tests begin. Lead writes it straight into the guild's record, so
    /// the checks of its gold can be exact.
    /// </summary>
    private const long Funds = 10_000;

    [Fact]
    public void A_guild_bids_takes_it_back_to_the_coin_and_bids_again()
    {
        // Still before ten past, so the first bid is refused for its time alone: the same bid of
        // 2000 on castle 2 is accepted at the end of this test.
        var master = Lead();
        Assert.Equal(FAILED_PROHIBIT, Refusal(master, 2, 2000));
        Minutes(10);

        // Its own realm's, too little, no whole step, too much.
        Assert.Equal([FAILED_PROHIBIT, FAILED_WRONG_INPUT1, FAILED_WRONG_INPUT1, FAILED_GUILD_NOT_ENOUGH_GOLD], (E_RESULT[])
            [Refusal(master, 1, 2000), Refusal(master, 2, 1500), Refusal(master, 2, 2100), Refusal(master, 2, 50_000)]);

        var bid = Bid(master, 2, 9500);
        Assert.Equal((BIDDING, 9500, 2, 1), (bid.bidType, bid.biddingGuildCoin, bid.siegeIndex, bid.bidRank));
        // One bid for each guild, whichever castle it is for: this one names castle 3 while the
        // bid on castle 2 stands.
        Assert.Equal(FAILED_ALREADY_BIDDING_GUILD, Refusal(master, 3, 2000));
        // The coin leaves the guild with the bid and not with the siege. 500 of the 10,000 remain
        // until the bid is taken back.
        Assert.Equal(Funds - 9500, Gold);

        Assert.Equal(BIDDING_CANCEL, master.Ask<SC_SiegeBiddingDelivery>(new CS_SiegeBiddingCancel()).bidInfo.bidType);
        Assert.Equal(Funds, Gold);
        // A second cancellation finds no bid. If it were accepted, the 9500 might be paid back
        // twice.
        Assert.Equal(FAILED_PROHIBIT, master.Ask<SC_SiegeBiddingError>(new CS_SiegeBiddingCancel()).result);
        Assert.Equal(2000, Bid(master, 2, 2000).biddingGuildCoin);
    }

    /// <summary>Of five, of whom three may attack, the one who offered most has ended meanwhile. The last one has no bid any more.</summary>
    [Fact]
    public void The_bid_of_a_guild_that_is_gone_takes_nobodys_place()
    {
        var masters = Enumerable.Range(1, 5).Select(_ => Play(new() { Level = 25 })).ToList();
        server.Run(static world => world.Players.ForEach(player =>
        {
            var record = world.Get<GuildJoining>().Found(player.Character, $"Of{player.Character.Name}", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]).Record;
            (record.Gold, record.Level) = (Funds, 3);
        }));
        // One question is enough for all five, since the castles are then told to everybody, as
        // the test below shows.
        masters[0].Ask<SC_SiegeInfo>(new CS_SiegeInfo());
        Minutes(10);
        // Offers falling by 1000 give the ranks 1 to 5 in the order of the list, so each master's
        // place is known in advance.
        Assert.Equal([8000, 7000, 6000, 5000, 4000], masters.Select((master, place) => Bid(master, 2, 8000 - (1000 * place)).biddingGuildCoin));
        Assert.Equal(SUCCESSED, masters[0].Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave()).result);
        // He was fourth with 5000 and moves up when the first guild ends with its only member. The
        // last message counts, as earlier ones still carry the old rank.
        Assert.Equal(3, masters[3].TakeAll<SC_GuildSiegeBidInfo>()[^1].bidInfo.bidRank);
        // Now 25 past: bidding is over and the attackers are chosen. The second to the fourth get
        // the three places.
        Minutes(15);
        Assert.Equal(["OfPlayer2", "OfPlayer3", "OfPlayer4"], server.Run(static world => world.Get<Castles>().AttackersOf(2).Select(static guild => guild.Name).ToList()));
        Assert.Equal(0, masters[4].TakeAll<SC_GuildSiegeBidInfo>()[^1].bidInfo.guildNo);
    }

    [Fact]
    public void Everybody_hears_of_the_castles_as_soon_as_one_player_asks()
    {
        var (one, other) = (Play(new()), Play(new()));
        one.Ask<SC_SiegeInfo>(new CS_SiegeInfo());
        Assert.NotEmpty(other.Wait<SC_SiegeInfo>().siegeInfoList);
    }

    [Fact]
    public void Members_hear_of_the_bid_of_a_resident_who_leads_them()
    {
        var member = Play(new() { Gold = 1000 });
        // The member joins a guild that a resident of the world leads. He never bids himself, so
        // the message he waits for can only come from the bid his leader makes when the time has
        // come.
        server.Run(static world =>
        {
            world.Get<GuildLife>().Begin();
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Emberwatch")!, world.Players[0].Character);
        });
        member.Ask<SC_SiegeInfo>(new CS_SiegeInfo());
        Minutes(10);
        Assert.Equal(BIDDING, member.Wait<SC_SiegeBiddingDelivery>().bidInfo.bidType);
    }

    /// <summary>The server is killed between all steps.</summary>
    [Fact]
    public void A_guild_wins_a_castle_and_its_taxes_and_honor_are_paid_once()
    {
        var master = Lead();
        Minutes(10);
        Bid(master, 2, 2000);
        // From here on the old client is of no use, as its server has been killed. Each Return
        // hands out a new one, which must take its place.
        master = Return();
        Minutes(15);
        master = Return();
        Assert.Contains(master.Wait<SC_SiegeOffenceGuildInfo>().siegeOffenceGuildList, static guild => guild is { siegeIndex: 2, guildName: "Wolves" });

        var reinforcement = new CS_SiegeActiveReinforce { activeIndex = 860011, useCoin = 5000 };
        Assert.Equal(SUCCESSED, master.Ask<SC_SiegeActiveReinforce>(reinforcement).result);
        // The pattern only gives the message a name, so that level and experience are read from
        // one and the same message and Wait is called once.
        Assert.Equal((2, 100), (master.Wait<SC_SiegeActiveReinforceDelivery>().activeInfo is var info ? info.level : 0, (int)info.accumExp));
        // Another 10,000 are still accepted, but the next 5000 are not, although the same request
        // was good the first time.
        Assert.Equal(SUCCESSED, master.Ask<SC_SiegeActiveReinforce>(new CS_SiegeActiveReinforce { activeIndex = 860011, useCoin = 10_000 }).result);
        Assert.Equal(FAILED_WRONG_INPUT1, master.Ask<SC_SiegeActiveReinforce>(reinforcement).result);
        reinforcement.activeIndex = 860015;
        Assert.Equal(FAILED_PROHIBIT, master.Ask<SC_SiegeActiveReinforce>(reinforcement).result);

        // 45 past, with the siege under way. The winner is then settled twice with a restart
        // between, and the second name, Ironvow, must change nothing.
        Minutes(20);
        server.Run(static world => Settle(world, "Wolves"));
        master = Return();
        server.Run(static world => Settle(world, "Ironvow"));
        Minutes(3);
        master = Return();
        // The list counts from 0, so castle 2 is at index 1.
        Assert.Equal("Wolves", master.Wait<SC_SiegeInfo>().siegeInfoList[1].ownerGuildName);
        Assert.Equal(1, server.Run(static world => world.Accounts.FindCharacter("Player1")!.State<Mailbox>().Letters.Count(IsOfVictory)));
        var news = master.Ask<SC_GuildNews>(new CS_GuildNews { page = 1 }).newsInfo[0];
        Assert.Equal((E_GUILD_NEWS_TYPE.GUILD_WAR, (long)GuildWarNews.CastleTaken, 2), (news.newsType, news.paramIndex, news.paramCount));

        Assert.Equal(SUCCESSED, master.Ask<SC_GuildSiegeHonorRewardReceive>(new CS_GuildSiegeHonorRewardReceive()).result);
        master = Return();
        Assert.Equal(FAILED_PROHIBIT, master.Ask<SC_GuildSiegeHonorRewardReceive>(new CS_GuildSiegeHonorRewardReceive()).result);

        // The first siege paid the old holder. The next one, which nobody comes to, pays the guild.
        Assert.Equal(FAILED_GUILD_NOT_ENOUGH_GOLD, Share(master));
        // The clock stood at 48 past. 72 minutes more make two full hours from the start, so a
        // whole second siege has passed and its taxes are paid.
        Minutes(72);
        Assert.Equal(SUCCESSED, Share(master));
        master = Return();
        Assert.Equal(FAILED_GUILD_NOT_ENOUGH_GOLD, Share(master));

        // Those of residents would never be taken.
        Assert.Empty(server.Run(static world => world.Get<Residents>().All.SelectMany(static resident => resident.State<Mailbox>().Letters)
            .Where(static letter => letter.Text == MailText.Of(TextEnum.Castle_TaxMail)).ToList()));
    }

    /// <summary>Kills the server and comes back.</summary>
    private ThinClient Return()
    {
        // The character's number is looked up on the server that came up again, and the character
        // is found by name because nobody is playing yet.
        Kill();
        var master = new ThinClient();
        master.LogIn(server, "Player1");
        master.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        return master;
    }

    private static bool IsOfVictory(Letter letter) => letter.Text == MailText.Of(TextEnum.Castle_WonMail);

    /// <summary>
    /// Ends the siege of castle 2 at once, without a fight. The global prefix is needed because
    /// within this namespace Server alone means Tests.Server.
    /// </summary>
    private static bool Settle(global::Server.World world, string winner)
    {
        world.Get<Castles>().Settle(2, world.Get<Guilds>().Find(winner));
        return true;
    }

    /// <summary>
    /// Asks for the taxes to be shared out. With nothing to share the answer is
    /// FAILED_GUILD_NOT_ENOUGH_GOLD, which the test uses to tell whether taxes have come in.
    /// </summary>
    private static E_RESULT Share(ThinClient master) => master.Ask<SC_GuildTaxBalanceAccounts>(new CS_GuildTaxBalanceAccounts()).result;

    /// <summary>
    /// Read from the server's record and not from a message. It works only after Lead, which founds
    /// the Wolves.
    /// </summary>
    private long Gold => server.Run(static world => world.Get<Guilds>().Find("Wolves")!.Record.Gold);

    /// <summary>The master of a guild of Tarsk, who has looked at the castles.</summary>
    private ThinClient Lead()
    {
        var master = Play(new() { Level = 25, Gold = 100_000 });
        server.Run(static world =>
        {
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]).Record.Gold = Funds;
            return true;
        });
        // Bids come after this question in all the tests here, and whoever uses Lead has it done
        // already.
        master.Ask<SC_SiegeInfo>(new CS_SiegeInfo());
        return master;
    }

    /// <summary>
    /// Waits for the message of an accepted bid. A refused one is answered by a different message,
    /// so Refusal has to be used where the bid should fail.
    /// </summary>
    private static SiegeBidInfo Bid(ThinClient master, int castle, long gold) =>
        master.Ask<SC_SiegeBiddingDelivery>(new CS_SiegeBidding { siegeIndex = castle, biddingGuildCoin = gold }).bidInfo;

    private static E_RESULT Refusal(ThinClient master, int castle, long gold) =>
        master.Ask<SC_SiegeBiddingError>(new CS_SiegeBidding { siegeIndex = castle, biddingGuildCoin = gold }).result;

    private void Minutes(int minutes) => server.Advance(TimeSpan.FromMinutes(minutes));
}
