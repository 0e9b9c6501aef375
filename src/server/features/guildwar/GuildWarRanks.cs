/*
 * Ranks guilds over bundles of seasons and pays out what they have won. Count books each result
 * into the guild's own log; StandingOf adds the usual rating and the worked-out battles of
 * residents to it. Rank sorts those standings and Describe turns them into rows, from which Find,
 * OwnOf and Page pick for the ranking and the hall of fame. No ranking is kept, so each request
 * works it out anew. Claim pays for rounds, seasons and places, and the player's GuildWarCareer
 * remembers what he has already had.
 */
using static E_RESULT;
using static GuildWarMatchupResult;

namespace Server;

/// <summary>
/// The rankings of seasons that belong together, and the rewards for wins and places. A ranking needs no settlement: it is what the
/// guilds' standings of those seasons say. Guilds of residents fight in it too, more each day.
/// </summary>
internal sealed class GuildWarRanks : GuildFeature
{
    /// <summary>
    /// BattlesOfResidents is spread over the whole length of a bundle. RatingPerBattle is what
    /// residents gain by a win and lose by a defeat.
    /// </summary>
    private const int GuildsPerPage = 10, BattlesOfResidents = 28, RatingPerBattle = 8;

    /// <summary>
    /// 0 when no bundle holds the current season.
    /// </summary>
    public int CurrentBundle => BundleOf(World.Get<GuildWars>().CurrentSeason)?.SeasonBundle ?? 0;

    protected override void Register()
    {
        On<CS_GuildWarSeasonBundleRank>((player, request) => player.Send(DescribePage(player, request.page)));
        On<CS_GuildWarSeasonBundleRankMine>((player, _) => player.Send(DescribePage(player, page: null)));
        On<CS_GuildWarSeasonBundleRankSearch>((player, request) =>
        {
            var found = Find(CurrentBundle, request.guildName);
            player.Send(new SC_GuildWarSeasonBundleRankSearch { result = ResultOf(found), seasonBundleRankInfo = found ?? Nobody });
        });
        On<CS_GuildWarHallOfFameBoard>(SendHallOfFame);
        On<CS_GuildWarHallOfFameBoardSearch>((player, request) =>
        {
            // A ranking that still runs is answered as if the guild had not been found.
            var found = IsOver(request.seasonBundle) ? Find(request.seasonBundle, request.guildName) : null;
            player.Send(new SC_GuildWarHallOfFameBoardSearch { result = ResultOf(found), hallOfFameInfo = found ?? Nobody });
        });
        On<CS_GuildWarRewardReceive, SC_GuildWarRewardReceive>(GuildRight.Member, Claim);
    }

    /// <summary>
    /// Goes by who is master now, whereas StandingOf asks for the founder when it adds the battles
    /// of residents.
    /// </summary>
    public bool IsOfResidents(Guild guild) => Guilds.MasterOf(guild) is { } master && Residents.Includes(World, master);

    /// <summary>How a guild stands, or stood. Guilds that have not fought begin with the usual rating.</summary>
    public GuildWarStanding StandingOf(Guild guild, int bundle)
    {
        // The log holds only the sum of rating changes, without the usual rating, which is added
        // below. A guild without an entry gets an empty one that is not stored.
        var standing = guild.State<GuildWarLog>().Standings.GetValueOrDefault(bundle) ?? new();
        var (wins, defeats) = Guilds.ResidentFounderOf(guild) is null ? default : BattlesOf(guild, bundle);

        // No two of their guilds are equal.
        var lead = wins + defeats == 0 ? 0 : (wins - defeats) * RatingPerBattle + (int)(guild.Number % RatingPerBattle) * 2;
        // A new object, so the worked-out battles never get into the log. A residents' guild with
        // number 13, five wins and three defeats has a lead of 2 * 8 + 5 * 2 = 26.
        return new()
        {
            Rating = Tables.Config(Keys.GuildWarDefaultRating).IntValue + standing.Rating + lead,
            Wins = standing.Wins + wins,
            WinsByDefault = standing.WinsByDefault,
            Draws = standing.Draws,
            Defeats = standing.Defeats + defeats,
        };
    }

