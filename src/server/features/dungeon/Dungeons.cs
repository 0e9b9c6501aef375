using static CONTENTS_ACTION;

namespace Server;

/// <summary>Who may enter a dungeon, what that costs, and what a clear gives. Every entry gets a host of its own.</summary>
internal sealed partial class Dungeons : Feature
{
    private static readonly TimeSpan ReservationTime = TimeSpan.FromMinutes(2);

    private readonly Dictionary<long, Reservation> reservations = [];

    /// <summary>A matched party whose members have yet to join.</summary>
    private sealed record Reservation(int Map, HashSet<long> Awaited, int[] Bots)
    {
        public MapHost? Host { get; set; }
    }

    private Hosts Hosts => World.Get<Hosts>();

    private Tickets Tickets => World.Get<Tickets>();

    protected override void Register()
    {
        On<CS_IndunJoin>(Join);
        On<CS_IndunInfo>((player, _) => player.Send(Describe(player.Character)));
        On<CS_IndunAccrueRewardGet>(Claim);
        World.Get<Matcher>().Offer(E_MATCH_TYPE.DUNGEON_MATCH, new(Check, Reserve));
        When<CharacterSelected>(selected => SendCounters(selected.Player));
        When<Reconnected>(back => SendCounters(back.Player));
    }

    /// <summary>Whether the character could enter now, tickets included. Changes nothing.</summary>
    public E_RESULT Check(Character character, int mapIndex) =>
        Tables.Find<IndunRuleData>(mapIndex) is { } rule ? Check(character, rule, isInstant: false) : E_RESULT.FAILED_NOT_EXIST;

    /// <summary>Keeps a run for a party. Each member joins with the key and pays then; the bots come with the first.</summary>
    public long Reserve(int mapIndex, IEnumerable<Character> members, IEnumerable<int> botRows)
    {
        var key = World.Get<Parties>().NewKey();
        reservations.Add(key, new(mapIndex, [.. members.Select(member => member.Number)], [.. botRows]));
        World.After(ReservationTime, () => reservations.Remove(key));
        return key;
    }

    /// <summary>An accepted quest leads into the dungeon, which is then open and free.</summary>
    public bool ServesQuest(Character character, IndunRuleData rule) =>
        rule.GetQuestIndicesAllowance(character.Realm).Any(quest => World.Get<Quests>().IsOn(character, quest));

    /// <summary>Books a run that was played to its end, and pays for it.</summary>
    public SC_IndunResult Clear(Character character, IndunRuleData rule, int seconds, long damage)
    {
        var (log, stars) = (character.State<DungeonLog>(), rule.HasStarReward ? rule.GetStars(seconds) : 0);
        var record = log.RecordOf(rule.RefMapIndex);
        (record.IsCleared, record.BestStars) = (true, Math.Max(record.BestStars, stars));
        log.StarsOf(GroupOf(rule)).Gathered += stars;
        var isParty = rule.IndunType == IndunTypes.Party;
        World.Raise(new Acted(character, isParty ? CLEAR_ELITE_DUNGEON_RATE : CLEAR_DUNGEON_RATE, stars, rule.RefMapIndex));
        World.Raise(new Acted(character, CLEAR_DUNGEON_TIME, seconds, rule.RefMapIndex));
        var result = Pay(character, rule, ModeOf(rule));
        (result.elapsedSec, result.rating, result.sumOfDamages) = ((uint)seconds, (byte)stars, damage);
        return result;
    }

    private static E_INDUN_ENTRY_MODE ModeOf(IndunRuleData rule) => rule.IndunType == IndunTypes.Party ? E_INDUN_ENTRY_MODE.PARTY_PLAY : E_INDUN_ENTRY_MODE.SINGLE_PLAY;

