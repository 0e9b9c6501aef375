/*
 * Leads a matched party through a dimension raid and keeps the records. The matcher is offered
 * Check and Reserve; Reserve stores an expedition under a new join key and has its members
 * invited, and Join lets them in, the first of them opening the host. When the run is decided,
 * Finish ranks a win and pays each character through Pay, and Close forgets the expedition once it
 * is empty. Clears and own runs lie in the character's DimensionLog, the ranking in the world's
 * DimensionRanking. A week is known throughout by the epoch second at which it starts, so weeks
 * can be compared as numbers.
 */
using static CONTENTS_ACTION;
using static E_RESULT;

namespace Server;

/// <summary>What a character has done in the dimension raid.</summary>
internal sealed class DimensionLog : IDated
{
    /// <summary>By stage: when the ranking week of its last clear began, in seconds since 1970.</summary>
    public Dictionary<int, int> Cleared { get; } = [];

    /// <summary>Its last runs, the newest first.</summary>
    public List<DimensionRaidRecord> Runs { get; } = [];

    /// <summary>
    /// Pulls back weeks that lie ahead of the clock. Pay gives the weekly reward only if the stored
    /// week is before the current one, so a later one would withhold it until the clock caught up.
    /// The loop may set existing keys, but must not add any.
    /// </summary>
    public void KeepTo(ServerClock clock)
    {
        foreach (var (stage, week) in Cleared)
            Cleared[stage] = Math.Min(week, ServerClock.ToEpoch(clock.StartOf(clock.Week * 7)));
    }
}

/// <summary>The clears of this week and the last, of all stages.</summary>
internal sealed class DimensionRanking
{
    /// <summary>
    /// Holds wins only; Finish throws out what is older than last week whenever it adds a run.
    /// </summary>
    public List<DimensionRaidRecord> Runs { get; } = [];
    /// <summary>
    /// Only counts up, so players' runs have positive keys, while those of the residents are
    /// negative.
    /// </summary>
    public long LastKey { get; set; }
}

/// <summary>The dimension raid: who may enter a stage, what it pays, and its records. <see cref="DimensionRun"/> is a single run.</summary>
internal sealed class DimensionRaids : Feature
{
    /// <summary>
    /// Limits both a character's own runs and a ranking list.
    /// </summary>
    private const int LongestList = 20;

    /// <summary>
    /// How long the places of a matched party are kept before bots take those of the absent.
    /// </summary>
    private static readonly TimeSpan TimeToCome = TimeSpan.FromMinutes(2);

    /// <summary>
    /// By join key, which is also the Key of the run.
    /// </summary>
    private readonly Dictionary<long, Expedition> expeditions = [];

    /// <summary>A party that was matched. Its host opens with the first who comes.</summary>
    private sealed record Expedition(DimensionRun Run, HashSet<long> Awaited)
    {
        /// <summary>
        /// Null until the first member joins; after that, later members enter the same host.
        /// </summary>
        public MapHost? Host { get; set; }
    }

    private int ThisWeek => WeekBefore(0);

