/*
 * Gathers a percentage of the gold and character cash that players spend into each castle that has
 * a holder. When Castles settles a siege, PayTaxes moves a castle's taxes into the GuildSiege
 * state of the guild that held it until then. From there Pay mails them to members: when the
 * master asks, when a later siege begins, or when the last member leaves. Castles also calls Honor
 * for the winner, and its members may then claim a reward in the following round.
 */
using static E_RESULT;

namespace Server;

/// <summary>What a castle brings: taxes, which the guild's master settles with the members, and an honour reward for each of them.</summary>
internal sealed class CastleRewards : GuildFeature
{
    private Castles Castles => World.Get<Castles>();

    protected override void Register()
    {
        On<CS_GuildTaxBalanceAccounts, SC_GuildTaxBalanceAccounts>(GuildRight.Master, SettleTaxes);
        On<CS_GuildSiegeHonorRewardReceive, SC_GuildSiegeHonorRewardReceive>(GuildRight.Member, ClaimHonor);
        When<Deed>(deed =>
        {
            if (deed is { Kind: DeedKind.Spent, Subject: (int)CurrencyType.Gold or (int)CurrencyType.CharacterCash })
                CollectTaxes(deed.Subject == (int)CurrencyType.Gold ? deed.Count : 0, deed.Subject == (int)CurrencyType.Gold ? 0 : deed.Count);
        });
        When<Began<SiegeTimeTableData>>(_ => SettleFormerTaxes());
        When<GuildLeft>(left =>
        {
            // The last to leave gets the whole balance, since ShareEqually would find no members
            // any more.
            if (left.Guild.Members.Count == 0 && left.Guild.State<GuildSiege>() is var siege)
                Pay(left.Guild, [left.Character], siege.TaxGold, siege.TaxCash);
        });
    }

    /// <summary>The holder gets what the castle has collected since the last siege, and at least its due.</summary>
    public void PayTaxes(Castle castle, Guild holder)
    {
        var (row, siege) = (Tables.Find<SiegeData>(castle.Index)!, holder.State<GuildSiege>());
        // Added to what the guild has not paid out yet. With a minimum of 1,000, a castle that
        // collected 300 brings 1,000, and one that collected 1,500 brings 1,500.
        siege.TaxGold += Math.Max(castle.TaxGold, row.TaxMinRewardGold);
        siege.TaxCash += Math.Max(castle.TaxCash, row.TaxMinRewardCash);
        (castle.TaxGold, castle.TaxCash) = (0, 0);
        Guilds.AddFunds(holder, 0, 0);
    }

    public void Honor(Guild winner, int castle, int round)
    {
        var siege = winner.State<GuildSiege>();
        (siege.HonorRound, siege.HonorCastle, siege.HonorTime) = (round, castle, Clock.Epoch);
    }

    public void Send(Player player, Guild? guild)
    {
        player.Send(new SC_GuildSiegeHonorReward { siegeHonorRewardInfo = guild is null ? default : Describe(guild) });
        player.Send(new SC_GuildMemberSiegeHonorReward { guildNo = guild?.Number ?? 0, rewardInfo = DescribeClaim(player.Character, guild) });
    }

    private void ClaimHonor(Player player, Guild guild, CS_GuildSiegeHonorRewardReceive request)
    {
        var (siege, fighter, round) = (guild.State<GuildSiege>(), player.Character.State<SiegeFighter>(), Castles.Round);
        // Settles a round that has run out but is not closed yet. That may call Honor for this
        // guild, so it comes before the checks.
        Castles.War();
        // A win in round 7 can be claimed only while round 8 is under way and its bidding has not
        // opened. Round 0 stands for no win, which 0 + 1 would otherwise match to round 1. Who
        // joined at the moment of the win or later gets nothing.
        if (siege.HonorRound == 0 || siege.HonorRound + 1 != round.Index || Clock.Now >= round.BidTimeOpen || fighter.HonorRound == siege.HonorRound
            || guild.Find(player.Character)!.JoinTime >= siege.HonorTime || Tables.Find<SiegeData>(siege.HonorCastle) is not { } castle)
        {
            player.Refuse<SC_GuildSiegeHonorRewardReceive>(FAILED_PROHIBIT);
            return;
        }

        // Kept with the character, so that changing guilds brings no second reward for the same
        // round.
        fighter.HonorRound = siege.HonorRound;
        World.GrantAndTell(player, E_REWARD_WHY.SIEGE_WAR_HONOR_REWARD, Reward.Of(castle.RewardType, castle.RewardAmount, castle.RewardRefIndex));
        player.Send(new SC_GuildSiegeHonorRewardReceive { result = SUCCESSED, rewardInfo = DescribeClaim(player.Character, guild) });
    }