    /// <summary>The kind of entry is the rule's. The request only says whether to play.</summary>
    private void Join(Player player, CS_IndunJoin request)
    {
        var (character, isInstant) = (player.Character, request.entryMode == E_INDUN_ENTRY_MODE.INSTANT_CLEAR);
        var rule = Tables.Find<IndunRuleData>(request.dwMapIndex);
        var result = rule is null ? E_RESULT.FAILED_NOT_EXIST
            : rule.IndunType == IndunTypes.Party && !IsAwaited(character, rule, request.joinKey) ? E_RESULT.FAILED_MATCH_JOIN_INVALID_JOIN_KEY
            : Check(character, rule, isInstant);
        if (result != E_RESULT.SUCCESSED)
        {
            var refusal = (SC_IndunJoin)Refusals.Create(typeof(SC_IndunJoin), result);
            refusal.entryMode = request.entryMode;
            player.Send(refusal);
            return;
        }

        var isFree = ServesQuest(character, rule!);
        Charge(character, rule!, isInstant);
        player.Send(isInstant ? Pay(character, rule!, E_INDUN_ENTRY_MODE.INSTANT_CLEAR) : Admit(player, rule!, request.joinKey));
        if (isInstant)
            return;

        Runs.Keep(character, new()
        {
            Paid = isFree || rule!.TicketCountPerEnter == 0 ? [] : [Reward.Of(E_REWARD_TYPE.TICKET, rule.TicketCountPerEnter, (int)rule.TicketType)],
            LimitedMap = rule!.ClearCountLimit > 0 ? rule.RefMapIndex : 0,
        });
        if (request.enterMethod == IndunEnterMethod.BY_GAMEFIELD_PORTAL)
            StepBackFromPortal(character, rule!);
    }

    /// <summary>Whoever comes back stands before the portal, not in it.</summary>
    private void StepBackFromPortal(Character character, IndunRuleData rule)
    {
        var last = character.State<Whereabouts>();
        if (Tables.Find<SceneData>(last.Map) is { } field)
            last.Position = new MapPlaces(Tables, field).ArrivalFrom(rule.RefMapIndex, character.Realm) ?? last.Position;
    }

    /// <summary>Who comes when the others have finished is too late.</summary>
    private bool IsAwaited(Character character, IndunRuleData rule, long key) =>
        reservations.GetValueOrDefault(key) is { Host: not { Rules: TimedRun { State: RunState.Over } } } party
        && party.Map == rule.RefMapIndex && party.Awaited.Contains(character.Number);

    private E_RESULT Check(Character character, IndunRuleData rule, bool isInstant)
    {
        var record = character.State<DungeonLog>().RecordOf(rule.RefMapIndex);
        if (!IsOpen(character, rule) || isInstant && (rule.IndunType != IndunTypes.Single || !rule.IsMastered(record.IsCleared, record.BestStars)))
            return E_RESULT.FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        if (rule.ClearCountLimit > 0 && record.EntriesAt(Clock.Now) >= rule.ClearCountLimit)
            return E_RESULT.FAILED_PROHIBIT;
        return CostsOf(character, rule, isInstant).Select(cost => cost.Check(character)).FirstOrDefault(check => check != E_RESULT.SUCCESSED, E_RESULT.SUCCESSED);
    }

    private bool IsOpen(Character character, IndunRuleData rule) =>
        rule.IndunType is IndunTypes.Single or IndunTypes.Party
        && rule.IsAvailableOnLevel(character.Level)
        && (ServesQuest(character, rule) || rule.IsAvailableOnCompleteQuestGroup(character.Realm, World.Get<Quests>().LastMainGroup(character)))
        && rule.IsAvailableOnAttributeAttack(World.Get<Stats>().Of(character).GetAttributeAttack(rule.attribute_type))
        && (Tables.Find<EventDungeonRuleData>(rule.RefMapIndex) is not { } offer || IsOffered(character, offer));

