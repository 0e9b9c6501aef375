/*
 * Checks and stores what players put into a guild's siege, most of it in the GuildSiege state.
 * Reinforcements are stored as accumulated experience, and their levels are worked out from the
 * tables whenever they are needed. Reinforce and Support take the payment after all checks and
 * before any change, then answer the player and tell the guild. Castles calls Send to bring a
 * player up to date, and Forget at the end of a round. The points that Support gathers are those
 * with which SiegeParty starts.
 */
using static E_RESULT;

namespace Server;

/// <summary>
/// What a guild does for its siege before it begins: the members pay for reinforcements and choose a skill, and others of the realm
/// raise its siege level with their points.
/// </summary>
internal sealed class SiegePreparations : GuildFeature
{
    private const int PointsPerHonor = 10;

    private Castles Castles => World.Get<Castles>();

    protected override void Register()
    {
        On<CS_SiegeActiveReinforce, SC_SiegeActiveReinforce>(GuildRight.Member, Reinforce);
        On<CS_SiegeSelectSpecialize, SC_SiegeSelectSpecialize>(GuildRight.Member, ChooseSkill);
        On<CS_GuildSiegeWarPointDonation>(Support);
        Fills((Character character, ref SC_CharacterSelect reply) => reply.siegeSpecialize = character.State<SiegeFighter>().Skill);
    }

    /// <summary>What its fighters gain in the siege. Without any payment that is the first level of each.</summary>
    public IEnumerable<SkillPassiveLevelData> ReinforcementsOf(Guild guild) =>
        from row in Tables.Rows<SiegeActiveData>()
        where row.IsFor(defends: Castles.HeldBy(guild) != 0)
        let level = LevelOf(row.Index, guild.State<GuildSiege>().Reinforcements.GetValueOrDefault(row.Index))
        let step = Tables.Rows<SiegeActiveLevelUpData>().First(step => step.Index == row.Index && step.Level == level)
        select Tables.Find<SkillPassiveLevelData>(step.PassiveSkillLevelIndex);

    public void Send(Player player, Guild guild)
    {
        var siege = guild.State<GuildSiege>();
        player.Send(new SC_GuildSiegeActive { guildNo = guild.Number, siegeActiveList = [.. siege.Reinforcements.Select(raised => Describe(raised.Key, raised.Value))] });
        // Gifts of deleted characters stay in the state, but are left out here.
        player.Send(new SC_GuildSiegeContribution { guildNo = guild.Number, siegeActiveList = [.. siege.Gifts.Select(Describe).OfType<SiegeContributionInfo>()] });
    }

    /// <summary>The guild has lost its place in the war, and begins anew the next time.</summary>
    public void Forget(Guild guild)
    {
        // Castles calls this for guilds that bid or lost a castle and now hold none, so a holder
        // keeps its preparations for the next round. The chosen skills stay, as they belong to the
        // characters.
        var siege = guild.State<GuildSiege>();
        siege.Points = 0;
        siege.Reinforcements.Clear();
        siege.Gifts.Clear();
        Guilds.Tell(guild, new SC_GuildSiegePointDelivery { guildNo = guild.Number });
    }

    /// <summary>
    /// A holder may prepare at any time before the siege, but an attacker only once bidding is
    /// over, as ConcernOf knows no attackers until then.
    /// </summary>
    private bool MayPrepare(Guild guild) => Castles.IsBeforeSiege && Castles.ConcernOf(guild) != 0;

    /// <summary>Reaches the highest level with the last experience of the one before it.</summary>
    private int LevelOf(int reinforcement, long experience) => 1 + StepsOf(reinforcement).Count(step => step.ExpAccum <= experience);

    /// <summary>The levels that can be left.</summary>
    private List<SiegeActiveLevelUpData> StepsOf(int reinforcement) =>
        [.. Tables.Rows<SiegeActiveLevelUpData>().Where(row => row.Index == reinforcement).OrderBy(static row => row.Level).SkipLast(1)];

    private void Reinforce(Player player, Guild guild, CS_SiegeActiveReinforce request)
    {
        var (siege, cash) = (guild.State<GuildSiege>(), (long)request.useCash + request.useUserCash);
        var row = Tables.Rows<SiegeActiveData>().FirstOrDefault(row => row.Index == request.activeIndex);
        var experience = siege.Reinforcements.GetValueOrDefault(request.activeIndex);
        // Gold and cash are rounded down separately. At 10 experience per 1,000, an amount of
        // 2,500 gives 20, though all of it is paid; 500 gives nothing.
        var gain = WorthOf(SiegeActiveLevelUpCostData.Gold, request.useCoin) + WorthOf(SiegeActiveLevelUpCostData.Cash, cash);
        // The first test also makes sure that row is not null for the second. Experience beyond
        // the highest level is refused, not cut off: if that level is reached at 300, a guild with
        // 250 may add 50 but not 60. Each reinforcement needs at least two levels in the table, or
        // StepsOf is empty.
        var result = !MayPrepare(guild) || row?.IsFor(defends: Castles.HeldBy(guild) != 0) != true ? FAILED_PROHIBIT
            : request.useCoin < 0 || request.useCash < 0 || request.useUserCash < 0 || gain <= 0 || experience + gain > StepsOf(row.Index)[^1].ExpAccum ? FAILED_WRONG_INPUT1
            : SUCCESSED;
        // TryPay runs only when the checks have passed, and then replaces the result, so that a
        // failed payment is refused with its own reason.
        if (result != SUCCESSED || !World.TryPay(
            player.Character, out result, new Money(E_PRICE_TYPE.COIN, request.useCoin), new Money(E_PRICE_TYPE.CHAR_CASH, request.useCash), new Money(E_PRICE_TYPE.USER_CASH, request.useUserCash)))
        {
            player.Refuse<SC_SiegeActiveReinforce>(result);
            return;
        }

        siege.Reinforcements[request.activeIndex] = experience + gain;
        var gift = siege.Gifts.Find(gift => gift.Character == player.Character.Number);
        if (gift is null)
            siege.Gifts.Add(gift = new() { Character = player.Character.Number });
        (gift.Gold, gift.Cash) = (gift.Gold + request.useCoin, gift.Cash + cash);
        player.Send(Currencies.WithTotals(player.Character, new SC_SiegeActiveReinforce { result = SUCCESSED }));
        Guilds.Tell(guild, new SC_SiegeActiveReinforceDelivery { activeInfo = Describe(request.activeIndex, experience + gain) });
        // Not null, because the giver is the player who has just paid.
        Guilds.Tell(guild, new SC_GuildSiegeContributionDelivery { guildNo = guild.Number, contributionInfo = Describe(gift)!.Value });
    }

