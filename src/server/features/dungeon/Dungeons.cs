/*
 * Takes a character from the request to join through to the reward. Join settles the kind of
 * entry, Check tests conditions and costs, Charge takes payment, and then Pay rewards an instant
 * clear at once or Admit invites the player to a host. Parties come through the Matcher, which
 * gets Check and Reserve; Reserve keeps a Reservation under a key, and HostOf opens its shared
 * host for the first member who joins with that key. Clear books a played run and ends in Pay as
 * well. Check has to succeed before Charge, which does not look at the outcome of the payment.
 */
using static CONTENTS_ACTION;

namespace Server;

/// <summary>Who may enter a dungeon, what that costs, and what a clear gives. Every entry gets a host of its own.</summary>
internal sealed partial class Dungeons : Feature
{
    /// <summary>
    /// When it is over the key stops working, and whoever is still awaited is excused.
    /// </summary>
    private static readonly TimeSpan ReservationTime = TimeSpan.FromMinutes(2);

    /// <summary>
    /// By the join key. An entry stays until its timer in Reserve fires, even when all members have
    /// joined, so that HostOf can still find the host.
    /// </summary>
    private readonly Dictionary<long, Reservation> reservations = [];
    /// <summary>
    /// Filled through LeaveTo, which throws if a type is added twice.
    /// </summary>
    private readonly Dictionary<IndunTypes, Action<Player, IndunRuleData, CS_IndunJoin>> doors = [];

    /// <summary>
    /// Decides which tickets are asked for and which extra conditions Check applies.
    /// </summary>
    private enum EntryKind
    {
        Normal,
        /// <summary>Cleared without playing.</summary>
        Instant,
        /// <summary>Beside others in a raid, for a ticket and a reward of its own.</summary>
        Support,
    }

    /// <summary>A matched party whose members have yet to join.</summary>
    /// <param name="Comrades">Residents who come with the first of them.</param>
    private sealed record Reservation(int Map, HashSet<long> Awaited, Character[] Comrades, int[] Bots)
    {
        /// <summary>
        /// Null until the first member joins. HostOf puts a new one here if the old one has ended.
        /// </summary>
        public MapHost? Host { get; set; }

        /// <summary>They do not come.</summary>
        public List<Character> Missing { get; } = [];
    }

    private Hosts Hosts => World.Get<Hosts>();

    private Tickets Tickets => World.Get<Tickets>();

    protected override void Register()
    {
        On<CS_IndunJoin>(Join);
        On<CS_IndunInfo>((player, _) => player.Send(Describe(player.Character)));
        On<CS_IndunAccrueRewardGet>(Claim);
        // Dungeon and raid matches share the same test and the same reservation; the rule's type
        // decides later which run is created.
        World.Get<Matcher>().Offer(E_MATCH_TYPE.DUNGEON_MATCH, new(Check, Reserve));
        World.Get<Matcher>().Offer(E_MATCH_TYPE.RAID_MATCH, new(Check, Reserve));
        When<MatchDeclined>(declined =>
        {
            // The key may have expired already, and then there is nobody left to replace.
            if (reservations.TryGetValue(declined.JoinKey, out var party))
                Excuse(party, declined.Character);
        });
        WhenInGame(SendCounters);
    }

    /// <summary>Another feature answers the requests to join dungeons of that kind.</summary>
    public void LeaveTo(IndunTypes type, Action<Player, IndunRuleData, CS_IndunJoin> join) => doors.Add(type, join);

    /// <summary>Whether the character could enter now, tickets included. Changes nothing.</summary>
    public E_RESULT Check(Character character, int mapIndex)
    {
        if (Tables.Find<IndunRuleData>(mapIndex) is not { } rule)
            return E_RESULT.FAILED_NOT_EXIST;
        var result = Check(character, rule, EntryKind.Normal);
        // Costs are tested last, so a missing ticket means that all other conditions are met. Only
        // then is it worth asking whether he could come as a supporter instead.
        return result == E_RESULT.FAILED_NOT_ENOUGH_TICKET && Raids.TakesSupporters(Tables, rule) ? Check(character, rule, EntryKind.Support) : result;
    }