    /// <summary>0 for who has not fought.</summary>
    public int RankOf(Guild guild, int bundle) => StandingOf(guild, bundle).HasFought ? Rank(bundle).FindIndex(entry => entry.Guild.Number == guild.Number) + 1 : 0;

    /// <summary>
    /// A season that belongs to no bundle is not booked. The first result in a bundle makes the
    /// entry.
    /// </summary>
    public void Count(Guild guild, int season, GuildWarMatchupResult result, int ratingChange)
    {
        if (BundleOf(season)?.SeasonBundle is not { } bundle)
            return;
        var standings = guild.State<GuildWarLog>().Standings;
        if (!standings.TryGetValue(bundle, out var standing))
            standings.Add(bundle, standing = new());
        standing.Count(result, ratingChange);
    }

    /// <summary>For cheats: the clock goes to the end of the present ranking, which then stands in the hall of fame.</summary>
    public bool TryEnd()
    {
        // Refuses when the bundle or its last season is unknown, or when that season is already
        // over, as the clock would then have to go back.
        if (Tables.Find<GuildWarSeasonBundleData>(CurrentBundle) is not { } row || SeasonOf(row.MaxValue) is not { } last || last.SeasonEndDate < Clock.Now)
            return false;
        // Goes exactly to the end, which is enough: IsOver counts that very moment as over.
        World.Skip(last.SeasonEndDate - Clock.Now);
        return true;
    }

    /// <summary>For cheats: gives a guild the rating that a place in the last ranking takes.</summary>
    public void PlaceInLast(Guild guild, int rank)
    {
        var bundle = CurrentBundle - 1;
        var standings = guild.State<GuildWarLog>().Standings;
        if (!standings.TryGetValue(bundle, out var standing))
            standings.Add(bundle, standing = new());
        // The win comes first, since Rank leaves out guilds that have not fought.
        standing.Count(GuildWarMatchupResult.WIN, ratingChange: 0);
        var others = Rank(bundle).Where(entry => entry.Guild.Number != guild.Number).Select(static entry => entry.Standing.Rating).ToList();
        // One more than the guild now in that place, or one less than the last if the place lies
        // beyond. With others at 1200 and 1100, place 1 takes 1201, place 2 takes 1101 and place 3
        // takes 1099.
        var rating = others.Count == 0 ? 0 : rank <= others.Count ? others[Math.Max(0, rank - 1)] + 1 : others[^1] - 1;
        // StandingOf adds the usual rating and any lead, so only the difference is booked: shown
        // 1008 and wanted 1101 adds 93.
        standing.Rating += rating - StandingOf(guild, bundle).Rating;
    }

    /// <summary>
    /// The name is set because this is a struct, whose text would otherwise be null.
    /// </summary>
    private static GuildWarSeasonBundleRankInfo Nobody => new() { guildName = "" };

    private static E_RESULT ResultOf(GuildWarSeasonBundleRankInfo? found) => found is null ? FAILED_GUILD_NOT_EXIST_SEASON_BUNDLE_RANK : SUCCESSED;

    /// <summary>
    /// Both bounds belong to the bundle. If two rows overlap, the first in the table counts.
    /// </summary>
    private GuildWarSeasonBundleData? BundleOf(int season) => Tables.Rows<GuildWarSeasonBundleData>().FirstOrDefault(bundle => bundle.MinValue <= season && season <= bundle.MaxValue);

    private GuildWarSeasonData? SeasonOf(long number) => Tables.Rows<GuildWarSeasonData>().FirstOrDefault(season => season.Season == number);

    /// <summary>
    /// An unknown bundle or season gives null, which compares as false and so as not over.
    /// </summary>
    private bool IsOver(int bundle) => Tables.Find<GuildWarSeasonBundleData>(bundle) is { } row && SeasonOf(row.MaxValue)?.SeasonEndDate <= Clock.Now;

