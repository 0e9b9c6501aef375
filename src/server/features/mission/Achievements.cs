/*
 * Turns Acted events into progress on the achievement rows of the tables and takes each row from
 * counting to done to paid. BookOf hands out a character's book after dropping rows of past turns,
 * IsOpen decides whether a row may count, and SetCount stores the value and marks a reached goal.
 * Pay grants the reward, then passes the count to the chain's next step or lets StartAgain restart
 * the chain. Paying raises new Acted events, so one claim can advance other achievements.
 * Selecting a character also fills in progress that no event delivered.
 */
namespace Server;

/// <summary>How far a character is with its achievements.</summary>
internal sealed class AchievementBook : IDated
{
    /// <summary>Goes on beyond the goal, and after the last reward: the next step of a chain begins with it, also one that a later version adds.</summary>
    public Dictionary<int, long> Counts { get; } = [];
    /// <summary>
    /// Reached, but the reward is not taken yet. Pay moves an index from here to Paid, so it is not
    /// in both.
    /// </summary>
    public HashSet<int> Done { get; } = [];
    public HashSet<int> Paid { get; } = [];

    /// <summary>How often the row's chain has started again.</summary>
    public Dictionary<int, int> Resets { get; } = [];

    /// <summary>The turns that the entries belong to.</summary>
    public Dictionary<AchieveTurnType, int> Turns { get; } = [];

    /// <summary>
    /// BookOf drops entries whose turn differs from the clock's, also if it is higher. With a
    /// stored day of 12 and a clock at 10, this lowers the turn to 10 and the entries survive. A
    /// lower turn stays as it is and is dropped as usual.
    /// </summary>
    public void KeepTo(ServerClock clock)
    {
        foreach (var (type, turn) in Turns)
            Turns[type] = Math.Min(turn, type == AchieveTurnType.Day ? clock.Day : clock.Week);
    }

    /// <summary>
    /// Resets go as well, so whoever wants to keep or raise that number must write it after this
    /// call.
    /// </summary>
    public void Forget(int index)
    {
        Counts.Remove(index);
        Done.Remove(index);
        Paid.Remove(index);
        Resets.Remove(index);
    }
}

/// <summary>Counts actions towards achievements, turns their days and weeks, and pays each once.</summary>
internal sealed class Achievements : Feature
{
    private IReadOnlyList<AchieveRawData> Rows => Tables.Rows<AchieveRawData>();
    /// <summary>
    /// Built on first use and then kept. An action without rows gives an empty sequence, so callers
    /// need no check.
    /// </summary>
    private ILookup<CONTENTS_ACTION, AchieveRawData> RowsByAction => field ??= Rows.ToLookup(row => row.GoalAction);

    protected override void Register()
    {
        On<CS_AchieveComplete>(Pay);
        When<Acted>(Count);
        // Reads Done, which Count fills from the same event, so it has to run after Count to pay
        // for the purchase that reaches the goal.
        When<Acted>(PayShopBonuses, order: 1);
        When<CharacterSelected>(selected =>
        {
            // The whole state goes first, so that the messages from the three counts below change
            // something the client already has.
            SendAll(selected.Player);
            CountLevel(selected.Player.Character);
            CountSideQuests(selected.Player.Character);
            CountOn(selected.Player.Character);
        });
        When<Reconnected>(again => SendAll(again.Player));
        When<DayBegan>(_ => AnnounceTurn(AchieveTurnType.Day));
        When<WeekBegan>(_ => AnnounceTurn(AchieveTurnType.Week));
        Cheat(E_CHEAT_TYPE.ACHIEVE_CLEAR, ReachByCheat);
        Cheat(E_CHEAT_TYPE.ACHIEVE_RESET, Reset);
        Cheat(E_CHEAT_TYPE.ACHIEVE_SET_MILEAGE, SetMileage);
    }

    /// <summary>The goal is reached, whether its reward is taken or not.</summary>
    public bool IsReached(Character character, int index) => BookOf(character) is var book && (book.Done.Contains(index) || book.Paid.Contains(index));