    /// <summary>Keeps a run for a party. Each member joins with the key and pays then; the bots come with the first.</summary>
    public long Reserve(int mapIndex, IEnumerable<Character> members, IEnumerable<int> botRows)
    {
        // The lookup splits the members: false holds the players, true the residents. A side
        // without members is simply empty.
        var (key, residents) = (World.Get<Parties>().NewKey(), members.ToLookup(member => Residents.Includes(World, member)));
        // Only players are awaited, by character number. Residents do not join with the key;
        // HostOf hands them to a raid as comrades.
        reservations.Add(key, new(mapIndex, [.. residents[false].Select(static member => member.Number)], [.. residents[true]], [.. botRows]));
        World.After(ReservationTime, () =>
        {
            // The members are copied to a list first, because Excuse removes them from Awaited
            // while the loop runs. Characters that are not found are left out.
            if (reservations.Remove(key, out var party))
                party.Awaited.Select(World.Accounts.FindCharacter).OfType<Character>().ToList().ForEach(member => Excuse(party, member));
        });
        return key;
    }

    /// <summary>A bot comes in the place of one who does not.</summary>
    private void Excuse(Reservation party, Character absent)
    {
        // Who has joined or was excused before is no longer in Awaited, so a decline followed by
        // the timeout brings one bot, not two.
        if (!party.Awaited.Remove(absent.Number))
            return;
        // Noted even when no host is open yet: HostOf goes through this list when it creates the
        // run. If the run is already going, the replacement happens right here.
        party.Missing.Add(absent);
        if (party.Host is { HasEnded: false, Rules: TimedRun run })
            run.Party?.Replace(party.Host, absent);
    }

    /// <summary>An accepted quest leads into the dungeon, which is then open and free.</summary>
    public bool ServesQuest(Character character, IndunRuleData rule) =>
        rule.GetQuestIndicesAllowance(character.Realm).Any(quest => World.Get<Quests>().IsOn(character, quest));

    /// <summary>The dungeon's own quest leads through its zones, unless another one that brought the player here does.</summary>
    public void Guide(PlayerActor actor, IndunRuleData rule)
    {
        // A dungeon without a quest group of its own begins nothing.
        var guide = Tables.Rows<QuestGroupData>().FirstOrDefault(group => group.QuestType == QUEST_TYPE.DUNGEON && group.RefMapIndex == rule.RefMapIndex);
        if (guide is not null && !ServesQuest(actor.Character, rule))
            World.Get<Quests>().Begin(actor.Player, guide.QuestGroupIndex);
    }

    /// <summary>Books a run that was played to its end, and pays for it.</summary>
    public SC_IndunResult Clear(Character character, IndunRuleData rule, int seconds, long damage)
    {
        // A dungeon without star rewards counts as 0 stars, however fast the run was.
        var (log, stars) = (character.State<DungeonLog>(), rule.HasStarReward ? rule.GetStars(seconds) : 0);
        var record = log.RecordOf(rule.RefMapIndex);
        (record.IsCleared, record.BestStars) = (true, Math.Max(record.BestStars, stars));
        // Each clear adds its stars in full, not just the improvement. Clears with 3 and then 2
        // stars leave BestStars at 3 and raise Gathered by 5.
        log.StarsOf(GroupOf(rule)).Gathered += stars;
        var isParty = rule.IndunType == IndunTypes.Party;
        World.Raise(new Acted(character, isParty ? CLEAR_ELITE_DUNGEON_RATE : CLEAR_DUNGEON_RATE, stars, rule.RefMapIndex));
        World.Raise(new Acted(character, CLEAR_DUNGEON_TIME, seconds, rule.RefMapIndex));
        // Comes after the log is updated, because Pay copies the record and the star counter into
        // the result. An instant clear calls Pay directly and so gathers no stars.
        var result = Pay(character, rule, ModeOf(rule));
        (result.elapsedSec, result.rating, result.sumOfDamages) = ((uint)seconds, (byte)stars, damage);
        return result;
    }

    /// <summary>He has closed his window in the run, and his client loads the map anew.</summary>
    public void LeadBack(Player player, TimedRun run)
    {
        // The caller must have made sure that WayBack is not null, as Runs does in FindWaiting. If
        // no place was noted when he left, he begins at the start of the run.
        var ((rule, mode), left) = (run.WayBack!.Value, run.FiguresOf(player.Character).Left);
        player.Send(new SC_IndunJoin
        {
            eResult = E_RESULT.SUCCESSED,
            entryMode = mode,
            entryNode = NodeOf(player.Character, rule),
            clientHostEntryInfo = Hosts.Invite(player, run.Host, left?.Position ?? run.Start, left?.Health),
        });
    }

