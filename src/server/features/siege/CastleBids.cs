using static E_RESULT;
using static E_SIEGE_BID_STATUS;

namespace Server;

/// <summary>Guilds bid for the right to attack a castle. A bid's gold is taken at once, and given back to the coin when it is lost or taken back.</summary>
internal sealed class CastleBids : GuildFeature
{
    /// <summary>So many guilds of residents bid for a castle that there is always room for a player's.</summary>
    private const int MostResidents = Castles.MostAttackers - 1;

    private Castles Castles => World.Get<Castles>();
    private int Least => Tables.Config(Keys.SiegeBidMinSum).IntValue;
    private int Unit => Tables.Config(Keys.SiegeBidUnit).IntValue;
    private bool IsOpen => Castles.Round.BidTimeOpen <= Clock.Now && Clock.Now < Castles.Round.BidTimeClose;

    protected override void Register()
    {
        On<CS_SiegeBidding, SC_SiegeBiddingError>(GuildRight.Master, Bid);
        On<CS_SiegeBiddingCancel, SC_SiegeBiddingError>(GuildRight.Master, Cancel);
    }

    /// <summary>The highest first, and of equal ones the earliest.</summary>
    public static IEnumerable<CastleBid> Ranked(CastleWar war, int castle) =>
        war.Bids.Where(bid => bid.Castle == castle).OrderByDescending(static bid => bid.Gold).ThenBy(static bid => bid.Time);

    /// <summary>The guild's bid as it stands now; one without a castle for none.</summary>
    public SiegeBidInfo Describe(CastleWar war, Guild guild) => war.Bids.Find(bid => bid.Guild == guild.Number) is not { } bid ? default : new()
    {
        guildNo = guild.Number,
        biddingGuildCoin = bid.Gold,
        siegeIndex = bid.Castle,
        bidRank = Ranked(war, bid.Castle).ToList().IndexOf(bid) + 1,
        lastBiddingTime = bid.Time,
        guildRealm = guild.Record.Realm,
        bidType = BIDDING,
        scheduleIndex = war.Round,
    };

    public void Refund(CastleWar war, CastleBid bid, E_SIEGE_BID_STATUS why)
    {
        if (Guilds.Find(bid.Guild) is { } guild)
        {
            var notice = new SC_SiegeBiddingDelivery { bidInfo = Describe(war, guild) with { bidType = why } };
            Guilds.AddFunds(guild, bid.Gold, 0);
            Guilds.Tell(guild, notice);

            // A lost bid would stay on the castle's page.
            Guilds.Tell(guild, new SC_GuildSiegeBidInfo());
        }
        war.Bids.Remove(bid);
    }

    /// <summary>It has ended, and takes no other guild's place among the attackers.</summary>
    public void Forget(Guild guild)
    {
        var war = World.State<CastleWar>();
        if (war.Bids.Find(bid => bid.Guild == guild.Number) is not { } bid)
            return;
        war.Bids.Remove(bid);
        TellRivals(war, bid.Castle, guild);
    }

    /// <summary>Those of their guilds that hold no castle bid for one, once a round; for a player's first, so that he has whom to defend it against.</summary>
    public void LetResidentsBid(CastleWar war)
    {
        foreach (var guild in Guilds.All().Where(guild => Castles.IsResidents(guild) && !war.Bids.Exists(bid => bid.Guild == guild.Number)))
        {
            var choices = war.Castles.Where(castle => MayAttack(war, castle, guild) && war.Bids.Count(bid => bid.Castle == castle.Index) < MostResidents).ToList();
            if (choices.Count == 0)
                continue;

            var gold = Least + (Unit * ((guild.Number + war.Round) % 5));
            var choice = choices.Find(Castles.IsPlayers) ?? choices[(int)((guild.Number + war.Round) % choices.Count)];
            if (!Guilds.TrySpend(guild, gold, 0, out _))
                continue;
            Place(war, guild, new() { Guild = guild.Number, Castle = choice.Index, Gold = gold, Time = ServerClock.ToEpoch(Castles.Round.BidTimeOpen) });
        }
    }

    private void Bid(Player player, Guild guild, CS_SiegeBidding request)
    {
        var war = Castles.War();
        var castle = war.Castles.Find(castle => castle.Index == request.siegeIndex);
        var result = !IsOpen || castle is null || !MayAttack(war, castle, guild) ? FAILED_PROHIBIT
            : war.Bids.Exists(bid => bid.Guild == guild.Number) ? FAILED_ALREADY_BIDDING_GUILD
            : guild.Record.Level < Tables.Config(Keys.SiegeBidGuildLevelLimit).IntValue ? FAILED_MIN_BIDDING_GUILD_LEVEL
            : guild.Members.Count < Tables.Config(Keys.SiegeBidGuildMemberLimit).IntValue ? FAILED_MIN_BIDDING_GUILD_MEMBER_COUNT
            : request.biddingGuildCoin < Least || (request.biddingGuildCoin - Least) % Unit != 0 ? FAILED_WRONG_INPUT1
            : SUCCESSED;
        if (result != SUCCESSED || !Guilds.TrySpend(guild, request.biddingGuildCoin, 0, out result))
        {
            player.Refuse<SC_SiegeBiddingError>(result);
            return;
        }

        Place(war, guild, new() { Guild = guild.Number, Castle = castle!.Index, Gold = request.biddingGuildCoin, Time = Clock.Epoch });
    }

    private void Place(CastleWar war, Guild guild, CastleBid bid)
    {
        war.Bids.Add(bid);
        Castles.FameOf(war, bid.Castle, guild).Bids++;
        Guilds.Tell(guild, new SC_SiegeBiddingDelivery { bidInfo = Describe(war, guild) });
        TellRivals(war, bid.Castle, guild);
    }

    private void Cancel(Player player, Guild guild, CS_SiegeBiddingCancel request)
    {
        var war = Castles.War();
        if (!IsOpen || war.Bids.Find(bid => bid.Guild == guild.Number) is not { } bid)
        {
            player.Refuse<SC_SiegeBiddingError>(FAILED_PROHIBIT);
            return;
        }
        Refund(war, bid, BIDDING_CANCEL);
        Castles.FameOf(war, bid.Castle, guild).Bids--;
        TellRivals(war, bid.Castle, guild);
    }

    /// <summary>Nobody attacks while he holds a castle, nor his own realm, unless it holds them all.</summary>
    private bool MayAttack(CastleWar war, Castle castle, Guild guild) => !war.Castles.Exists(held => held.Holder == guild.Number)
        && (Guilds.Find(castle.Holder) is not { } holder || holder.Record.Realm != guild.Record.Realm || Castles.IsHonorWar(war));

    /// <summary>The places of the other bids may have changed.</summary>
    private void TellRivals(CastleWar war, int castle, Guild except)
    {
        foreach (var rival in Ranked(war, castle).Select(bid => Guilds.Find(bid.Guild)).OfType<Guild>().Where(rival => rival != except))
            Guilds.Tell(rival, new SC_GuildSiegeBidInfo { bidInfo = Describe(war, rival) });
    }
}