    /// <summary>A share of whatever players spend. It costs them nothing.</summary>
    private void CollectTaxes(long gold, long cash)
    {
        // Reads the state directly, since War() would begin the castles before anybody has asked
        // for them.
        foreach (var castle in World.State<CastleWar>().Castles.Where(static castle => castle.Holder != 0))
        {
            // Rounded down for each purchase: at a Tax of 5, spending 1,990 brings 99, and
            // spending 19 brings nothing.
            var percent = Tables.Find<SiegeData>(castle.Index)!.Tax;
            (castle.TaxGold, castle.TaxCash) = (castle.TaxGold + (gold * percent / 100), castle.TaxCash + (cash * percent / 100));
        }
    }

    /// <summary>A member's part, or without a member and amounts an equal one for everybody.</summary>
    private void SettleTaxes(Player player, Guild guild, CS_GuildTaxBalanceAccounts request)
    {
        var siege = guild.State<GuildSiege>();
        // Pay checks nothing itself, so membership, signs and balance are tested here first. For a
        // named member one amount may be zero, but not both.
        var result = request is { charNo: 0, coin: 0, charCash: 0 } ? ShareEqually(guild)
            : guild.Find(request.charNo) is null || World.Accounts.FindCharacter(request.charNo) is not { } member ? FAILED_GUILD_MEMBER_NOT_EXIST
            : request.coin < 0 || request.charCash < 0 || request.coin + request.charCash == 0 ? FAILED_WRONG_INPUT1
            : request.coin > siege.TaxGold || request.charCash > siege.TaxCash ? FAILED_GUILD_NOT_ENOUGH_GOLD
            : Pay(guild, [member], request.coin, request.charCash);
        player.Send(new SC_GuildTaxBalanceAccounts { result = result });
    }

    public E_RESULT ShareEqually(Guild guild)
    {
        var (siege, members) = (guild.State<GuildSiege>(), Guilds.CharactersOf(guild));
        if (members.Count == 0)
            return FAILED_GUILD_MEMBER_NOT_EXIST;
        // Rounded down, and the rest stays with the guild: 1,000 among 3 gives 333 each and leaves
        // 1.
        var (gold, cash) = (siege.TaxGold / members.Count, siege.TaxCash / members.Count);
        return gold + cash == 0 ? FAILED_GUILD_NOT_ENOUGH_GOLD : Pay(guild, members, gold, cash);
    }

    /// <summary>By mail, as a member may be anywhere.</summary>
    private E_RESULT Pay(Guild guild, List<Character> members, long gold, long cash)
    {
        // Callers make sure that the balance covers the amounts for all members. The parts of
        // residents are deducted too, although no mail goes to them.
        var siege = guild.State<GuildSiege>();
        (siege.TaxGold, siege.TaxCash) = (siege.TaxGold - (gold * members.Count), siege.TaxCash - (cash * members.Count));
        Reward[] rewards = [.. InParts(E_REWARD_TYPE.COIN, gold), .. InParts(E_REWARD_TYPE.CHAR_CASH, cash)];
        // Residents take nothing out of their mailboxes, where it would pile up for ever.
        foreach (var member in members.Where(member => !Residents.Includes(World, member)))
            World.Get<Mails>().SendOwn(member, MailText.Of(TextEnum.Castle_TaxMail), rewards);
        Guilds.AddFunds(guild, 0, 0);
        return SUCCESSED;
    }

    /// <summary>A single reward holds no more than that.</summary>
    private static IEnumerable<Reward> InParts(E_REWARD_TYPE type, long amount)
    {
        // 5,000,000,000 becomes 2,147,483,647 twice and then 705,032,706. Zero yields no reward at
        // all.
        for (; amount > 0; amount -= int.MaxValue)
            yield return Reward.Of(type, Math.Min(amount, int.MaxValue));
    }

    /// <summary>Who has lost his castle has until the next siege to settle its taxes. What is left then goes to all members.</summary>
    private void SettleFormerTaxes()
    {
        // The balance is one for the whole guild, so a guild that has lost several castles must
        // share it only once.
        foreach (var former in World.State<CastleWar>().Castles.Select(castle => Guilds.Find(castle.Former)).OfType<Guild>().Distinct())
            ShareEqually(former);
    }

    private GuildSiegeHonorRewardInfo Describe(Guild guild)
    {
        var (siege, round) = (guild.State<GuildSiege>(), Castles.Round);
        return siege.HonorRound == 0 ? default : new()
        {
            guildNo = guild.Number,
            scheduleIndex = siege.HonorRound,
            siegeIndex = siege.HonorCastle,
            insertTime = siege.HonorTime,
            expireTime = ServerClock.ToEpoch(round.BidTimeOpen),
        };
    }

    /// <summary>
    /// The round for which the character last claimed, not the guild's last win; the two are equal
    /// once he has claimed.
    /// </summary>
    private static GuildMemberSiegeHonorRewardInfo DescribeClaim(Character character, Guild? guild) =>
        new() { guildNo = guild?.Number ?? 0, scheduleIndex = character.State<SiegeFighter>().HonorRound, charNo = character.Number };
}
