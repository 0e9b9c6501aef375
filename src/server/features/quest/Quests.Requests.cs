namespace Server;

// What a player does himself: accepting, giving up, answering an NPC, handing in.
internal sealed partial class Quests
{
    /// <summary>The talk button appears within 6 m, but automatic battle may lead the hero away while he reads what is offered.</summary>
    private const float TalkReach = 30;

    private void RegisterRequests()
    {
        On<CS_QuestAccept>(Accept);
        On<CS_QuestCancel>(Cancel);
        On<CS_QuestProgress>(Report);
        OnInHost<CS_NpcQuestAnswer>(Answer);
        OnInHost<CS_NpcClick>((actor, click) => Count(actor.Character, QUEST_TARGET.MOVE_NPC, step => IsAtNpcOf(actor, click.fieldObjIndex, step)));
        World.Get<ItemUses>().Effects[E_ITEM_SUB_TYPE.QUEST_CREATE] = ReadScroll;
    }

    /// <summary>A character holds one group of each kind; event quests take the place of the plain ones.</summary>
    private static QUEST_TYPE KindOf(QuestGroupData group) => group.QuestType switch
    {
        QUEST_TYPE.SUB_EVENT => QUEST_TYPE.SUB,
        QUEST_TYPE.REPEATABLE_EVENT => QUEST_TYPE.REPEATABLE,
        QUEST_TYPE.DAILY_EVENT => QUEST_TYPE.DAILY,
        var type => type,
    };

    private static E_EVENT_TYPE EventOf(QuestGroupData group) => group.QuestType switch
    {
        QUEST_TYPE.SUB_EVENT => E_EVENT_TYPE.SUB_QUEST,
        QUEST_TYPE.REPEATABLE_EVENT => E_EVENT_TYPE.REPEATABLE_QUEST,
        QUEST_TYPE.DAILY_EVENT => E_EVENT_TYPE.DAILY_QUEST,
        _ => E_EVENT_TYPE.NONE,
    };

    private bool IsInSeason(Character character, QuestGroupData group) =>
        EventOf(group) is var type && (type == E_EVENT_TYPE.NONE || World.Get<EventCalendar>().Covers(type, group.QuestGroupIndex, character.Realm));

    private int? RunOf(Character character, QuestGroupData group) =>
        EventOf(group) is var type && type != E_EVENT_TYPE.NONE ? World.Get<EventCalendar>().FirstDayOf(type, group.QuestGroupIndex, character.Realm) : null;

    /// <summary>An event that comes round brings its side quests anew. False when there are none to do again.</summary>
    private bool ForgetPastRuns(Character character)
    {
        var log = character.State<QuestLog>();
        return log.Completed.RemoveWhere(IsPast) > 0;

        // A quest without a run was done before runs were written down: it may have been in this one, and is not paid twice.
        bool IsPast(int index) => Tables.Find<QuestGroupData>(index) is { QuestType: QUEST_TYPE.SUB_EVENT } group && RunOf(character, group) is var run
            && !log.Runs.TryAdd(index, run ?? 0) && run is not null && run != log.Runs[index];
    }

    private void Accept(Player player, CS_QuestAccept request)
    {
        var group = Tables.Find<QuestGroupData>(Tables.Find<QuestRawData>(request.questIndex)?.RefQuestGroupIndex ?? 0);
        var result = group is null || StepsOf[group.QuestGroupIndex].First().QuestIndex != request.questIndex ? E_RESULT.FAILED_NOT_EXIST
            : KindOf(group) is QUEST_TYPE.SUB or QUEST_TYPE.REPEATABLE or QUEST_TYPE.DAILY or QUEST_TYPE.AWAKEN ? CheckAccept(player.Character, group)
            : E_RESULT.FAILED_PROHIBIT;
        if (result == E_RESULT.SUCCESSED && World.TryPay(player.Character, out result, TicketsFor(group!)))
            Begin(player, group!.QuestGroupIndex);
        else
            player.Refuse<SC_QuestAccept>(result);
    }

    private TicketCost TicketsFor(QuestGroupData group) => World.Get<Tickets>().Cost(
        E_TICKET_TYPE.QUEST, group.TicketCount - (int)(group.TicketCount * HotTimesOf(group).Sum(hotTime => hotTime.TicketDiscount * 0.01f)));