    /// <summary>
    /// Event dungeons have no mode of their own here. Any type that is not listed counts as single
    /// play.
    /// </summary>
    public static E_INDUN_ENTRY_MODE ModeOf(IndunRuleData rule) => rule.IndunType switch
    {
        IndunTypes.Party => E_INDUN_ENTRY_MODE.PARTY_PLAY,
        IndunTypes.PartyRaid => E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY,
        IndunTypes.HolyWar => E_INDUN_ENTRY_MODE.HOLY_DUNGEON,
        _ => E_INDUN_ENTRY_MODE.SINGLE_PLAY,
    };

    /// <summary>Entered by a matched party only.</summary>
    private static bool IsMatched(IndunRuleData rule) => rule.IndunType != IndunTypes.Single;

    /// <summary>The kind of entry is the rule's. The request only says whether to play.</summary>
    private void Join(Player player, CS_IndunJoin request)
    {
        var (character, isInstant) = (player.Character, request.entryMode == E_INDUN_ENTRY_MODE.INSTANT_CLEAR);
        // Instant clear wins over support if a request asks for both.
        var kind = isInstant ? EntryKind.Instant : request.indunJoinType == IndunJoinType.SUPPORT ? EntryKind.Support : EntryKind.Normal;
        var rule = Tables.Find<IndunRuleData>(request.dwMapIndex);
        // A registered door takes over completely: no check, charge or reply of this method
        // follows, so the other feature has to do all of that.
        if (rule is not null && doors.TryGetValue(rule.IndunType, out var join))
        {
            join(player, rule, request);
            return;
        }

        // The order matters: the later tests need a rule, and a matched dungeon needs a valid key
        // before conditions are looked at. Success therefore implies that the rule is not null,
        // which the code below relies on.
        var result = rule is null ? E_RESULT.FAILED_NOT_EXIST
            : IsMatched(rule) && !IsAwaited(character, rule, request.joinKey) ? E_RESULT.FAILED_MATCH_JOIN_INVALID_JOIN_KEY
            : Check(character, rule, kind);
        if (result != E_RESULT.SUCCESSED)
        {
            Refuse(player, request, result);
            return;
        }

        // Kept for the refund below. The count is 0 when a quest leads in for nothing.
        var (ticket, count) = TicketOf(character, rule!, kind);
        // Charged before the reply is built, so that the entry counted here already shows in its
        // entryNode.
        Charge(character, rule!, kind);
        player.Send(isInstant ? Pay(character, rule!, E_INDUN_ENTRY_MODE.INSTANT_CLEAR) : Admit(player, rule!, request.joinKey, kind));
        if (isInstant)
            return;

        // Noted only after Admit, because leaving another run empties the fee. Should the run
        // break off, Runs gives back these tickets and takes one entry off LimitedMap. An instant
        // clear never gets here, since it has been paid out in full.
        Runs.Keep(character, new()
        {
            Paid = count == 0 ? [] : [Reward.Of(E_REWARD_TYPE.TICKET, count, (int)ticket)],
            LimitedMap = rule!.ClearCountLimit > 0 ? rule.RefMapIndex : 0,
        });
        if (request.enterMethod == IndunEnterMethod.BY_GAMEFIELD_PORTAL)
            StepBackFromPortal(character, rule!);
    }

    /// <summary>
    /// Built by hand instead of through Player.Refuse, because the reply has to repeat the entry
    /// mode of the request.
    /// </summary>
    public static void Refuse(Player player, CS_IndunJoin request, E_RESULT result)
    {
        var refusal = (SC_IndunJoin)Refusals.Create(typeof(SC_IndunJoin), result);
        refusal.entryMode = request.entryMode;
        player.Send(refusal);
    }

    /// <summary>Whoever comes back stands before the portal, not in it.</summary>
    private void StepBackFromPortal(Character character, IndunRuleData rule)
    {
        var last = character.State<Whereabouts>();
        // The place is changed only if the last map is a known scene, and stays as it was if that
        // map has no arrival point for this dungeon.
        if (Tables.Find<SceneData>(last.Map) is { } field)
            last.Position = new MapPlaces(Tables, field).ArrivalFrom(rule.RefMapIndex, character.Realm) ?? last.Position;
    }