    protected override void Register()
    {
        World.Get<Matcher>().Offer(E_MATCH_TYPE.DIMENSION_RAID_MATCH, new(Check, Reserve) { AllowsOne = true });
        On<CS_DimensionRaidJoin>(Join);
        Cheat(E_CHEAT_TYPE.DIMENSION_RAID_PRACTICE, (player, words) =>
        {
            if (!int.TryParse(words.FirstOrDefault(), out var stage) || Tables.Find<DimensionRaidRuleData>(stage) is null)
                return false;

            // As if he had been matched: the invitation alone would ask him whether he comes back.
            player.Send(new SC_MatchResult
            {
                matchArgument = new() { matchType = E_MATCH_TYPE.DIMENSION_RAID_MATCH, mapIndex = stage },
                joinKey = Reserve(stage, [player.Character], []),
                isSameServer = true,
                serverIndex = ServerNames.Domain,
            });
            return true;
        });
        Cheat(E_CHEAT_TYPE.DIMENSION_RAID_ALL_CLEAR, (player, _) =>
        {
            // Marks the stages without a run or a reward. As they count as cleared this week, the
            // next real clear pays only the repeat reward.
            foreach (var stage in Tables.Rows<DimensionRaidRuleData>())
                player.Character.State<DimensionLog>().Cleared[stage.Index] = ThisWeek;
            player.Send(DescribeClears(player.Character));
            return true;
        });
        Cheat(E_CHEAT_TYPE.DIMENSION_RAID_ADJUST, (player, _) =>
        {
            EndWeek(player.Character);
            player.Send(DescribeClears(player.Character));
            return true;
        });
        // The client sends back only the low 32 bits of the key, so the expedition is found by
        // comparing those: key 4294967301 has index 5. An unknown index gives null, which Excuse
        // accepts.
        On<CS_DimensionRaidInviteCancel>((player, request) => Excuse(expeditions.Values.FirstOrDefault(expedition => HostIndexOf(expedition.Run) == request.hostIndex), player.Character));
        When<MatchDeclined>(declined => Excuse(expeditions.GetValueOrDefault(declined.JoinKey), declined.Character));
        On<CS_DimensionRaidRankingRecord>((player, request) => player.Send(new SC_DimensionRaidRankingRecord
        {
            result = SUCCESSED,
            ruleIndex = request.ruleIndex,
            topRecordVec = [.. Best(request.ruleIndex, ThisWeek).Select(static run => run.summary)],
            lastWeekTopRecordVec = [.. Best(request.ruleIndex, WeekBefore(1)).Select(static run => run.summary)],
        }));
        // Unlike the ranking, these include failed runs.
        On<CS_DimensionRaidPersonalRecord>((player, request) => player.Send(new SC_DimensionRaidPersonalRecord
        {
            result = SUCCESSED,
            ruleIndex = request.ruleIndex,
            topRecordVec = [.. player.Character.State<DimensionLog>().Runs.Select(static run => run.summary).Where(run => run.ruleIndex == request.ruleIndex)],
        }));
        On<CS_DimensionRaidRankingRecordDetail>((player, request) =>
        {
            // Searches the lists as they are shown, so a run that has dropped out of both has no
            // details. The residents' runs are made anew here, but with the same keys.
            var (result, run) = Find(Best(request.ruleIndex, ThisWeek).Concat(Best(request.ruleIndex, WeekBefore(1))), request.uniqKey);
            player.Send(new SC_DimensionRaidRankingRecordDetail { result = result, ruleIndex = request.ruleIndex, uniqKey = request.uniqKey, detailInfo = run });
        });
        On<CS_DimensionRaidPersonalRecordDetail>((player, request) =>
        {
            var (result, run) = Find(player.Character.State<DimensionLog>().Runs, request.uniqKey);
            player.Send(new SC_DimensionRaidPersonalRecordDetail { result = result, ruleIndex = request.ruleIndex, uniqKey = request.uniqKey, detailInfo = run });
        });
        // A character without a clear leaves both fields as they are.
        Fills((Character character, ref UserInfoSummaryLive live) =>
        {
            if (LastCleared(character) is { } stage)
                (live.dimensionRaidCompletedStageGroupNo, live.dimensionRaidCompletedStageNo) = (stage.StageGroupIndex, stage.StageIndex);
        });
        WhenInGame(player => player.Send(DescribeClears(player.Character)));
        // After the matcher has repeated its result.
        When<Reconnected>(back => InviteAwaited(back.Player), order: 1);
    }

    /// <summary>Pays everybody who is there, and writes the run down.</summary>
    public void Finish(DimensionRun run, DimensionRaidPlayResult result)
    {
        // One record serves both the ranking and the logs of those who are paid. Its key is used
        // up even by a failed run, which goes into the logs only.
        var (members, ranking, stage) = (run.DescribeMembers(), World.State<DimensionRanking>(), run.Stage);
        var record = new DimensionRaidRecord
        {
            summary = new()
            {
                uniqKey = ++ranking.LastKey,
                rankStartEpoch = ThisWeek,
                ruleIndex = stage.Index,
                playTimeMilliSec = run.PlayedMilliseconds,
                playResult = result,
                leaderCharNick = run.Leader,
                playEndTime = Clock.Epoch,
                progressRate = result == DimensionRaidPlayResult.SUCCESSED ? 100 : run.Progress,
                realm = run.Host.Players.FirstOrDefault()?.Realm ?? E_REALM.NONE,
            },
            playerStatVec = members,
        };
        // Last week's runs stay, since the ranking still shows them.
        ranking.Runs.RemoveAll(old => old.summary.rankStartEpoch < WeekBefore(1));
        if (result == DimensionRaidPlayResult.SUCCESSED)
            ranking.Runs.Add(record);
        run.PayAll(character => Pay(character, run, record), isWon: result == DimensionRaidPlayResult.SUCCESSED);
    }