    /// <summary>Counts a goal up to a value that its own feature knows. It never goes down.</summary>
    public void Raise(Character character, int index, long count)
    {
        if (Tables.Find<AchieveRawData>(index) is { } row && BookOf(character) is var book && IsOpen(character, book, row) && count > book.Counts.GetValueOrDefault(index))
            SetCount(character, book, row, count);
    }

    /// <summary>Lets the character begin them anew.</summary>
    public void Forget(Character character, IEnumerable<int> indices)
    {
        // Changes the book only. The client learns of it through a later message, such as those of
        // SendAll.
        var book = character.State<AchievementBook>();
        foreach (var index in indices)
            book.Forget(index);
    }

    private static ProgressAchieve ProgressOf(AchievementBook book, int index) =>
        new() { achieveIndex = index, achieveProgressValue = book.Counts.GetValueOrDefault(index), achieveResetCount = book.Resets.GetValueOrDefault(index) };

    private static DoneAchieve DoneOf(AchievementBook book, int index) => new() { achieveIndex = index, achieveResetCount = book.Resets.GetValueOrDefault(index) };

    private static bool IsFor(Character character, AchieveRawData row) => row.Realm == E_REALM.NONE || row.Realm == character.Realm;

    /// <summary>
    /// Event rows turn with the week. Types without a turn get 0, which IsOpen also compares with
    /// the row's sequence.
    /// </summary>
    private int TurnNumber(AchieveTurnType type) => type switch
    {
        AchieveTurnType.Day => Clock.Day,
        AchieveTurnType.Week or AchieveTurnType.Event => Clock.Week,
        _ => 0,
    };

    private AchieveTurn TurnOf(AchieveTurnType type) => new()
    {
        turnType = (int)type,
        turnSeq = TurnNumber(type),
        remainSec = (long)((type == AchieveTurnType.Day ? Clock.NextDay : Clock.NextWeek) - Clock.Now).TotalSeconds,
    };

    /// <summary>Without what belongs to turns that are over.</summary>
    private AchievementBook BookOf(Character character)
    {
        // Read progress through this method and not from the state directly, or entries of a past
        // day or week would still count. A book that is new or was away for several turns is
        // brought up to date in one go.
        var book = character.State<AchievementBook>();
        foreach (var type in (AchieveTurnType[])[AchieveTurnType.Day, AchieveTurnType.Week, AchieveTurnType.Event])
        {
            if (book.Turns.GetValueOrDefault(type) == TurnNumber(type))
                continue;

            book.Turns[type] = TurnNumber(type);
            foreach (var row in Rows.Where(row => row.TurnType == type))
                book.Forget(row.Index);
        }
        return book;
    }

    /// <summary>
    /// Null means that the row begins its chain, or stands alone.
    /// </summary>
    private AchieveRawData? StepBefore(AchieveRawData row) => Rows.FirstOrDefault(before => before.NextAchieve == row.Index);

    /// <summary>
    /// A paid row closes only if it names a next step; the last of a chain goes on counting. The
    /// step before must be paid. Of the rows of one turn type, only those with the highest sequence
    /// not above the turn number are open: with sequences 1, 5 and 9 in turn 7, that is 5. If all
    /// lie above it, none is.
    /// </summary>
    private bool IsOpen(Character character, AchievementBook book, AchieveRawData row) =>
        IsFor(character, row) && row.LimitLevel <= character.Level && (row.NextAchieve == 0 || !book.Paid.Contains(row.Index))
        && (StepBefore(row) is not { } before || book.Paid.Contains(before.Index))
        && (row.TurnType != AchieveTurnType.Bingo || World.Get<Seasons>().IsOnBoard(character, row.Index))
        && (row.IsEventActive == 0 || World.Get<EventCalendar>().Covers(E_EVENT_TYPE.ACHIEVE, row.Index, character.Realm))
        && row.TurnSequence == Rows.Where(other => other.TurnType == row.TurnType && IsFor(character, other) && other.TurnSequence <= TurnNumber(row.TurnType))
            .Max(other => (int?)other.TurnSequence);