    /// <summary>Who comes when the others have finished is too late.</summary>
    public bool IsAwaited(Character character, IndunRuleData rule, long key) =>
        reservations.GetValueOrDefault(key) is { Host: not { Rules: TimedRun { State: RunState.Over } } } party
        && party.Map == rule.RefMapIndex && party.Awaited.Contains(character.Number);

    /// <summary>
    /// Tests in the order of conditions, entry limit and costs, and returns the first failure.
    /// </summary>
    private E_RESULT Check(Character character, IndunRuleData rule, EntryKind kind)
    {
        var record = character.State<DungeonLog>().RecordOf(rule.RefMapIndex);
        // Support is only for raids that take supporters. Instant clear is only for single
        // dungeons that the character has mastered, judged by his clear and his best stars.
        if (!IsOpen(character, rule) || kind == EntryKind.Support && !Raids.TakesSupporters(Tables, rule)
            || kind == EntryKind.Instant && (rule.IndunType != IndunTypes.Single || !rule.IsMastered(record.IsCleared, record.BestStars)))
            return E_RESULT.FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        // With a limit of 3, the third entry passes with 2 counted, and the fourth is refused with
        // 3.
        if (rule.ClearCountLimit > 0 && EntriesOf(rule, record) >= rule.ClearCountLimit)
            return E_RESULT.FAILED_CANNOT_ENTER_CONTENTS;
        // The first cost that cannot be paid gives the result. A free entry has no costs, so the
        // fallback SUCCESSED is returned.
        return CostsOf(character, rule, kind).Select(cost => cost.Check(character)).FirstOrDefault(check => check != E_RESULT.SUCCESSED, E_RESULT.SUCCESSED);
    }

    /// <summary>
    /// All conditions must hold, and dungeon types not named here are closed. The comparison with
    /// false is deliberate in effect: a dungeon without a party raid row yields null and is open on
    /// every weekday. Event dungeons skip the weekday and follow their schedules in IsOffered. A
    /// running quest stands in for main quest progress only; level and attribute attack still
    /// count.
    /// </summary>
    private bool IsOpen(Character character, IndunRuleData rule) =>
        (rule.IndunType is IndunTypes.Single or IndunTypes.Party or IndunTypes.PartyRaid
            || rule.IndunType == IndunTypes.HolyWar && World.Get<HolyWars>().IsOpenTo(character.Realm, rule.RefMapIndex))
        && (rule.IsEvent || Tables.Find<IndunRulePartyRaidData>(rule.RefMapIndex)?.OpenDay.ContainsDayOfWeek(DateOnly.FromDayNumber(Clock.Day).DayOfWeek) != false)
        && rule.IsAvailableOnLevel(character.Level)
        && (ServesQuest(character, rule) || rule.IsAvailableOnCompleteQuestGroup(character.Realm, World.Get<Quests>().LastMainGroup(character)))
        && rule.IsAvailableOnAttributeAttack(StatsIn(character, rule).GetAttributeAttack(rule.attribute_type))
        && (Tables.Find<EventDungeonRuleData>(rule.RefMapIndex) is not { } offer || IsOffered(character, offer));

    /// <summary>
    /// Uses the equipment preset for the dungeon's map, so the attribute test depends on that
    /// preset. Every dungeon that gets this far needs a SceneData row.
    /// </summary>
    private StatusList StatsIn(Character character, IndunRuleData rule) =>
        World.Get<Stats>().Of(character, Equipment.PresetOn(character, Tables.Find<SceneData>(rule.RefMapIndex)!));

    /// <summary>
    /// Both the dungeon's own schedule and that of its event group must be open. An index of 0
    /// means that no earlier dungeon or achievement is required.
    /// </summary>
    private bool IsOffered(Character character, EventDungeonRuleData offer) =>
        offer.Schedule.IsOpen(Clock.Now) && Tables.Find<EventDungeonDisplayData>(offer.EventGroupIndex)!.Schedule.IsOpen(Clock.Now)
        && (offer.OpenDungeonIndex == 0 || character.State<DungeonLog>().RecordOf(offer.OpenDungeonIndex).IsCleared)
        && (offer.OpenAchieveIndex == 0 || World.Get<Achievements>().IsReached(character, offer.OpenAchieveIndex));