    /// <summary>What residents have fought among themselves: in each round every guild meets another one.</summary>
    private (int Wins, int Defeats) BattlesOf(Guild guild, int bundle)
    {
        if (Tables.Find<GuildWarSeasonBundleData>(bundle) is not { } row || SeasonOf(row.MinValue) is not { } first || SeasonOf(row.MaxValue) is not { } last)
            return default;
        // The share of the bundle that has passed, held between 0 and 1: halfway through, 14 of
        // the 28 rounds have been fought.
        var part = Math.Clamp((Clock.Now - first.SeasonStartDate) / (last.SeasonEndDate - first.SeasonStartDate), 0, 1);
        // The place in this list decides whom a guild meets, so one residents' guild more or less
        // can change the rounds already counted.
        var guilds = Guilds.All().FindAll(other => Guilds.ResidentFounderOf(other) is not null).ConvertAll(static other => other.Number);
        // The circle is always odd: 5 for six guilds and for five. With six, the last guild stands
        // outside it; with five, nobody does.
        var (place, circle, wins, defeats) = (guilds.IndexOf(guild.Number), guilds.Count - 1 + guilds.Count % 2, 0, 0);
        for (var round = 0; round < (int)(BattlesOfResidents * part); round++)
        {
            // All but the last sit in a circle. Whom it would pair with himself meets the last one, or rests.
            var rival = place == circle ? round * (circle + 1) / 2 % circle : (round + circle - place) % circle;
            // With six guilds in round 3, places 0 and 3 meet, and 1 and 2. Place 4 would meet
            // itself and so gets the last one, place 5, which comes to 3 * 6 / 2 % 5 = 4 from its
            // side. The pairing must agree from both sides, or wins and defeats would not match.
            rival = rival == place ? circle : rival;
            // With an odd number of guilds the place outside the circle is empty, so this guild
            // rests for the round.
            if (rival >= guilds.Count)
                continue;
            // The stronger one wins two of three.
            var hasWon = StrengthOf(guild.Number) > StrengthOf(guilds[rival]) == ((round / circle + guild.Number + guilds[rival]) % 3 != 0);
            (wins, defeats) = hasWon ? (wins + 1, defeats) : (wins, defeats + 1);
        }
        return (wins, defeats);

        // Worked out and not drawn, so the same battle ends the same way whenever and for
        // whichever guild it is asked. Number 5 in bundle 2 gives (85 + 22) % 31 = 14, and so
        // 14005. The bundle shifts the order from one ranking to the next.
        long StrengthOf(long number) => (number * 17 + bundle * 11) % 31 * 1000 + number;
    }

    /// <summary>
    /// Guilds that have not fought are left out. Equal ratings are decided by wins, then by the
    /// lower guild number, so the order is the same on each request.
    /// </summary>
    private List<(Guild Guild, GuildWarStanding Standing)> Rank(int bundle)
    {
        World.Get<GuildLife>().Begin();
        return
        [
            .. Guilds.All().Select(guild => (Guild: guild, Standing: StandingOf(guild, bundle)))
                .Where(static entry => entry.Standing.HasFought)
                .OrderByDescending(static entry => entry.Standing.Rating).ThenByDescending(static entry => entry.Standing.AllWins).ThenBy(static entry => entry.Guild.Number),
        ];
    }

    private GuildWarSeasonBundleRankInfo[] Describe(int bundle)
    {
        var ranking = Rank(bundle);
        // The percentage is the place within the ranking: the first of four has 25, the last 100.
        return [.. ranking.Select((entry, index) => new GuildWarSeasonBundleRankInfo
        {
            rank = index + 1,
            rankPercent = 100f * (index + 1) / ranking.Count,
            realm = entry.Guild.Record.Realm,
            guildNo = entry.Guild.Number,
            guildLv = entry.Guild.Record.Level,
            guildName = entry.Guild.Name,
            win = entry.Standing.Wins,
            winByDefault = entry.Standing.WinsByDefault,
            draw = entry.Standing.Draws,
            lose = entry.Standing.Defeats,
            rating = entry.Standing.Rating,
        })];
    }

    /// <summary>
    /// Blanks around the name and its case do not matter. The cast to a nullable makes no match
    /// come out as null and not as an empty row.
    /// </summary>
    private GuildWarSeasonBundleRankInfo? Find(int bundle, string name) =>
        Describe(bundle).Where(entry => entry.guildName.Equals(name.Trim(), StringComparison.OrdinalIgnoreCase)).Select(static entry => (GuildWarSeasonBundleRankInfo?)entry).FirstOrDefault();