    private bool IsOffered(Character character, EventDungeonRuleData offer) =>
        offer.Schedule.IsOpen(Clock.Now) && Tables.Find<EventDungeonDisplayData>(offer.EventGroupIndex)!.Schedule.IsOpen(Clock.Now)
        && (offer.OpenDungeonIndex == 0 || character.State<DungeonLog>().RecordOf(offer.OpenDungeonIndex).IsCleared)
        && (offer.OpenAchieveIndex == 0 || World.Get<Achievements>().IsReached(character, offer.OpenAchieveIndex));

    private Cost[] CostsOf(Character character, IndunRuleData rule, bool isInstant)
    {
        var entry = Tickets.Cost(rule.TicketType, rule.TicketCountPerEnter);
        return isInstant ? [entry, Tickets.Cost(E_TICKET_TYPE.DUNGEON_CLEAR, rule.CompleteTicketCountPerEnter)] : ServesQuest(character, rule) ? [] : [entry];
    }

    private void Charge(Character character, IndunRuleData rule, bool isInstant)
    {
        World.TryPay(character, out _, CostsOf(character, rule, isInstant));
        if (isInstant)
            World.Raise(new Acted(character, USE_TICKET_DUNGEON_CLEAR, rule.CompleteTicketCountPerEnter));
        if (rule.IndunType == IndunTypes.Party)
        {
            World.Raise(new Acted(character, USE_TICKET_ELITE_DUNGEON, rule.TicketCountPerEnter));
            Announce(character, rule, ENTER_ELITE_DUNGEON, ATTRIBUTE_DUNGEON_PLAY, ALL_ATTRIBUTE_DUNGEON_PLAY);
        }

        if (rule.ClearCountLimit == 0)
            return;
        var record = character.State<DungeonLog>().RecordOf(rule.RefMapIndex);
        record.Entries = record.EntriesAt(Clock.Now) + 1;
        record.ResetsAt = Tables.Find<EventDungeonRuleData>(rule.RefMapIndex) is { } offer ? offer.GetNextReset(Clock.Now) ?? DateTime.MaxValue : Clock.NextDay;
    }

    private SC_IndunJoin Admit(Player player, IndunRuleData rule, long key)
    {
        var party = rule.IndunType == IndunTypes.Party ? reservations[key] : null;
        var host = party?.Host is { HasEnded: false } running
            ? running
            : Hosts.Open(Tables.Find<SceneData>(rule.RefMapIndex)!, new DungeonRun(rule, party is null ? 0 : key, party?.Bots ?? []));
        party?.Host = host;
        party?.Awaited.Remove(player.Character.Number);
        var run = (DungeonRun)host.Rules;
        run.FiguresOf(player.Character);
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
        if (isParty)
            Announce(character, rule, CLEAR_ELITE_DUNGEON, CLEAR_ELITE_DUNGEON_NORMAL + rule.Difficulty - 1, ATTRIBUTE_DUNGEON_CLEAR, ALL_ATTRIBUTE_DUNGEON_CLEAR);
        else
            Announce(character, rule, CLEAR_DUNGEON, CLEAR_DUNGEON_NORMAL + rule.Difficulty - 1);

        var why = !isParty ? E_REWARD_WHY.INDUN_CLEAR : rule.IsEvent ? E_REWARD_WHY.EVENT_ELITE_INDUN_CLEAR : E_REWARD_WHY.ELITE_INDUN_CLEAR;
        return new()
        {
            entryMode = mode,
            difficulty = (E_DIFFICULTY)rule.Difficulty,
            entryNode = NodeOf(character, rule),
            accrueRewardCounter = CounterOf(character, GroupOf(rule)),
            resultReward = World.GrantWithFixed(character, why, rule.RewardGold, rule.RewardExp, Reward.Of(rule.RewardType, rule.RewardAmount, rule.RewardRefIndex)),
        };
    }

    private void Announce(Character character, IndunRuleData rule, params CONTENTS_ACTION[] actions)
    {
        foreach (var action in actions)
            World.Raise(new Acted(character, action, Subject: rule.RefMapIndex));
    }
}
