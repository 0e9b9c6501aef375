/*
 * Offers the genocide dungeons to the matcher, lets players in and pays them afterwards. A match
 * goes through Check for each character's right to enter and Arrange for the teams, which creates
 * the GenocideRun and sends the invitations; Join then takes the ticket and admits the player.
 * Events about deaths and revivals are passed on to the run in whose host they happened. At the
 * end the run calls Pay, which books the score in the character's HuntLog, the log that Describe
 * shows.
 */
using BNLib;
using static E_RESULT;

namespace Server;

/// <summary>A character's runs in the genocide dungeons.</summary>
internal sealed class HuntLog
{
    /// <summary>By map.</summary>
    public Dictionary<int, int> Best { get; } = [];

    /// <summary>The latest first.</summary>
    public List<HuntRecord> Runs { get; } = [];
}

/// <param name="Time">In seconds since 1970.</param>
internal sealed record HuntRecord(int Map, int Time, short Seconds, int Score);

/// <summary>The genocide dungeons: who may enter, who hunts with whom, what a score pays. <see cref="GenocideRun"/> is one hunt.</summary>
internal sealed class Genocides : Feature
{
    /// <summary>
    /// Per character and over all maps together, since a log has a single list of runs.
    /// </summary>
    private const int MostRuns = 30;

    private static readonly E_RANK_INDEX Ranking = E_RANK_INDEX.WEEKLY_GENOCIDE_01_SCORE;

    protected override void Register()
    {
        World.Get<Dungeons>().LeaveTo(IndunTypes.GENOCIDE_DUNGEON, Join);
        World.Get<Matcher>().Offer(E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH, new(Check, Arrange) { Sides = 2 });
        World.Get<Rankings>().LetResidentsPlay(Ranking, most: 900);
        On<CS_GenocideDungeonInfo>(Describe);
        OnInHost<CS_GenocideDungeonBuffBuy>((actor, request) =>
        {
            // Outside a genocide run the call yields null, which is not true, so the request is
            // answered with FAILED_PROHIBIT.
            var isTaken = (actor.Host.Rules as GenocideRun)?.TryTakeBuff(actor, request.stateIndex) == true;
            actor.Send(Currencies.WithTotals(actor.Character, new SC_GenocideDungeonBuffBuy { result = isTaken ? SUCCESSED : FAILED_PROHIBIT, stateIndex = request.stateIndex }));
        });
        OnInHost<CS_GenocideDungeonFieldState>((actor, _) => Answer(actor, static run => run.DescribePhase()));
        OnInHost<CS_GenocideDungeonResultConfirm>((actor, _) => Answer(actor, run => run.ResultOf(actor.Character)));
        // The host of the victim decides which run counts the death; where other rules apply, the
        // cast gives null and nothing happens.
        When<Died>(static died => (died.Victim.Host.Rules as GenocideRun)?.Count(died));
        When<Revived>(static revived => (revived.Actor.Host.Rules as GenocideRun)?.Strengthen(revived.Actor));
    }

    /// <summary>
    /// Null when the score reaches no tier. Pay then adds no tier reward, and the standings show a
    /// reward order of 0.
    /// </summary>
    public GenocideDungeonRewardData? TierOf(int map, int score) => GenocideDungeonRewardData.TierOf(
        [.. Tables.Rows<GenocideDungeonRewardData>().Where(row => row.MapIndex == map && row.Type == GenocideDungeonRewardData.Tier)], score);