    private GuildWarSeasonBundleRankInfo OwnOf(Player player, GuildWarSeasonBundleRankInfo[] ranking)
    {
        var guild = Guilds.Of(player.Character);
        var own = ranking.FirstOrDefault(entry => entry.guildNo == guild?.Number);
        // A ranked guild gets its row, and a player without a guild an empty one. A guild without
        // a place gets its number and the usual rating, with rank 0.
        return own.rank > 0 || guild is null ? own with { guildName = own.guildName ?? "" } : Nobody with
        {
            guildNo = guild.Number,
            rating = Tables.Config(Keys.GuildWarDefaultRating).IntValue,
        };
    }

    /// <summary>
    /// Pages count from 1, and one past the end is empty. Callers raise the number to at least 1
    /// first.
    /// </summary>
    private static GuildWarSeasonBundleRankInfo[] Page(GuildWarSeasonBundleRankInfo[] ranking, int page) => [.. ranking.Skip((page - 1) * GuildsPerPage).Take(GuildsPerPage)];

    /// <param name="page">Null for the one on which the player's guild is; empty when that has no place.</param>
    private SC_GuildWarSeasonBundleRank DescribePage(Player player, int? page)
    {
        var ranking = Describe(CurrentBundle);
        var own = OwnOf(player, ranking);
        // Rounds up to the page that holds the rank: 10 is on page 1, 11 on page 2. Rank 0 would
        // give page 0 and is raised to 1, but without a wanted page the list then stays empty.
        var wanted = Math.Max(1, page ?? (own.rank + GuildsPerPage - 1) / GuildsPerPage);
        return new()
        {
            page = wanted,
            totalCount = ranking.Length,
            seasonBundleRankInfo = page is null && own.rank == 0 ? [] : Page(ranking, wanted),
            seasonBundleRankMyGuild = own,
            seasonBundle = CurrentBundle,
        };
    }

    private void SendHallOfFame(Player player, CS_GuildWarHallOfFameBoard request)
    {
        var (isOver, page) = (IsOver(request.seasonBundle), Math.Max(1, request.page));
        var ranking = isOver ? Describe(request.seasonBundle) : [];
        // Only a bundle that exists and still runs is refused; an unknown one succeeds with an
        // empty list.
        player.Send(new SC_GuildWarHallOfFameBoard
        {
            result = isOver || Tables.Find<GuildWarSeasonBundleData>(request.seasonBundle) is null ? SUCCESSED : FAILED_NEED_ADJUST_HALL_OF_FAME_BOARD,
            seasonBundle = request.seasonBundle,
            page = page,
            totalSize = ranking.Length,
            hallOfFame = Page(ranking, page),
            hallOfFameMyGuild = isOver ? OwnOf(player, ranking) : Nobody,
        });
    }

    /// <summary>Only the latest round, season or ranking pays, once, and only who was in the guild when it ended.</summary>
    private void Claim(Player player, Guild guild, CS_GuildWarRewardReceive request)
    {
        var career = player.Character.State<GuildWarCareer>();
        var joined = guild.Find(player.Character)!.JoinTime;
        // Each of these marks the career only once it has a reward to give. Null therefore leaves
        // it as it was, and a refused claim can be made again later.
        var reward = request.rewardType switch
        {
            GuildWarRewardType.ROUND => ClaimRound(guild, career, joined),
            GuildWarRewardType.SEASON => ClaimSeason(guild, career, joined),
            GuildWarRewardType.SEASON_BUNDLE => ClaimPlace(guild, career, joined),
            _ => null,
        };
        if (reward is null)
        {
            player.Refuse<SC_GuildWarRewardReceive>(FAILED_NOT_EXIST);
            return;
        }
        player.Send(new SC_GuildWarRewardReceive
        {
            result = SUCCESSED,
            rewardType = request.rewardType,
            rewards = World.Grant(player.Character, E_REWARD_WHY.GUILD_WAR_MATCHUP, [.. reward]),
            rewardRecvInfo = career.DescribeRewards(),
        });
    }