    /// <summary>A supporter has tickets of his own, and a quest leads in for nothing.</summary>
    private (E_TICKET_TYPE Type, int Count) TicketOf(Character character, IndunRuleData rule, EntryKind kind) => kind switch
    {
        EntryKind.Support => (rule.IsEvent ? E_TICKET_TYPE.EVENT_RAID_SUPPORT : E_TICKET_TYPE.RAID_SUPPORT, 1),
        EntryKind.Normal when ServesQuest(character, rule) => (rule.TicketType, 0),
        _ => (rule.TicketType, rule.TicketCountPerEnter),
    };

    /// <summary>
    /// Check and Charge both take their costs from here, so what is tested is what is taken. If a
    /// rule asks for 2 tickets per entry and 1 to complete, an instant clear costs those 2 and 1
    /// DUNGEON_CLEAR ticket. A quest does not make an instant clear free, only a normal entry.
    /// </summary>
    private Cost[] CostsOf(Character character, IndunRuleData rule, EntryKind kind)
    {
        var (type, count) = TicketOf(character, rule, kind);
        Cost[] entry = count == 0 ? [] : [Tickets.Cost(type, count)];
        return kind == EntryKind.Instant ? [.. entry, Tickets.Cost(E_TICKET_TYPE.DUNGEON_CLEAR, rule.CompleteTicketCountPerEnter)] : entry;
    }

    private void Charge(Character character, IndunRuleData rule, EntryKind kind)
    {
        // The outcome is not looked at. Call this only after Check has succeeded for the same
        // character, rule and kind.
        World.TryPay(character, out _, CostsOf(character, rule, kind));
        if (kind == EntryKind.Instant)
            World.Raise(new Acted(character, USE_TICKET_DUNGEON_CLEAR, rule.CompleteTicketCountPerEnter));
        if (rule.IndunType == IndunTypes.Party)
        {
            World.Raise(new Acted(character, USE_TICKET_ELITE_DUNGEON, rule.TicketCountPerEnter));
            Announce(character, rule, ENTER_ELITE_DUNGEON, ATTRIBUTE_DUNGEON_PLAY, ALL_ATTRIBUTE_DUNGEON_PLAY);
        }

        // A supporter is announced as such in place of the raid ticket; the other two actions are
        // raised for both kinds.
        if (rule.IndunType == IndunTypes.PartyRaid)
            Announce(character, rule, kind == EntryKind.Support ? ENTER_SUPPORT_RAID_DUNGEON : USE_TICKET_RAID, ENTER_PARTY_RAID_DUNGEON, ATTRIBUTE_RAID_DUNGEON_PLAY);

        if (rule.ClearCountLimit == 0)
            return;
        var record = character.State<DungeonLog>().RecordOf(rule.RefMapIndex);
        // Counted before ResetsAt is overwritten, because EntriesOf still needs the old reset time
        // to tell which entries count.
        record.Entries = EntriesOf(rule, record) + 1;
        record.ResetsAt = NextResetOf(rule);
    }

    /// <summary>
    /// An event dungeon follows its own resets, and without a next one its entries count for good.
    /// All others reset with the next day.
    /// </summary>
    private DateTime NextResetOf(IndunRuleData rule) =>
        Tables.Find<EventDungeonRuleData>(rule.RefMapIndex) is { } offer ? offer.GetNextReset(Clock.Now) ?? DateTime.MaxValue : Clock.NextDay;

    /// <summary>They count until the next reset at most: the clock may have been ahead at the last entry.</summary>
    private int EntriesOf(IndunRuleData rule, DungeonRecord record)
    {
        // If an entry was made on day 8, it resets on day 9. With the clock set back to day 3, the
        // next reset is day 4, so ResetsAt is pulled forward to that. This writes to the record
        // even when the caller only wants to read the count.
        if (record.Entries > 0 && record.ResetsAt > Clock.Now && NextResetOf(rule) is var next && next < record.ResetsAt)
            record.ResetsAt = next;
        return record.EntriesAt(Clock.Now);
    }

