/*
 * Keeps each character's missions in a MissionBook, where an index moves from Counts to Paid, and
 * lets actions drive it on. Each Acted goes to Count, which advances the fitting entries and then
 * activates what has become due. Complete checks the goal or sells it, grants the reward and
 * raises an Acted of its own, so that a paid mission leads on to its successors. Selecting a
 * character, reconnecting and a new day go through SendAll instead, which drops entries of past
 * event runs, activates without single notices and sends the whole state.
 */
using static CONTENTS_ACTION;

namespace Server;

/// <summary>How far a character is with its missions.</summary>
internal sealed class MissionBook
{
    /// <summary>Of the active missions, up to their goals.</summary>
    public Dictionary<int, long> Counts { get; } = [];
    /// <summary>
    /// Missions whose reward is taken. An index in here is not activated again, and it is what a
    /// successor's PrevMissionIndex is checked against.
    /// </summary>
    public HashSet<int> Paid { get; } = [];

    /// <summary>For missions of events: the first day of the run that their entries belong to.</summary>
    public Dictionary<int, int> Runs { get; } = [];

    /// <summary>
    /// Zero stands for no group. Rows with CanNewReturnMissionData become due only if their group
    /// equals this one.
    /// </summary>
    public int SpecialGroup { get; set; }
}

/// <summary>Activates missions, counts actions towards them and pays each once; those of an event once in each of its runs.</summary>
internal sealed class Missions : Feature
{
    /// <summary>
    /// Today counts as one of these days: on day 100 the limit is the start of day 94, so whoever
    /// was last seen on day 93 or before has returned.
    /// </summary>
    private const int DaysAwayToReturn = 7;

    private IReadOnlyList<MissionDataRecord> Rows => Tables.Rows<MissionDataRecord>();
    /// <summary>
    /// Built on first use and then kept, so that an action looks only at the rows that name it.
    /// </summary>
    private ILookup<CONTENTS_ACTION, MissionDataRecord> RowsByAction => field ??= Rows.ToLookup(row => row.GoalAction);
    private EventCalendar Calendar => World.Get<EventCalendar>();

    protected override void Register()
    {
        On<CS_MissionComplete>(Complete);
        Ignore<CS_MissionActive>();
        When<Acted>(Count);
        When<CharacterSelected>(selected => Welcome(selected.Player));
        When<Reconnected>(again => SendAll(again.Player));
        When<DayBegan>(_ => World.Players.FindAll(player => player.Selected is not null).ForEach(SendAll));
        Cheat(E_CHEAT_TYPE.MISSION_CLEAR, Cheats.WithNumber((player, index) => Reach(player.Character, (int)index)));
        Cheat(E_CHEAT_TYPE.MISSION_RESET, (player, _) => Reset(player));
        Cheat(E_CHEAT_TYPE.SPECIAL_MISSION_GROUP_SETUP, Cheats.WithNumber((player, group) => GiveGroup(player, (int)group)));
    }

    /// <summary>Counts an active mission up to its goal.</summary>
    public void Reach(Character character, int index)
    {
        // A mission that is not active is left alone, as SetCount would otherwise create an entry
        // that IsDue never let through.
        if (Tables.Find<MissionDataRecord>(index) is { } row && BookOf(character).Counts.ContainsKey(index))
            SetCount(character, row, row.GoalCount);
    }

    public void GiveGroup(Player player, int group)
    {
        BookOf(player.Character).SpecialGroup = group;
        SendAll(player);
    }

    private static MissionBook BookOf(Character character) => character.State<MissionBook>();

    private void Welcome(Player player)
    {
        var book = BookOf(player.Character);
        // A group that is already set is kept, and a character without a last visit (time 0) does
        // not count as returning.
        if (book.SpecialGroup == 0 && player.Character.State<LastSeen>().Time is > 0 and var seen && seen < ServerClock.ToEpoch(Clock.StartOf(Clock.Day + 1 - DaysAwayToReturn)))
            book.SpecialGroup = Rows.FirstOrDefault(row => row.MissionType == MissionType.ReturnUser)?.NewReturnMissionGroupIndex ?? 0;
        SendAll(player);
    }