    private IEnumerable<Reward>? ClaimRound(Guild guild, GuildWarCareer career, int joined)
    {
        // Whoever joined at the very end or after it gets nothing. Season and round are compared
        // together, as the number of a round alone does not say which season it is in.
        if (LastEnded(static row => (row.Season, row.Round)) is not { } last || career.Round == (last.Season, (byte)last.Round) || joined >= EndOf(last))
            return null;
        // The wins of the whole guild, those by default too, whether or not the player took part.
        var wins = guild.State<GuildWarLog>().Matchups.Count(matchup => matchup.season == last.Season && matchup.round == last.Round && matchup.result is WIN or WIN_BY_DEFAULT);
        var group = Tables.Rows<GuildWarRoundData>().FirstOrDefault(round => round.Season == last.Season && round.Round == last.Round)?.RoundRewardIndex ?? 0;
        // One row pays, not the sum: with rows for 1, 3 and 5 wins, four wins bring the one for 3.
        // Below the lowest there is nothing, and the round stays unclaimed.
        if (RewardFor(group, wins) is not { } reward)
            return null;
        career.Round = (last.Season, (byte)last.Round);
        return reward;
    }

    private IEnumerable<Reward>? ClaimSeason(Guild guild, GuildWarCareer career, int joined)
    {
        // The end date of the season decides who was a member in time, not the end of its last
        // inning.
        if (LastEnded(static row => row.Season) is not { } last || career.Season == last.Season || SeasonOf(last.Season) is not { } season || joined >= ServerClock.ToEpoch(season.SeasonEndDate))
            return null;
        var wins = guild.State<GuildWarLog>().Matchups.Count(matchup => matchup.season == last.Season && matchup.result is WIN or WIN_BY_DEFAULT);
        if (RewardFor(season.SesonRewardIndex, wins) is not { } reward)
            return null;
        career.Season = last.Season;
        return reward;
    }

    private IEnumerable<Reward>? ClaimPlace(Guild guild, GuildWarCareer career, int joined)
    {
        // The current bundle pays once it is over; until then the one before it does.
        var bundle = IsOver(CurrentBundle) ? CurrentBundle : CurrentBundle - 1;
        // Compares by order and not just for equality, so after a newer ranking has paid, an older
        // one no longer can.
        if (career.Bundle >= bundle || Tables.Find<GuildWarSeasonBundleData>(bundle) is not { } row || joined >= ServerClock.ToEpoch(SeasonOf(row.MaxValue)!.SeasonEndDate))
            return null;
        var rank = RankOf(guild, bundle);
        var grade = Tables.Rows<GuildWarSeasonBundleGradeData>().FirstOrDefault(grade => grade.RankRewardIndex == row.RankRewardIndex && grade.Holds(rank));
        if (grade is null)
            return null;
        career.Bundle = bundle;
        // Unlike rounds and seasons, a place can bring several rewards: each row with the index of
        // the grade.
        return Tables.Rows<GuildWarSeasonBundleRewardData>().Where(reward => reward.Index == grade.RewardIndex).Select(static reward => reward.RewardInfo.ConvertToRewardData());
    }

    /// <summary>The last inning of the latest round, or season, of which all battles are over.</summary>
    private GuildWarTimeTableData? LastEnded<T>(Func<GuildWarTimeTableData, T> unit) where T : notnull => World.Openings.All<GuildWarTimeTableData>().Select(static opening => opening.Row)
        .Where(row => row.MatchDate <= Clock.Now.Year * 10000 + Clock.Now.Month * 100 + Clock.Now.Day && row.OpenDate > Clock.Now.AddDays(-3))
        .GroupBy(unit).Select(static rows => rows.MaxBy(static row => row.MinValue)!).Where(last => EndOf(last) <= Clock.Epoch).MaxBy(static last => last.MinValue);

    /// <summary>
    /// The rule's TotalSeconds run from the start of the match. LastEnded takes a round or season
    /// only when this has passed for its last inning, and ClaimRound measures the time of joining
    /// by it.
    /// </summary>
    private int EndOf(GuildWarTimeTableData row) => ServerClock.ToEpoch(row.MatchStartDate.AddSeconds(Tables.Find<GuildWarRuleData>(row.RuleIndex)!.TotalSeconds));

    /// <summary>Of the most wins that the guild has reached; null when it has won too little.</summary>
    private IEnumerable<Reward>? RewardFor(int group, int wins) =>
        Tables.Rows<GuildWarRewardData>().Where(row => row.RewardIndex == group && row.WinningCount <= wins)
            .MaxBy(static row => row.WinningCount) is { } best ? [best.RewardInfo.ConvertToRewardData()] : null;
}