    /// <summary>Everybody has left it.</summary>
    public void Close(DimensionRun run) => expeditions.Remove(run.Key);

    /// <summary>Whoever is back in the field, and not in the run, may join it again.</summary>
    public void InviteLost(DimensionRun run)
    {
        // Being lost is not enough: someone still loading, or inside another kind of host, is not
        // asked.
        foreach (var player in World.Players.Where(player => player.Selected is { } character && run.Lost.Contains(character.Number) && player.Actor?.Host.Rules is FieldRules))
            Invite(player, run, isFirst: false);
    }

    /// <summary>The sender and text of a mail with what a full bag has left of a raid's reward; null for other rewards. Clients mark the weekly one.</summary>
    public (string Sender, string Text)? WordsFor(Receipt receipt)
    {
        return receipt.Why switch
        {
            E_REWARD_WHY.DIMENSION_RAID_CLEAR_WEEKLY => (Title(ClientConfigData.Keys.PostDimensionRaidGiftIconRewardTitle),
                $"<text={Configured(ClientConfigData.Keys.PostDimensionRaidGiftIconRewardDESC)}/{(int)receipt.Character.Realm}>"),
            E_REWARD_WHY.DIMENSION_RAID_CLEAR_REPEAT => (Title(ClientConfigData.Keys.POST_DIMENSIONRAID_REWARD_TITLE), MailText.Of(TextEnum.Mail_BagWasFull)),
            _ => null,
        };

        // Takes the stage from the newest run, so Pay must log the run before it awards anything.
        // Otherwise the mail would name the stage before, or fail on an empty log.
        string Title(string key) => $"<text={Configured(key)} rule={receipt.Character.State<DimensionLog>().Runs[0].summary.ruleIndex}>";
    }

    /// <summary>
    /// A miss gives an empty record instead of null, so the reply can be filled in the same way in
    /// both cases.
    /// </summary>
    private static (E_RESULT, DimensionRaidRecord) Find(IEnumerable<DimensionRaidRecord> runs, long key) =>
        runs.FirstOrDefault(run => run.summary.uniqKey == key) is { playerStatVec: not null } found
            ? (SUCCESSED, found)
            : (FAILED_NOT_EXIST, new() { summary = new() { leaderCharNick = "" }, playerStatVec = [] });

    /// <summary>This week's records become last week's, and the character may earn his weekly rewards again.</summary>
    private void EndWeek(Character character)
    {
        var (runs, cleared, lastWeek) = (World.State<DimensionRanking>().Runs, character.State<DimensionLog>().Cleared, WeekBefore(1));
        // Last week's runs must go before this week's are moved into their place, or the two would
        // mix. This changes the ranking for everybody, but the clears below only for this
        // character.
        runs.RemoveAll(run => run.summary.rankStartEpoch != ThisWeek);
        for (var i = 0; i < runs.Count; i++)
            runs[i] = runs[i] with { summary = runs[i].summary with { rankStartEpoch = lastWeek } };
        // Min moves this week's clears back by one week and leaves older ones alone. Pay then
        // finds them before ThisWeek and gives the weekly reward again.
        foreach (var stage in cleared.Keys.ToList())
            cleared[stage] = Math.Min(cleared[stage], lastWeek);
    }

    /// <summary>
    /// The furthest stage, not the latest clear: the group is compared first, so stage 1 of group 2
    /// beats stage 9 of group 1. Stages that are no longer in the table are passed over; null if
    /// none is left.
    /// </summary>
    private DimensionRaidRuleData? LastCleared(Character character) => character.State<DimensionLog>().Cleared.Keys
        .Select(stage => Tables.Find<DimensionRaidRuleData>(stage)).OfType<DimensionRaidRuleData>().MaxBy(static stage => (stage.StageGroupIndex, stage.StageIndex));

    /// <summary>
    /// Week numbers become day numbers by seven: in week 100, WeekBefore(1) is the start of day
    /// 693, in seconds since 1970.
    /// </summary>
    private int WeekBefore(int weeks) => ServerClock.ToEpoch(Clock.StartOf((Clock.Week - weeks) * 7));

    /// <summary>
    /// A missing key gives 0, not an error.
    /// </summary>
    private int Configured(string key) => Tables.Find<ClientConfigData>(key)?.RawValue.ToInt32() ?? 0;