    private void Count(Acted acted)
    {
        var character = acted.Character;
        // An event without a map counts where the player stands. With no actor either, the map is
        // null, and only rows that are not bound to a map can count.
        var map = acted.Map ?? World.PlayerOf(character)?.Actor?.Host.Map.SceneID;
        foreach (var row in RowsByAction[acted.Action].Where(row => acted.CountsFor(row.GoalAction, row.GoalRef) && (row.RefMapIndex < 1 || row.RefMapIndex == map)))
        {
            if (BookOf(character) is var book && IsOpen(character, book, row))
                SetCount(character, book, row, row.GoalAction.Count(book.Counts.GetValueOrDefault(row.Index), acted.Amount));
        }
    }

    /// <summary>A step may have joined its chain after the last new level.</summary>
    private void CountLevel(Character character)
    {
        // Only goals within the level are raised: at level 30, those of 20 and 30 but not 40. If
        // 30 follows 20 in a chain, it is still closed, and gets the count when Pay hands it on.
        foreach (var row in RowsByAction[CONTENTS_ACTION.MAX_LEVEL].Where(row => row.GoalCount <= character.Level))
            Raise(character, row.Index, character.Level);
    }

    /// <summary>There are no more in a region than its goal asks for, and older versions did not count those that were handed in elsewhere.</summary>
    private void CountSideQuests(Character character)
    {
        foreach (var row in RowsByAction[CONTENTS_ACTION.CLEAR_SUB_QUEST].Where(static row => row.RefMapIndex > 0))
        {
            // Recounts from the quest log each time. As Raise ignores values that are not higher,
            // repeating this at every selection adds nothing twice.
            Raise(character, row.Index, character.State<QuestLog>().Completed
                .Count(group => Tables.Find<QuestGroupData>(group) is { QuestType: QUEST_TYPE.SUB } quest && quest.RefMapIndex == row.RefMapIndex));
        }
    }

    /// <summary>A step may have joined its chain after the one before it was paid. What was done counts for it, or at least what older versions have kept of it.</summary>
    private void CountOn(Character character)
    {
        var book = BookOf(character);
        // Copied because Raise goes through BookOf, which removes entries from Paid when a turn
        // has ended.
        foreach (var before in book.Paid.Select(index => Tables.Find<AchieveRawData>(index)).ToList())
        {
            // Raise takes only higher values, which would spoil a record where lower is better, so
            // a step that already has one is left alone.
            if (before is null || Tables.Find<AchieveRawData>(before.NextAchieve) is not { } step
                || !HaveSameGoal(before, step) || (step.GoalAction.IsLowerBetter && book.Counts.ContainsKey(step.Index)))
            {
                continue;
            }

            // One that came in between goes by what the step after it has counted.
            var further = Tables.Find<AchieveRawData>(step.NextAchieve) is { } next && HaveSameGoal(step, next) ? CountOf(next) : 0;
            // If a step joins between one that is paid and one that has counted 80, it starts with
            // 80. Without such a later count, it takes what the step before it has.
            Raise(character, step.Index, further > 0 ? further : CountOf(before));
        }

        // Pay removes the count of a step that has a successor, so for a paid step without one the
        // goal itself is the least that was done: 50 for a goal of 50.
        long CountOf(AchieveRawData row) => book.Counts.GetValueOrDefault(row.Index, book.Paid.Contains(row.Index) ? row.GoalCount : 0);
    }

    /// <summary>
    /// GoalCount is left out on purpose of the comparison, as steps of a chain may differ in it and
    /// still share their count.
    /// </summary>
    private static bool HaveSameGoal(AchieveRawData row, AchieveRawData next) => next.GoalAction == row.GoalAction && next.GoalRef.SequenceEqual(row.GoalRef);

    /// <summary>The shop's bonus tab has no button to claim with.</summary>
    private void PayShopBonuses(Acted acted)
    {
        if (acted.Action != CONTENTS_ACTION.SHOP_BUY_ITEM || World.PlayerOf(acted.Character) is not { } player)
            return;
        // Walks the lookup and not Done, so Pay can remove from Done during the loop. Pay treats
        // the request as if the client had sent it.
        foreach (var row in RowsByAction[acted.Action].Where(row => row.ShowUIType == E_SHOW_UI_TYPE.OMAKE_GACHA && BookOf(acted.Character).Done.Contains(row.Index)))
            Pay(player, new CS_AchieveComplete { achieveIndex = (uint)row.Index });
    }