    private bool Reset(Player player)
    {
        // Runs can stay: Activate overwrites the entry of each event mission that it begins again.
        BookOf(player.Character).Counts.Clear();
        BookOf(player.Character).Paid.Clear();
        SendAll(player);
        return true;
    }

    /// <summary>What becomes active here does so without its speech.</summary>
    private void SendAll(Player player)
    {
        var (character, book) = (player.Character, BookOf(player.Character));
        // RunOf gives null when the event has no run, which differs from any stored day, so ended
        // runs are dropped as well as replaced ones. The copy is needed because the loop removes
        // from Runs.
        foreach (var (index, _) in book.Runs.Where(run => run.Value != RunOf(character, run.Key)).ToList())
        {
            book.Runs.Remove(index);
            book.Counts.Remove(index);
            book.Paid.Remove(index);
        }
        // Must come before the message, so that progressList already holds the new missions; they
        // get no SC_MissionActive here.
        Activate(character);
        player.Send(new SC_MissionInit
        {
            completeList = [.. book.Paid.Select(index => new CompletedMissions { completeBegin = index, completeEnd = index })],
            progressList = [.. book.Counts.Select(count => new ProgressMission { progressIndex = count.Key, progressValue = count.Value })],
        });
        player.Send(new SC_SpecialMissionGroupInit { specialMissionGroupIndex = book.SpecialGroup });
    }

    private int? RunOf(Character character, int index) => Calendar.FirstDayOf(E_EVENT_TYPE.MISSION, index, character.Realm);

    /// <summary>
    /// The predecessor must be paid, not just reached. Zero, or NONE for the realm, means that a
    /// row makes no such demand.
    /// </summary>
    private bool IsDue(Character character, MissionBook book, MissionDataRecord row) =>
        !book.Counts.ContainsKey(row.Index) && !book.Paid.Contains(row.Index) && row.LevelLimit <= character.Level
        && (row.Realm == E_REALM.NONE || row.Realm == character.Realm)
        && (row.PrevMissionIndex == 0 || book.Paid.Contains(row.PrevMissionIndex))
        && (!row.CanNewReturnMissionData || row.NewReturnMissionGroupIndex == book.SpecialGroup)
        && (row.characterindex == 0 || Tables.LineUpOf(character).Contains(row.characterindex))
        && (row.IsEventActive < 1 || RunOf(character, row.Index) is not null)
        && row.Conditions.All(condition => Holds(character, condition.Action, condition.Ref, condition.Count));

    /// <summary>
    /// An action without a case here does not hold a mission back.
    /// </summary>
    private bool Holds(Character character, CONTENTS_ACTION action, int reference, int count) => action switch
    {
        CLEAR_ACHIEVE => World.Get<Achievements>().IsReached(character, reference),
        CLEAR_QUEST or CLEAR_MAIN_QUEST => World.Get<Quests>().LastMainGroup(character) >= reference,
        CLEAR_MISSION => reference == 0 || BookOf(character).Paid.Contains(reference),
        MAX_ATTACK_POINT => StatOf(character, StatusData.StatusTypes.Attack) >= count,
        MAX_DEFENCE_POINT => StatOf(character, StatusData.StatusTypes.Defence) >= count,
        _ => true,
    };

    private float StatOf(Character character, StatusData.StatusTypes stat) => World.Get<Stats>().LoadoutOf(character).Status.GetValue(stat);

    /// <summary>A level that the character has already counts; actions count from now on.</summary>
    private List<MissionDataRecord> Activate(Character character)
    {
        var book = BookOf(character);
        // Listed before the loop, since IsDue turns false for a row as soon as its count is
        // stored; a lazy query would be empty for the caller.
        List<MissionDataRecord> due = [.. Rows.Where(row => IsDue(character, book, row))];
        foreach (var row in due)
        {
            // With a goal of 20, a character of level 12 starts at 12 and one of level 30 at 20,
            // which is ready to be paid.
            book.Counts[row.Index] = row.GoalAction == MAX_LEVEL ? Math.Min(character.Level, row.GoalCount) : 0;
            if (row.IsEventActive >= 1)
                book.Runs[row.Index] = RunOf(character, row.Index)!.Value;
        }
        return due;
    }