    /// <summary>
    /// Every realm but TARSK gets the HOLLIN lobby.
    /// </summary>
    private int LobbyOf(E_REALM realm) =>
        Configured(realm == E_REALM.TARSK ? ClientConfigData.Keys.DIMENSIONRAID_TARSK_LOBBY_MAP_INDEX : ClientConfigData.Keys.DIMENSIONRAID_HOLLIN_LOBBY_MAP_INDEX);

    private E_RESULT Check(Character character, int stage)
    {
        if (Tables.Find<DimensionRaidRuleData>(stage) is not { } rule)
            return FAILED_NOT_EXIST;
        // The content must be unlocked, the character must stand in the lobby of his realm, and
        // the required stage must have been cleared, in whatever week. A rule with both
        // requirements below 1 needs no earlier stage. If no stage has the required pair of
        // numbers, the rule stays shut.
        var isOpen = !World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.DIMENSIONRAID)
            && character.State<Whereabouts>().Map == LobbyOf(character.Realm)
            && (rule is { RequireStageGroupIndex: < 1, RequireStageIndex: < 1 } || Tables.Rows<DimensionRaidRuleData>().Any(
                other => (other.StageGroupIndex, other.StageIndex) == (rule.RequireStageGroupIndex, rule.RequireStageIndex) && character.State<DimensionLog>().Cleared.ContainsKey(other.Index)));
        return isOpen ? SUCCESSED : FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
    }

    /// <summary>The invitations follow the matcher's result.</summary>
    private long Reserve(int stage, IEnumerable<Character> members, IEnumerable<int> bots)
    {
        var (key, party) = (World.Get<Parties>().NewKey(), members.ToList());
        // A character is awaited by one expedition at a time, as InviteAwaited takes the first it
        // finds. This must come before the new one is added, or he would be excused from that as
        // well.
        foreach (var earlier in expeditions.Values)
            party.ForEach(member => Excuse(earlier, member));
        // The first member gives the run its leader's name, so the party must not be empty, and
        // the stage must be one that exists.
        expeditions.Add(key, new(new(Tables.Find<DimensionRaidRuleData>(stage)!, key, [.. bots], party[0].Name), [.. party.Select(static member => member.Number)]));
        // Put off, so that the caller can send the match result with the returned key before any
        // invitation goes out.
        World.After(TimeSpan.Zero, () => World.Players.Where(player => player.Selected is { } character && party.Contains(character)).ToList().ForEach(InviteAwaited));
        // The run may be closed by then, hence the new lookup. If nobody has come, the expedition
        // is forgotten and its key becomes invalid. Otherwise bots replace those still missing;
        // their numbers stay in Awaited, so Join still admits a latecomer while the run is not
        // over.
        World.After(TimeToCome, () =>
        {
            if (expeditions.GetValueOrDefault(key) is not { } expedition)
                return;
            if (expedition.Host is null)
                expeditions.Remove(key);
            else
                party.FindAll(member => expedition.Awaited.Contains(member.Number)).ForEach(member => expedition.Run.Party.Replace(expedition.Host, member));
        });
        return key;
    }

    /// <summary>He does not come, or not again. A bot takes a place that he has never taken.</summary>
    private void Excuse(Expedition? expedition, Character character)
    {
        // Taking him off Lost ends the invitations to return. Remove is true only the first time,
        // so a second refusal does not bring a second bot.
        expedition?.Run.Lost.Remove(character.Number);
        if (expedition?.Awaited.Remove(character.Number) == true)
            expedition.Run.Party.Replace(expedition.Host, character);
    }

    private void InviteAwaited(Player player)
    {
        // A finished run stays listed until everybody has left it, so its state is checked too.
        if (expeditions.Values.FirstOrDefault(expedition => expedition.Run is not { State: RunState.Over } && expedition.Awaited.Contains(player.Character.Number)) is { } awaited)
            Invite(player, awaited.Run, isFirst: true);
    }

    /// <summary>Shorter than the key.</summary>
    private static uint HostIndexOf(DimensionRun run) => (uint)run.Key;

    private static void Invite(Player player, DimensionRun run, bool isFirst) => player.Send(new SC_DimensionRaidInvite
    {
        ruleIndex = run.Stage.Index,
        gameServerIndex = ServerNames.Domain,
        gameHostIndex = HostIndexOf(run),
        masterNick = run.Leader,
        joinKey = run.Key,
        isFirstInvite = isFirst,
    });

    private void Join(Player player, CS_DimensionRaidJoin request)
    {
        var (character, expedition) = (player.Character, expeditions.GetValueOrDefault(request.joinKey));
        // Joining uses up the right to join: the number is taken from Awaited or, for one who
        // comes back, from Lost. The same key works again only after the run has listed him as
        // lost. A run that is over is refused before either set is touched.
        if (expedition is not { Run: { State: not RunState.Over } run } || !expedition.Awaited.Remove(character.Number) && !run.Lost.Remove(character.Number))
        {
            player.Refuse<SC_DimensionRaidJoin>(FAILED_MATCH_JOIN_INVALID_JOIN_KEY);
            return;
        }

        var hosts = World.Get<Hosts>();
        var host = expedition.Host ??= hosts.Open(Tables.Find<SceneData>(run.Stage.MapIndex)!, run);
        run.FiguresOf(character);
        // The place is settled first, because the reply carries the map and position of this
        // entry.
        var entry = hosts.Invite(player, host, hosts.FreePlaceAt(host, run.Start));
        player.Send(new SC_DimensionRaidJoin
        {
            result = SUCCESSED,
            ruleIndex = (uint)run.Stage.Index,
            mapIndex = entry.mapIndex,
            startPos = entry.startPos,
            charNo = character.Number,
        });
        // Raised twice, once for the raid as such and once with the stage as its subject, so that
        // either can be counted.
        World.Raise(new Acted(character, PLAY_DIMENSION_RAID_DUNGEON));
        World.Raise(new Acted(character, PLAY_DIMENSION_RAID_DUNGEON_RULE_INDEX, Subject: run.Stage.Index));
    }

    /// <summary>
    /// Logs the run and hands out the reward, returning the messages for this character instead of
    /// sending them.
    /// </summary>
    private BNLib.Packet[] Pay(Character character, DimensionRun run, DimensionRaidRecord record)
    {
        var (stage, log) = (run.Stage, character.State<DimensionLog>());
        var isCleared = record.summary.playResult == DimensionRaidPlayResult.SUCCESSED;
        // Must be decided before Cleared is set below, or each win would count as a repeat. A
        // stage never cleared reads as 0, which is before any current week: the first win of a
        // week is WEEKLY, the next one REPEAT.
        var type = !isCleared ? DimensionRaidRewardType.NONE
            : log.Cleared.GetValueOrDefault(stage.Index) < ThisWeek ? DimensionRaidRewardType.WEEKLY
            : DimensionRaidRewardType.REPEAT;
        // In front, because WordsFor reads the first entry while a reward is mailed.
        log.Runs.Insert(0, record);
        // With 21 runs, index 20 is the last and so the oldest.
        if (log.Runs.Count > LongestList)
            log.Runs.RemoveAt(LongestList);
        var result = new SC_DimensionRaidPlayResult
        {
            playResult = record.summary.playResult,
            rewardType = type,
            totalPlayMilliSec = record.summary.playTimeMilliSec,
            playersStatVec = record.playerStatVec,
        };
        // A loss, or a stage without a reward row, ends here with the result alone: nothing is
        // marked as cleared and no deed is raised.
        if (!isCleared || Tables.Find<DimensionRaidRewardData>(stage.Index) is not { } row)
            return [result];

        log.Cleared[stage.Index] = ThisWeek;
        World.Raise(new Deed(character, DeedKind.ClearedDungeon, stage.MapIndex));
        World.Raise(new Acted(character, CLEAR_DIMENSION_RAID_DUNGEON));
        World.Raise(new Acted(character, CLEAR_DIMENSION_RAID_DUNGEON_RULE_INDEX, Subject: stage.Index));
        var (why, reward) = (type == DimensionRaidRewardType.WEEKLY ? E_REWARD_WHY.DIMENSION_RAID_CLEAR_WEEKLY : E_REWARD_WHY.DIMENSION_RAID_CLEAR_REPEAT, row.RewardOf(type)!);
        var rewards = World.AwardWithFixed(character, why, row.RewardGold, row.RewardExp, Reward.Of(reward.Type, reward.Amount, reward.RefIndex));
        // The clears are described last, so they already contain the mark set above.
        return [result, new SC_DimensionRaidReward { result = SUCCESSED, rewards = rewards }, DescribeClears(character)];
    }

    /// <summary>
    /// Clears of stages that have left the table stay in the log but are not sent.
    /// </summary>
    private SC_DimensionRaidPlayInfo DescribeClears(Character character) => new()
    {
        infoVec =
        [
            .. from clear in character.State<DimensionLog>().Cleared
               let stage = Tables.Find<DimensionRaidRuleData>(clear.Key)
               where stage is not null
               select new DimensionRaidPlayInfo { ruleIndex = stage.Index, stageGroupNo = stage.StageGroupIndex, stageNo = stage.StageIndex, lastClearRankStartEpoch = clear.Value },
        ],
    };

    /// <summary>The clears of a week, the fastest first. The residents have theirs.</summary>
    private List<DimensionRaidRecord> Best(int stage, int week)
    {
        if (Tables.Find<DimensionRaidRuleData>(stage) is not { } rule)
            return [];
        // The sort is stable and the players' runs come first, so on equal times a player is
        // placed before a resident.
        var runs = World.State<DimensionRanking>().Runs.Where(run => run.summary.ruleIndex == stage && run.summary.rankStartEpoch == week)
            .Concat(RunsOfResidents(rule, week)).OrderBy(static run => run.summary.playTimeMilliSec).Take(LongestList).ToList();
        // Ranks are written into copies, starting at 1; the stored runs are left unchanged, as
        // their places shift with each new win.
        return [.. runs.Select(static (run, place) => run with { summary = run.summary with { rank = place + 1 } })];
    }

    /// <summary>Three parties of each realm, a day apart; a week fills up as it goes by.</summary>
    private IEnumerable<DimensionRaidRecord> RunsOfResidents(DimensionRaidRuleData stage, int week)
    {
        // Nothing is stored or drawn at random: the same party and week give the same key and time
        // on each call, which the lookup of details depends on.
        const int Parties = 3, Size = 4, Day = 24 * 3600, Percent = 100;
        var number = 0;
        foreach (var party in ((E_REALM[])[E_REALM.TARSK, E_REALM.HOLLIN]).SelectMany(realm => World.Get<Residents>().In(realm).Chunk(Size).Take(Parties)))
        {
            // The number has already gone up when the end is worked out. With six full parties,
            // TARSK's end 1, 1.5 and 2 days into the week and HOLLIN's after 2.5, 3 and 3.5.
            var (order, end) = (number++, week + (number + 1) * Day / 2);
            // A run whose end is still to come is not shown yet. Its number is used up all the
            // same, so the keys of the others do not shift.
            if (end > Clock.Epoch)
                continue;
            // Between 55 and 94 percent of the stage's time. For a leader with number 10 and a
            // week starting on day 20000, (370 + 20000) % 40 is 10, which makes 65 percent, or 390
            // of 600 seconds. The day moves on by 7 each week, so the times change too.
            var seconds = stage.PlayStateSeconds * (55 + (party[0].Number * 37 + week / Day) % 40) / Percent;
            // The negative key keeps clear of the players' runs, and week starts lie so far apart
            // that adding the small order cannot make two weeks meet.
            yield return new()
            {
                summary = new()
                {
                    uniqKey = -(week + order),
                    rankStartEpoch = week,
                    ruleIndex = stage.Index,
                    playTimeMilliSec = (int)(seconds * 1000),
                    playResult = DimensionRaidPlayResult.SUCCESSED,
                    leaderCharNick = party[0].Name,
                    playEndTime = end,
                    progressRate = Percent,
                    realm = party[0].Realm,
                },
                playerStatVec = [.. party.Select(member => Describe(member, (long)(seconds * 12 * member.Level)))],
            };
        }
    }

    /// <summary>
    /// Level and points are those of the moment, even for last week's runs. Damage is 12 per level
    /// and second: 390 seconds at level 50 make 234000 dealt and a fifth of that, 46800, taken.
    /// </summary>
    private DimensionRaidPlayerStat Describe(Character member, long damage) => new()
    {
        userNo = member.User.Number,
        charNo = member.Number,
        charIndex = (uint)member.Class,
        charLevel = member.Level,
        charNick = member.Name,
        attackPoint = (int)World.Get<Stats>().Of(member).totalAttackPoint,
        defencePoint = (int)World.Get<Stats>().Of(member).totalDefencePoint,
        sumOfDamage = damage,
        sumOfBeDamaged = damage / 5,
        score = damage,
    };
}
