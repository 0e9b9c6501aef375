
/*
 * Keeps each character's list of daily quests, which lives in the QuestDay of the QuestLog.
 * TodayOf replaces that day on the first access after it has changed, so the code here reaches it
 * through TodayOf and needs no timer. A list is drawn once the character qualifies, and is later
 * exchanged as he levels, renewed for cash or finished for tickets. SendDailies then shows the
 * client the result, with the event dailies added.
 */
namespace Server;

// The daily quests: a list is drawn each day, may be drawn anew for cash, and finished at once for tickets.
internal sealed partial class Quests
{
    /// <summary>How many more a daily list is drawn from than it has.</summary>
    private const int DrawnFrom = 3;

    private int DailyCount => Tables.Config(Keys.QuestDailyCount).IntValue;

    private void RegisterDailies()
    {
        On<CS_QuestAcceptableDaily>(Renew);
        On<CS_DailyQuestClear>((player, _) => FinishDailies(player));
        When<LevelChanged>(changed => OpenDailies(changed.Character));
    }

    private QuestDay TodayOf(Character character)
    {
        var log = character.State<QuestLog>();
        if (log.Today.Day == Clock.Day)
            return log.Today;

        // What was done yesterday and not handed in is one of today's.
        DropOutdated(character);
        // The counts of completions, renewals and drawn quests start again from nothing with the
        // new object.
        log.Today = new() { Day = Clock.Day };
        // Accepted dailies carry over, but Received stays 0, so a first list is still drawn around
        // them.
        log.Today.Dailies.AddRange(log.Held.Where(held => GroupOf(held).QuestType == QUEST_TYPE.DAILY).Select(held => held.Group));
        return log.Today;
    }

    /// <summary>
    /// Each renewal of the day costs more: with 10 configured the prices are 10, 20, 30.
    /// </summary>
    private int RenewalPrice(Character character) => Tables.Config(Keys.QuestDailyRenewalCash).IntValue * (TodayOf(character).Renewals + 1);

    private bool MayDoDailies(Character character)
    {
        var key = character.Realm == E_REALM.TARSK ? Keys.QuestDailyCondIndexTarsk : Keys.QuestDailyCondIndexHollin;
        // If the configured step does not exist, the level alone decides.
        return character.Level >= Tables.Config(Keys.QuestDailyLevel).IntValue
            && (Tables.Find<QuestRawData>(Tables.Config(key).IntValue) is not { } step || HasPassed(character, step));
    }

    private IEnumerable<int> Candidates(Character character, QUEST_TYPE type) =>
        from row in Tables.Rows<QuestGroupData>()
        where row.QuestType == type && row.IsOfferedTo(character.Realm) && character.Level >= row.ProgressConditionLevel
        where IsOpen(character, row) && IsInSeason(character, row) && StepsOf.Contains(row.QuestGroupIndex)
        select row.QuestGroupIndex;

    /// <summary>Those of events are not drawn: each can be done once on every day of its event.</summary>
    private IEnumerable<int> ListedDailies(Character character)
    {
        var today = TodayOf(character);
        // Event dailies are looked up anew each time and never stored in Dailies, so a completion
        // today is what hides them.
        return today.Dailies.Concat(Candidates(character, QUEST_TYPE.DAILY_EVENT).Where(group => !today.Completions.ContainsKey(group)));
    }

    /// <summary>For a character who has just come far enough. What he has outgrown makes room for what suits him now.</summary>
    private void OpenDailies(Character character)
    {
        if (World.PlayerOf(character) is not null && (DrawFirstList(character) || Exchange(character)))
            SendDailies(character);
    }

    /// <summary>
    /// If nothing could be drawn, Received stays 0 and a later call tries again.
    /// </summary>
    private bool DrawFirstList(Character character) => TodayOf(character).Received == 0 && MayDoDailies(character) && Draw(character) > 0;

    /// <summary>The accepted daily quest stays on the list. The others are drawn from those that the character has last become strong enough for.</summary>
    private int Draw(Character character)
    {
        var today = TodayOf(character);
        today.Dailies.RemoveAll(group => !IsOnGroup(character, group));
        // Only the free places are filled: of 5 with 2 accepted, 3 are drawn. With no place free
        // the count is 0 or less, and Add adds nothing.
        Add(today, SuitableDailies(character), DailyCount - today.Dailies.Count);
        today.Received += today.Dailies.Count;
        return today.Dailies.Count;
    }