    private void ActivateAndTell(Character character)
    {
        // Without a player nothing is activated; SendAll makes up for it when the character is
        // selected.
        if (World.PlayerOf(character) is not { } player)
            return;

        foreach (var row in Activate(character))
        {
            player.Send(new SC_MissionActive { missionIndex = row.Index });
            // SC_MissionActive carries no count, so a start above zero is sent after it as
            // progress.
            if (BookOf(character).Counts[row.Index] is > 0 and var count)
                SetCount(character, row, count);
        }
    }

    private void Count(Acted acted)
    {
        var counts = BookOf(acted.Character).Counts;
        foreach (var row in RowsByAction[acted.Action])
        {
            // A count at its goal is left as it is, so further actions send nothing more.
            if (!counts.TryGetValue(row.Index, out var count) || count >= row.GoalCount || !acted.CountsFor(row.GoalAction, row.CreateGoalRefs()))
                continue;

            // The client takes any count from the goal on for reached, so a rank or an exact value is all or nothing.
            var next = row.GoalAction.Count(count, acted.Amount);
            // Stores the goal rather than the sum: where amounts are added, 8 and 5 towards a goal
            // of 10 give 10, not 13.
            if (row.GoalAction.IsReached(next, row.GoalCount))
                SetCount(acted.Character, row, row.GoalCount);
            else if (row.GoalAction is { IsLowerBetter: false, IsExact: false })
                SetCount(acted.Character, row, next);
        }
        // Runs for every action, even one that no mission counts, as it may have met a condition
        // of IsDue. Coming after the loop, it keeps this action from counting towards missions
        // that it has just opened.
        ActivateAndTell(acted.Character);
    }

    private void SetCount(Character character, MissionDataRecord row, long count)
    {
        BookOf(character).Counts[row.Index] = count;
        World.PlayerOf(character)?.Send(new SC_MissionProgress { missionIndex = row.Index, progressCnt = count });
    }

    private void Complete(Player player, CS_MissionComplete request)
    {
        var (character, index) = (player.Character, (int)request.missionIndex);
        var row = Tables.Find<MissionDataRecord>(index);
        var result = row is null ? E_RESULT.FAILED_NOT_EXIST : Earn(character, row, request);
        if (result != E_RESULT.SUCCESSED)
        {
            player.Send(new SC_MissionComplete { missionIndex = index, result = result });
            return;
        }

        // It stays active while it pays: the reward is an action too, which must not begin its successors before the reply.
        var rewards = World.Grant(character, E_REWARD_WHY.MISSION_COMPLETE, Reward.Of(row!.RewardType, row.RewardAmount, row.RewardRefIndex));
        if (row.IsEventActive < 1)
            World.Get<Reputation>().Earn(character);
        player.Send(new SC_MissionComplete { missionIndex = index, result = result, rewards = rewards });
        // Both changes must precede the Acted below: it ends in ActivateAndTell, which finds the
        // successors by looking for this index in Paid.
        BookOf(character).Counts.Remove(index);
        BookOf(character).Paid.Add(index);
        World.Raise(new Acted(character, row.IsEventActive >= 1 ? CLEAR_EVENT_MISSION : CLEAR_MISSION, Subject: index));
    }

    /// <summary>By the count or, failing that, by the price.</summary>
    private E_RESULT Earn(Character character, MissionDataRecord row, CS_MissionComplete request)
    {
        // A paid mission has left Counts, so a request that is sent twice ends here and is not
        // rewarded again.
        if (!BookOf(character).Counts.TryGetValue(row.Index, out var count))
            return E_RESULT.FAILED_NOT_EXIST;
        if (count >= row.GoalCount)
            return E_RESULT.SUCCESSED;
        // Buying needs both the client's wish and a row that allows it.
        if (request.isForce == 0 || row.CompleteNowSwitch < 1)
            return E_RESULT.FAILED_WRONG_INPUT1;

        var price = Calendar.Price(E_EVENT_TYPE.MISSION_COMPLETE_COST, row.CompleteNowCost);
        // The payment's result becomes the answer, so a failed payment refuses the mission. The
        // count itself stays below the goal.
        World.TryPay(character, out var result, new AgreedPrice(new(E_PRICE_TYPE.CASH, price), request.reqUseUserCash));
        return result;
    }
}