    /// <summary>Books a run that was played to its end, and pays its tier. Who has only helped is paid the same, however he fought.</summary>
    public SC_IndunResult Pay(Character character, IndunRuleData rule, int score, int seconds, bool isSupporter)
    {
        var log = character.State<HuntLog>();
        // The time booked is the start, reckoned back from now: a run of 300 seconds paid at 10000
        // is entered at 9700. Inserting at the front keeps the latest first, so the entry dropped
        // below is the oldest.
        log.Runs.Insert(0, new(rule.RefMapIndex, Clock.Epoch - seconds, (short)seconds, score));
        if (log.Runs.Count > MostRuns)
            log.Runs.RemoveAt(MostRuns);
        // An entry is made even for a score of 0. Describe takes its mere presence as a sign that
        // the dungeon has been cleared.
        log.Best[rule.RefMapIndex] = Math.Max(log.Best.GetValueOrDefault(rule.RefMapIndex), score);
        World.Get<Rankings>().Add(character, Ranking, score);
        World.Raise(new Deed(character, DeedKind.ClearedDungeon, rule.RefMapIndex));
        World.Raise(new Acted(character, CONTENTS_ACTION.CLEAR_GENOCIDE_DUNGEON, Subject: rule.RefMapIndex));

        var result = World.Get<Dungeons>().ResultOf(character, rule, E_INDUN_ENTRY_MODE.GENOCIDE_DUNGEON);
        result.elapsedSec = (uint)seconds;
        var row = Tables.Find<GenocideDungeonRuleData>(rule.RefMapIndex)!;
        // A supporter gets the fixed reward of the dungeon and his score is not looked at; others
        // get that of their tier, or none below the lowest. The gold and experience of the rule
        // are handed over in either case.
        Reward[] rewards = isSupporter ? [Reward.Of(row.SupportRewardType, row.SupportRewardAmount, row.SupportRewardRefIndex)]
            : TierOf(rule.RefMapIndex, score) is { } tier ? [Reward.Of(tier.RewardType, tier.RewardAmout, tier.RewardRefIndex)] : [];
        result.resultReward = World.AwardWithFixed(character, E_REWARD_WHY.INDUN_CLEAR, rule.RewardGold, rule.RewardExp, rewards);
        return result;
    }

    private static void Answer(PlayerActor actor, Func<GenocideRun, Packet?> describe)
    {
        // No reply goes out when the player is in no genocide run, or when the run has nothing to
        // tell yet, as with a result asked for before the end.
        if (actor.Host.Rules is GenocideRun run && describe(run) is { } reply)
            actor.Send(reply);
    }

    /// <summary>The dungeons; to a request that names one, the character's runs in all of them, as one page shows them together.</summary>
    private void Describe(Player player, CS_GenocideDungeonInfo request)
    {
        var (character, log) = (player.Character, player.Character.State<HuntLog>());
        // Only 0 asks for the list of dungeons. Any other index gets the history, and its value is
        // not used to filter.
        if (request.dungeonIndex != 0)
        {
            player.Send(new SC_IndunHistory
            {
                indunHistories = [.. log.Runs.Select(static run => new IndunHistory { dungeonIndex = run.Map, enteredTime = run.Time, playingSecs = run.Seconds, score = run.Score })],
            });
            return;
        }

        player.Send(new SC_GenocideDungeonInfo
        {
            result = SUCCESSED,
            entries =
            [
                .. from rule in Tables.Rows<IndunRuleData>()
                   where rule.IndunType == IndunTypes.GENOCIDE_DUNGEON
                   select new GenocideDungeonEntryNode
                   {
                       dungeonIndex = rule.RefMapIndex,
                       isDungeonCleared = log.Best.ContainsKey(rule.RefMapIndex),
                       isDungeonOpended = rule.IsAvailableOnLevel(character.Level),
                       maxScore = log.Best.GetValueOrDefault(rule.RefMapIndex),
                   },
            ],
        });
    }

    private E_RESULT Check(Character character, int map)
    {
        if (Tables.Find<IndunRuleData>(map) is not { IndunType: IndunTypes.GENOCIDE_DUNGEON } rule)
            return FAILED_NOT_EXIST;
        if (!rule.IsAvailableOnLevel(character.Level))
            return FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        var result = CostOf(rule, isSupporter: false).Check(character);
        // The support ticket is tried only after the ordinary cost has failed. Where supporters
        // are taken, the answer is then that of the second check, so a refusal speaks of the
        // support ticket.
        return result != SUCCESSED && TakesSupporters(rule) ? CostOf(rule, isSupporter: true).Check(character) : result;
    }

    private bool TakesSupporters(IndunRuleData rule) => Tables.Find<GenocideDungeonRuleData>(rule.RefMapIndex) is { IsActiveSupport: true };