    private void SetCount(Character character, AchievementBook book, AchieveRawData row, long count)
    {
        // Stored before the check below, so a row that is done or paid goes on counting, but
        // without a message.
        book.Counts[row.Index] = count;
        if (book.Done.Contains(row.Index) || book.Paid.Contains(row.Index))
            return;

        // Null for a character who is not online: the book changes all the same, and the client
        // gets it with SendAll at the next selection.
        var player = World.PlayerOf(character);
        if (!row.GoalAction.IsReached(count, row.GoalCount))
        {
            player?.Send(new SC_AchieveProgress { progressList = [ProgressOf(book, row.Index)] });
            return;
        }

        book.Done.Add(row.Index);
        player?.Send(new SC_AchieveDone { done = DoneOf(book, row.Index) });
    }

    private void Pay(Player player, CS_AchieveComplete request)
    {
        var (character, index) = (player.Character, (int)request.achieveIndex);
        var book = BookOf(character);
        // Remove is check and claim in one: a second request for the same index finds nothing and
        // fails, so the reward is granted once.
        if (Tables.Find<AchieveRawData>(index) is not { } row || !book.Done.Remove(index))
        {
            player.Send(new SC_AchieveComplete { achieveIndex = index, result = E_RESULT.FAILED_NOT_EXIST });
            return;
        }

        // Marked as paid before any event is raised, so that whatever counts because of this claim
        // already sees the next step as open.
        book.Paid.Add(index);
        var rewards = World.Grant(character, E_REWARD_WHY.ACHIEVE_COMPLETE, Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex));
        if (row is { ShowUIType: E_SHOW_UI_TYPE.ACHIEVE, IsEventActive: 0, TurnType: not AchieveTurnType.Bingo })
            World.Get<Reputation>().Earn(character);