    /// <summary>The experience for an amount of money; only whole units count.</summary>
    private long WorthOf(int money, long amount) => Tables.Find<SiegeActiveLevelUpCostData>(money) is { } rate ? amount / rate.Amount * rate.Exp : 0;

    private void ChooseSkill(Player player, Guild guild, CS_SiegeSelectSpecialize request)
    {
        var result = !MayPrepare(guild) ? FAILED_PROHIBIT
            : Tables.Find<SiegeSpecializeData>(request.specializeIndex) is not { IsActive: true } ? FAILED_WRONG_INPUT1
            : SUCCESSED;
        if (result == SUCCESSED)
            player.Character.State<SiegeFighter>().Skill = request.specializeIndex;
        // The index is that of the request even when it is refused and the character keeps his
        // former skill.
        player.Send(new SC_SiegeSelectSpecialize { result = result, specializeIndex = request.specializeIndex });
    }

    /// <summary>Shortly before the siege, everybody of the realm may help a guild that fights in it.</summary>
    private void Support(Player player, CS_GuildSiegeWarPointDonation request)
    {
        var (character, guild, untilSiege) = (player.Character, Guilds.Find(request.guildNo), (Castles.Round.SiegeTimeOpen - Clock.Now).TotalSeconds);
        // Both limits count the seconds left, so the start is the larger number. With 3,600 and
        // 600, points are taken from an hour before the siege until just before ten minutes are
        // left.
        var isTime = untilSiege <= Tables.Config(Keys.SiegePointReceiveTimeStart).IntValue && untilSiege > Tables.Config(Keys.SiegePointReceiveTimeEnd).IntValue;
        // The giver needs the guild's realm, not its membership. The test for null must come
        // before the guild's record is read.
        var result = request.donationSiegeWarPoint <= 0 ? FAILED_WRONG_INPUT1
            : !isTime || guild is null || guild.Record.Realm != character.Realm || Castles.ConcernOf(guild) == 0 ? FAILED_PROHIBIT
            : SUCCESSED;
        if (result != SUCCESSED || !World.TryPay(character, out result, new Money(E_PRICE_TYPE.SIEGE_WAR_POINT, request.donationSiegeWarPoint)))
        {
            player.Refuse<SC_GuildSiegeWarPointDonation>(result);
            return;
        }

        var siege = guild!.State<GuildSiege>();
        siege.Points += request.donationSiegeWarPoint;
        World.Raise(new Acted(character, CONTENTS_ACTION.SIEGE_WAR_POINT_DONATION, request.donationSiegeWarPoint));
        // The balance is read after the payment. The honour is granted while the reply is being
        // built: 25 points bring 2, and 7 points still bring 1.
        player.Send(new SC_GuildSiegeWarPointDonation
        {
            result = SUCCESSED,
            donationSiegeWarPoint = request.donationSiegeWarPoint,
            remainSiegeWarPoint = character.Balance(CurrencyType.SiegeWarPoint),
            guildNo = guild.Number,
            rewards = World.Grant(character, E_REWARD_WHY.DONATION_SIEGE_WAR_POINT, Reward.Of(E_REWARD_TYPE.HONOR, Math.Max(request.donationSiegeWarPoint / PointsPerHonor, 1))),
        });
        Guilds.Tell(guild, new SC_GuildSiegePointDelivery { guildNo = guild.Number, totalGuildSiegePoint = siege.Points });
    }

    /// <summary>
    /// With levels left at 100 and 300, an experience of 99 is level 1, 100 is level 2, and 300 is
    /// level 3, the highest.
    /// </summary>
    private SiegeActiveInfo Describe(int reinforcement, long experience) =>
        new() { index = reinforcement, level = LevelOf(reinforcement, experience), accumExp = experience, scheduleIndex = Castles.Round.Index };

    /// <summary>Null for a character that was deleted.</summary>
    private SiegeContributionInfo? Describe(SiegeGift gift) => World.Accounts.FindCharacter(gift.Character) is not { } giver ? null : new()
    {
        charNo = giver.Number,
        charName = giver.Name,
        charLevel = giver.Level,
        charIndex = (int)giver.Class,
        accumContributionCoin = gift.Gold,
        accumContributionCash = gift.Cash,
        scheduleIndex = Castles.Round.Index,
    };
}