    private bool Exchange(Character character)
    {
        var (today, suitable) = (TodayOf(character), SuitableDailies(character));
        var outgrown = today.Dailies.RemoveAll(group => !IsOnGroup(character, group) && !suitable.Contains(group));
        // What was done today does not come back as a replacement. If too few candidates are left,
        // the list gets shorter.
        Add(today, suitable.Except(today.Completions.Keys), outgrown);
        return outgrown > 0;
    }

    private void Add(QuestDay today, IEnumerable<int> groups, int count)
    {
        var candidates = groups.Except(today.Dailies).ToArray();
        World.Random.Shuffle(candidates);
        today.Dailies.AddRange(candidates.Take(count));
    }

    /// <summary>
    /// Takes the groups with the highest required levels, a few more than needed so that the draw
    /// can vary: for a list of 5, the top 8.
    /// </summary>
    private HashSet<int> SuitableDailies(Character character) => [.. Candidates(character, QUEST_TYPE.DAILY)
        .OrderByDescending(group => Tables.Find<QuestGroupData>(group)!.ProgressConditionLevel)
        .Take(DailyCount + DrawnFrom)];

    private void SendDailies(Character character)
    {
        // Whoever asks for the list first also gets it drawn; the result does not matter, as the
        // list is sent anyway.
        DrawFirstList(character);
        var today = TodayOf(character);
        uint[] groups = [.. ListedDailies(character).Select(group => (uint)group)];
        Send(character, Currencies.WithTotals(character, new SC_QuestAcceptableDaily
        {
            eResult = E_RESULT.SUCCESSED,
            renewalSeq = today.Renewals,
            renewalCash = RenewalPrice(character),
            receiveToday = today.Received,
            expireTime = ServerClock.ToEpoch(Clock.NextDay),
            groupCnount = (uint)groups.Length,
            groupArr = groups,
        }));
    }

    private void Renew(Player player, CS_QuestAcceptableDaily request)
    {
        var (character, today) = (player.Character, TodayOf(player.Character));
        // The first list uses up one request, so a maximum of 3 allows 2 renewals. The two kinds
        // of cash must add up to the exact price, and the sum is a long so that large inputs
        // cannot wrap around to it.
        var result = today.Received == 0 || today.Renewals + 1 >= Tables.Config(Keys.QuestDailyMaxRequest).IntValue ? E_RESULT.FAILED_QUEST_LIMIT
            : (long)request.reqUseCharCash + request.reqUseUserCash != RenewalPrice(character) ? E_RESULT.FAILED_WRONG_INPUT1
            : E_RESULT.SUCCESSED;
        if (result != E_RESULT.SUCCESSED
            || !World.TryPay(character, out result, new Money(E_PRICE_TYPE.CHAR_CASH, request.reqUseCharCash), new Money(E_PRICE_TYPE.USER_CASH, request.reqUseUserCash)))
        {
            player.Refuse<SC_QuestAcceptableDaily>(result);
            return;
        }

        // Raised before the list is sent, so that the client sees the price of the next renewal.
        today.Renewals++;
        Draw(character);
        SendDailies(character);
    }

    /// <summary>A refusal is a completion of nothing: the reply has no result.</summary>
    private void FinishDailies(Player player)
    {
        var character = player.Character;
        // A copy, since Record removes groups from Dailies during the loop below. It holds
        // accepted and open dailies alike, but not those of events.
        QuestGroupData[] groups = [.. TodayOf(character).Dailies.Select(group => Tables.Find<QuestGroupData>(group)).OfType<QuestGroupData>()];
        var price = World.Get<Tickets>().Cost(E_TICKET_TYPE.DAILY_QUEST_CLAER, Tables.Config(Keys.DailyQuestFinishTicket).IntValue * groups.Length);
        // An empty list is turned away before TryPay, so no payment is attempted for nothing.
        if (groups.Length == 0 || !World.TryPay(character, out _, price))
        {
            player.Send(new SC_QuestComplete { isForceComplete = true });
            return;
        }

        // All groups are recorded before Pay, which sends the remaining list and announces
        // completions that may lead to others.
        foreach (var group in groups)
            Record(character, group);
        player.Send(new SC_QuestComplete
        {
            isForceComplete = true,
            completeGroupCount = (uint)groups.Length,
            completeGroupArr = [.. groups.Select(group => (uint)group.QuestGroupIndex)],
        });
        Pay(character, groups, isForced: true);
    }
}