        // The client lights up the lines that a bingo cell completes before it shows the reward: so it has to know them by then.
        if (row.TurnType == AchieveTurnType.Bingo)
            ReportCleared(character, row);
        player.Send(new SC_AchieveComplete { achieveIndex = index, result = E_RESULT.SUCCESSED, rewards = rewards });
        // A next step with the same goal inherits the count: 12 on a goal of 10 starts the step of
        // 20 at 12. With another goal the count is dropped, since Remove runs before the
        // comparison.
        if (Tables.Find<AchieveRawData>(row.NextAchieve) is not { } next)
            StartAgain(character, book, row);
        else if (book.Counts.Remove(index, out var count) && HaveSameGoal(row, next))
            SetCount(character, book, next, count);
        // Comes after the chain has moved on, so the events find its new step in place. Bingo rows
        // were reported above and must not be reported twice.
        if (row is { ShowUIType: E_SHOW_UI_TYPE.ACHIEVE, TurnType: not AchieveTurnType.Bingo })
            ReportCleared(character, row);
    }

    /// <param name="last">The last step of its chain.</param>
    private void StartAgain(Character character, AchievementBook book, AchieveRawData last)
    {
        // A negative limit allows any number of restarts, 0 allows none, and 2 allows two, as the
        // third would exceed it. A row without a step before it does not restart.
        var resets = book.Resets.GetValueOrDefault(last.Index) + 1;
        if ((last.MaxResetCount >= 0 && resets > last.MaxResetCount) || StepBefore(last) is null)
            return;

        var first = last;
        // Walks back from the last step, so first ends up as the chain's beginning. The new number
        // is written after Forget, which would erase it, and each step gets the same one.
        for (var step = last; step is not null; step = StepBefore(step))
        {
            book.Forget(step.Index);
            (first, book.Resets[step.Index]) = (step, resets);
        }
        // Going through SetCount also tells an online client the new reset count.
        SetCount(character, book, first, 0);
    }

    /// <summary>
    /// Raises a general event and one for the kind of turn. Types other than day and week, bingo
    /// included, count as forever.
    /// </summary>
    private void ReportCleared(Character character, AchieveRawData row)
    {
        var isEvent = row.IsEventActive > 0;
        World.Raise(new Acted(character, isEvent ? CONTENTS_ACTION.CLEAR_EVENT_ACHIEVE : CONTENTS_ACTION.CLEAR_ACHIEVE, Subject: row.Index));
        World.Raise(new Acted(character, row.TurnType switch
        {
            AchieveTurnType.Day => isEvent ? CONTENTS_ACTION.CLEAR_EVENT_DAY_ACHIEVE : CONTENTS_ACTION.CLEAR_DAY_ACHIEVE,
            AchieveTurnType.Week => isEvent ? CONTENTS_ACTION.CLEAR_EVENT_WEEK_ACHIEVE : CONTENTS_ACTION.CLEAR_WEEK_ACHIEVE,
            _ => isEvent ? CONTENTS_ACTION.CLEAR_EVENT_FOREVER_ACHIEVE : CONTENTS_ACTION.CLEAR_FOREVER_ACHIEVE,
        }, Subject: row.Index));
    }

    private bool ReachByCheat(Player player, string[] arguments)
    {
        if (arguments is not [var text] || !int.TryParse(text, out var index) || Tables.Find<AchieveRawData>(index) is not { } row || !IsFor(player.Character, row))
            return false;

        // Skips IsOpen, so a step whose chain has not come that far can be reached too. The reward
        // still has to be claimed, and a paid row stays untouched.
        if (BookOf(player.Character) is var book && !book.Paid.Contains(index))
            SetCount(player.Character, book, row, row.GoalCount);
        return true;
    }

    private bool Reset(Player player, string[] arguments)
    {
        var book = BookOf(player.Character);
        foreach (var row in Rows)
            book.Forget(row.Index);
        // Forget sends nothing, so the emptied state has to follow here.
        SendAll(player);
        return true;
    }

    /// <summary>The quest book's mileage: a type of quests, and how many of them are done.</summary>
    private bool SetMileage(Player player, string[] arguments)
    {
        if (arguments is not [var type, var text, ..] || !uint.TryParse(text, out var count) || !Enum.TryParse<QUEST_TYPE>(type, out var quests))
            return false;

        // Any type other than DAILY sets the repeatable mileage.
        var (character, shownAs) = (player.Character, quests == QUEST_TYPE.DAILY ? E_SHOW_UI_TYPE.QUEST_TYPE_DAILY : E_SHOW_UI_TYPE.QUEST_TYPE_REPEATABLE);
        var book = BookOf(character);
        foreach (var row in Rows.Where(row => row.ShowUIType == shownAs && IsOpen(character, book, row)))
            SetCount(character, book, row, count);
        return true;
    }

    /// <summary>The client counts one turn on, however many have passed: so the whole state follows.</summary>
    private void AnnounceTurn(AchieveTurnType type)
    {
        // Players without a selected character are passed over, as their state is sent when they
        // select one.
        foreach (var player in World.Players.FindAll(player => player.Selected is not null))
        {
            player.Send(new SC_TurnChange { turn = TurnOf(type) });
            SendAll(player);
        }
    }

    public void SendAll(Player player)
    {
        // Fetched first, so that rows of past turns are gone before the lists are built. A paid
        // index is sent as a range of one, and rows that are done or paid are kept out of the
        // progress list although their counts remain.
        var book = BookOf(player.Character);
        player.Send(new SC_TurnInit { turns = [.. Enum.GetValues<AchieveTurnType>().Where(type => type != AchieveTurnType.Max).Select(TurnOf)] });
        player.Send(new SC_AchieveInit
        {
            completeList = [.. book.Paid.Select(index => new CompletedAchieves { completeBegin = index, completeEnd = index })],
            doneList = [.. book.Done.Select(index => DoneOf(book, index))],
            progressList = [.. book.Counts.Keys.Except(book.Done).Except(book.Paid).Select(index => ProgressOf(book, index))],
        });
    }
}