    /// <summary>Who has no ticket left may still help others, for one of another kind.</summary>
    private static (E_TICKET_TYPE Type, int Count) TicketOf(IndunRuleData rule, bool isSupporter) =>
        isSupporter ? (E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT, 1) : (E_TICKET_TYPE.GENOCIDE_DUNGEON, rule.TicketCountPerEnter);

    private Cost CostOf(IndunRuleData rule, bool isSupporter)
    {
        var (type, count) = TicketOf(rule, isSupporter);
        return World.Get<Tickets>().Cost(type, count);
    }

    /// <summary>Who came as a party stays together, and who followed a call for support is with the caller. Residents take the places that are left, so that both teams are about as strong.</summary>
    private long Arrange(int map, IEnumerable<Character> matched, IEnumerable<int> bots)
    {
        // The size is that of one team, not of the whole match.
        var (players, parties, size) = (matched.ToList(), World.Get<Parties>(), Tables.Find<PartyRuleData>(map)!.StartUserNum);
        List<Character>[] teams = [[], []];
        foreach (var group in parties.GroupsOf(players))
        {
            // A caller is looked for among the groups already placed, and the first member speaks
            // for his group. Without a caller the smaller team is taken, the first if they are
            // equal: groups of 3, 2 and 1 give teams of 3 and 2 + 1.
            var called = Array.Find(teams, team => team.Count < size && team.Exists(caller => World.Get<Matcher>().HasFollowed(group[0], caller)));
            (called ?? teams.MinBy(static team => team.Count)!).AddRange(group);
        }
        // Needs at least one matched player. The first group lands in the first team, as both are
        // still empty; the second may stay empty, and is then completed with residents of the
        // opposite realm.
        var realm = teams[0][0].Realm;
        if (!World.Get<Residents>().TryComplete(teams, [realm, teams[1].Count > 0 ? teams[1][0].Realm : realm == E_REALM.TARSK ? E_REALM.HOLLIN : E_REALM.TARSK], size))
            return MatchedContent.NobodyIsFree;

        // The realms here only name the two sides. A team may consist of characters of the other
        // realm, which is why the standings carry both realms.
        Side[] sides = [new(E_REALM.TARSK, parties.NewKey(), teams[0]), new(E_REALM.HOLLIN, parties.NewKey(), teams[1])];
        // The invitations go to the matched players only; residents are in the teams but not in
        // this list.
        return World.Get<Contests>().Invite(Tables.Find<SceneData>(map)!, new GenocideRun(Tables.Find<IndunRuleData>(map)!, Tables.Find<GenocideDungeonRuleData>(map)!, sides), players);
    }

    private void Join(Player player, IndunRuleData rule, CS_IndunJoin request)
    {
        var (contests, character, result) = (World.Get<Contests>(), player.Character, FAILED_MATCH_JOIN_INVALID_JOIN_KEY);
        // A wish to support counts only where the dungeon takes supporters; otherwise the player
        // joins, and pays, as an ordinary fighter.
        var isSupporter = request.indunJoinType == IndunJoinType.SUPPORT && TakesSupporters(rule);
        // Payment comes last, so nothing is taken for a wrong key or another dungeon. In those
        // cases the result keeps its first value; a refused payment replaces it with its own
        // reason.
        if (contests.Find(character, request.joinKey) is not GenocideRun run || run.Rule != rule || !World.TryPay(character, out result, CostOf(rule, isSupporter)))
        {
            Dungeons.Refuse(player, request, result);
            return;
        }

        // Read again when the run ends, where it decides which reward Pay hands out.
        run.FiguresOf(character).IsSupporter = isSupporter;
        player.Send(new SC_IndunJoin
        {
            eResult = SUCCESSED,
            entryMode = E_INDUN_ENTRY_MODE.GENOCIDE_DUNGEON,
            entryNode = World.Get<Dungeons>().NodeOf(character, rule),
            clientHostEntryInfo = contests.Admit(player, request.joinKey),
        });
        var (ticket, count) = TicketOf(rule, isSupporter);
        Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, count, (int)ticket)] });
    }
}