    /// <summary>The run that is kept for an awaited character's party. It opens, with the bots, for the first who comes.</summary>
    public MapHost HostOf(Character character, long key, Func<int[], TimedRun> createRun)
    {
        // Throws for an unknown key, so IsAwaited has to be asked first.
        var party = reservations[key];
        if (party.Host is not { HasEnded: false })
        {
            var run = createRun(party.Bots);
            // There is no host yet, hence the null. Replacements and comrades are settled before
            // Hosts.Open, so that the run is complete when it opens.
            party.Missing.ForEach(absent => run.Party?.Replace(null, absent));
            if (run is RaidRun raid)
                raid.Comrades = party.Comrades;
            party.Host = Hosts.Open(Tables.Find<SceneData>(party.Map)!, run);
        }
        // From now on the timeout no longer excuses him, and IsAwaited turns down a second join
        // with the same key.
        party.Awaited.Remove(character.Number);
        return party.Host;
    }

    /// <summary>A result without rewards, but with the balances: clients take them from it.</summary>
    public SC_IndunResult ResultOf(Character character, IndunRuleData rule, E_INDUN_ENTRY_MODE mode) => new()
    {
        entryMode = mode,
        difficulty = (E_DIFFICULTY)rule.Difficulty,
        entryNode = NodeOf(character, rule),
        resultReward = World.Grant(character, E_REWARD_WHY.NONE),
    };

    private SC_IndunJoin Admit(Player player, IndunRuleData rule, long key, EntryKind kind)
    {
        // A matched party shares the host kept under its key. A single player gets a new one, with
        // key 0 and no bots.
        var host = IsMatched(rule)
            ? HostOf(player.Character, key, bots => rule.IndunType == IndunTypes.PartyRaid ? new RaidRun(rule, key, bots) : new DungeonRun(rule, key, bots))
            : Hosts.Open(Tables.Find<SceneData>(rule.RefMapIndex)!, new DungeonRun(rule, 0, []));
        var run = (TimedRun)host.Rules;
        // Asking for the figures also creates them. From then on the run knows the character,
        // which by default is what lets him come back after a lost connection.
        run.FiguresOf(player.Character).IsSupporter = kind == EntryKind.Support;
        return new()
        {
            eResult = E_RESULT.SUCCESSED,
            entryMode = ModeOf(rule),
            entryNode = NodeOf(player.Character, rule),
            clientHostEntryInfo = Hosts.Invite(player, host, Hosts.FreePlaceAt(host, run.Start)),
        };
    }

    /// <summary>Quests hear of the clear first, so that the balances in the result are the last word.</summary>
    private SC_IndunResult Pay(Character character, IndunRuleData rule, E_INDUN_ENTRY_MODE mode)
    {
        var isParty = rule.IndunType == IndunTypes.Party;
        World.Raise(new Deed(character, DeedKind.ClearedDungeon, rule.RefMapIndex));
        // Difficulty 1 gives the NORMAL action itself and 2 the one after it, so the actions for
        // the difficulties must follow each other in the enum without gaps.
        if (isParty)
            Announce(character, rule, CLEAR_ELITE_DUNGEON, CLEAR_ELITE_DUNGEON_NORMAL + rule.Difficulty - 1, ATTRIBUTE_DUNGEON_CLEAR, ALL_ATTRIBUTE_DUNGEON_CLEAR);
        else
            Announce(character, rule, CLEAR_DUNGEON, CLEAR_DUNGEON_NORMAL + rule.Difficulty - 1);

        // Only party dungeons tell events apart. Raids are booked as INDUN_CLEAR like single
        // dungeons.
        var why = !isParty ? E_REWARD_WHY.INDUN_CLEAR : rule.IsEvent ? E_REWARD_WHY.EVENT_ELITE_INDUN_CLEAR : E_REWARD_WHY.ELITE_INDUN_CLEAR;
        return new()
        {
            entryMode = mode,
            difficulty = (E_DIFFICULTY)rule.Difficulty,
            entryNode = NodeOf(character, rule),
            accrueRewardCounter = CounterOf(character, GroupOf(rule)),
            resultReward = World.AwardWithFixed(character, why, rule.RewardGold, rule.RewardExp, Reward.Of(rule.RewardType, rule.RewardAmount, rule.RewardRefIndex)),
        };
    }

    /// <summary>
    /// Raises one Acted per action, in the order given, each with the dungeon's map as its subject.
    /// </summary>
    private void Announce(Character character, IndunRuleData rule, params CONTENTS_ACTION[] actions)
    {
        foreach (var action in actions)
            World.Raise(new Acted(character, action, Subject: rule.RefMapIndex));
    }
}