    private E_RESULT CheckAccept(Character character, QuestGroupData group)
    {
        var log = character.State<QuestLog>();
        if (!group.IsOfferedTo(character.Realm))
            return E_RESULT.FAILED_WRONG_REALM;
        if (log.Held.Count >= (int)E_QUEST.MAX_QUEST_COUNT || log.Held.Exists(held => held.Group == group.QuestGroupIndex || TakeOnePlace(GroupOf(held), group)))
            return E_RESULT.FAILED_QUEST_LIMIT;

        // Other quests may be taken below their level; they just do not count until it is reached.
        if (EventOf(group) != E_EVENT_TYPE.NONE && character.Level < group.ProgressConditionLevel)
            return E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT;
        return IsOpen(character, group) && HasGearFor(character, group) && IsInSeason(character, group) && IsLeftToday(character, group)
            ? E_RESULT.SUCCESSED
            : E_RESULT.FAILED_CHARACTER_QUEST_LIMIT;

        static bool TakeOnePlace(QuestGroupData one, QuestGroupData other) => KindOf(one) == KindOf(other) && one.QuestType != QUEST_TYPE.REPEATABLE_SCROLL;
    }

    private bool IsOpen(Character character, QuestGroupData group) =>
        !HasCompleted(character, group.QuestGroupIndex) && (group.ConditionQuestGroup == 0 || HasCompleted(character, group.ConditionQuestGroup));

    private bool HasGearFor(Character character, QuestGroupData group) => group.ProgressConditionEquipTopGrade == 0 || character.State<Bag>().Items.Exists(item =>
        Tables.Find<ItemRawData>(item.dwItemIndex) is { } row && row.SubType == group.ProgressConditionEquipSubType
        && row.grade >= group.ProgressConditionEquipTopGrade && item.nLv >= group.ProgressConditionEquipTopLevel);

    private bool IsLeftToday(Character character, QuestGroupData group) => group.IsDaily
        ? ListedDailies(character).Contains(group.QuestGroupIndex)
        : group.QuestRepeatLimit <= 0 || TodayOf(character).Completions.GetValueOrDefault(group.QuestGroupIndex) < group.QuestRepeatLimit;

    /// <summary>The item's value names a group for each realm, or one for both.</summary>
    private E_RESULT ReadScroll(Player player, ItemRawData item, CS_FieldUseItem request)
    {
        var groups = QuestRawData.ParseIndexes(item.SubTypeRefValue);
        if (request.useCount != 1 || Tables.Find<QuestGroupData>(groups.Take((int)player.Character.Realm).LastOrDefault()) is not { } group)
            return E_RESULT.FAILED_WRONG_INPUT1;

        var result = CheckAccept(player.Character, group);
        if (result == E_RESULT.SUCCESSED)
            Begin(player, group.QuestGroupIndex);
        return result;
    }

    private void Cancel(Player player, CS_QuestCancel request)
    {
        // The reply has no result. One that names no step makes the client ask for the true state.
        if (Find(player.Character, request.questIndex) is not { } held || GroupOf(held).QuestType == QUEST_TYPE.MAIN)
            player.Send(new SC_QuestCancel());
        else
            Drop(player.Character, QUEST_CANCEL_REASON.USER_REQUEST, other => other == held);
    }

    /// <summary>The sent count is ignored, and a repeated report finds its step gone.</summary>
    private void Report(Player player, CS_QuestProgress report)
    {
        if (Find(player.Character, report.stFieldQuestInfo.dwQuestIndex) is { } held
            && StepOf(held).TargetType is (>= QUEST_TARGET.UI_LOBBY and <= QUEST_TARGET.UI_EVENT) or QUEST_TARGET.ESCORT_EVENT)
        {
            Advance(player.Character, held, 1);
        }
    }

    private void Answer(PlayerActor actor, CS_NpcQuestAnswer request)
    {
        if (request.answer == CS_NpcQuestAnswer.Accept)
            Count(actor.Character, QUEST_TARGET.NPC_QUEST_ANSWER, step => step.QuestIndex == request.questIndex && IsAtNpcOf(actor, request.fieldObjIndex, step));
    }

    private bool IsAtNpcOf(PlayerActor actor, uint fieldObjIndex, QuestRawData step) => Tables.Rows<MapObjectData>(actor.Host.Map).Any(place =>
        actor.Host.IndexOf(place.ID) == fieldObjIndex && place.MapObjectType == MapObjectData.DataType.NPC && step.Targets.Contains(place.ObjectID)
        && actor.Position.DistanceTo(place.Position.ToPos3D()) <= TalkReach);
}
