// What others ask about the quests. Nothing here changes them.
public sealed partial class QuestManager
{
    public bool HasAcceptedScrollQuests => m_acceptedScrollQuestGroups.Count > 0;

    public bool IsAcceptedQuestGroup(int index) => AcceptedQuestGroupDic.ContainsKey(index);

    public bool IsAcceptedQuestGroup(QuestGroup? group) => group is not null && IsAcceptedQuestGroup(group.QuestGroupIndex);

    public bool IsActiveQuestGroup(int index) => ActiveQuestGroupDic.ContainsKey(index);

    public bool IsActiveQuestGroup(QuestGroup? group) => group is not null && IsActiveQuestGroup(group.QuestGroupIndex);

    /// <summary>Leads through this dungeon: its own quest or, in place of that, the one that led there.</summary>
    public QuestGroup? QuestOfDungeon =>
        CurDungeonQuest ?? ActiveQuestGroupDic.Values.FirstOrDefault(static group => group.GetCurQuestProcess()?.MapIndex == CurrentMap);

    public bool IsCompletedQuestGroup(int index) => m_completedSubQuestGroupIndexSet.Contains(index);

    /// <summary>
    /// Treats main groups as finished in order of number, so one number stands for all: at 7,
    /// groups 5 and 7 are completed and 8 is not.
    /// </summary>
    public bool IsCompletedMainQuestGroup(int index) => CompletedMainQuestGroupIndex.Value >= index;

    /// <summary>
    /// Integer division gives the step's main group. Within the group in progress, steps with a
    /// lower number than the current one are completed; without a main quest the comparison with
    /// null is false.
    /// </summary>
    public bool IsCompletedMainQuest(int questIndex) =>
        IsCompletedMainQuestGroup(questIndex / StepsPerMainGroup) || questIndex < CurMainQuest?.GetCurQuestProcessIndexEvent();

    public bool IsCompletedMainQuestEvent(int questIndex) => IsCompletedMainQuest(questIndex);

    /// <summary>
    /// While the group is accepted, the step itself knows whether it is done; otherwise it counts
    /// as done together with its whole group. A number that the table lacks is not completed.
    /// </summary>
    public bool IsCompletedQuest(int questIndex) => QuestDataTable.instance.TryGetValue(questIndex, out var step)
        && (AcceptedQuestGroupDic.TryGetValue(step.RefQuestGroupIndex, out var group)
            ? group.GetQuestProcess(questIndex)!.IsComplete
            : IsCompletedQuestGroup(step.RefQuestGroupIndex));

    public QuestProcess? GetAcceptedQuestProcess(int questIndex) => AcceptedQuestProcessDic.GetValueOrDefault(questIndex);

    public QuestGroup? GetAcceptedQuestGroupByQuestProcessIndex(int questIndex) => AcceptedQuestGroupDic.GetValueOrDefault(GroupIndexOf(questIndex));

    public QuestGroup? GetActiveQuestGroupByQuestProcessIndex(int questIndex) => ActiveQuestGroupDic.GetValueOrDefault(GroupIndexOf(questIndex));

    /// <summary>
    /// An event type shares the answer of its plain type: SUB_EVENT gives CurSubQuest just as SUB
    /// does, so a caller that needs the exact type has to look at the group's own QuestType.
    /// </summary>
    public QuestGroup? GetAcceptedQuestGroupByQuestType(QUEST_TYPE type) => type switch
    {
        QUEST_TYPE.MAIN => CurMainQuest,
        QUEST_TYPE.SUB or QUEST_TYPE.SUB_EVENT => CurSubQuest,
        QUEST_TYPE.REPEATABLE or QUEST_TYPE.REPEATABLE_EVENT => CurRepeatableQuest,
        QUEST_TYPE.DUNGEON => CurDungeonQuest,
        QUEST_TYPE.INFILTRATION => CurInfiltrationQuest,
        QUEST_TYPE.DAILY or QUEST_TYPE.DAILY_EVENT => CurDailyQuest,
        QUEST_TYPE.REPEATABLE_SCROLL => FindRepeatableScrollTypeQuestByActiveScrollQuestGroup(),
        QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL => CurDimensionRaidQuest,
        QUEST_TYPE.AWAKEN => CurAwakenQuest,
        _ => null,
    };

    public QuestGroup? GetActiveQuestGroupWithoutMainQuest() => ActiveQuestGroupDic.Values.FirstOrDefault(static group => group.QuestType != QUEST_TYPE.MAIN);

    public List<QuestGroup> GetActiveQuestGroupListSortByQuestType() => [.. ActiveQuestGroupDic.Values.OrderBy(group => GetOrderByQuestType(group.QuestType))];

    /// <summary>
    /// Sorted by the plain enum value, whereas GetActiveQuestGroupListSortByQuestType moves
    /// awakening quests up behind the main quest.
    /// </summary>
    public List<QuestGroup> GetActiveQuestGroupListByMapIndex(int map) =>
        [.. ActiveQuestGroupDic.Values.Where(group => group.QuestGroupData.RefMapIndex == map).OrderBy(static group => group.QuestType)];

    /// <summary>
    /// A step belongs to a map through its group or through its own target: one of a group on map 3
    /// that leads to map 5 is listed for both. The result is a new list, so OnEnterZone can go
    /// through it even if an event changes the active steps.
    /// </summary>
    public List<QuestProcess> GetActiveQuestProcessListByMapIndex(int map) => [.. ActiveQuestProcessDic.Values
        .Where(step => step.ParentQuestGroup.QuestGroupData.RefMapIndex == map || step.MapIndex == map)
        .OrderBy(static step => step.ParentQuestGroup.QuestType)];

    public bool CanProcessibleQuestInCurScene(QuestGroup? group) => group?.QuestGroupData.RefMapIndex == CurrentMap;

    /// <summary>
    /// The first test fails without a main quest, which is why CurMainQuest can be used unchecked
    /// after it. A quest without a current step gives false too.
    /// </summary>
    public bool CanProcessCurMainQuest() => CanProcessibleQuestInCurScene(CurMainQuest) && CurMainQuest!.GetCurQuestProcess() is { IsRejectQuest: false };

    public int GetCurMainQuestGroupIndex() => CurMainQuest?.QuestGroupIndex ?? 0;

    public int GetCurSubQuestGroupIndex() => CurSubQuest?.QuestGroupIndex ?? 0;

    public int GetCurDailyQuestGroupIndex() => CurDailyQuest?.QuestGroupIndex ?? 0;

    public int GetCurDungeonQuestGroupIndex() => CurDungeonQuest?.QuestGroupIndex ?? 0;

    public int GetCurInfiltrationQuestGroupIndex() => CurInfiltrationQuest?.QuestGroupIndex ?? 0;

    public int GetAcceptedAwakenQuestGroupIndex() => CurAwakenQuest?.QuestGroupIndex ?? 0;

    public int GetRefMapIndexOfCurMainQuest() => CurMainQuest?.QuestGroupData.RefMapIndex ?? 0;

    public bool IsAcceptedAwakenQuestGroup() => CurAwakenQuest is not null;

    /// <summary>
    /// Without the null test, no awakening quest and no selection would count as equal.
    /// </summary>
    public bool IsSelectActiveAwakenQuest() => CurAwakenQuest is not null && CurAwakenQuest == SelectedActiveQuestGroup;

    /// <summary>
    /// This is the manager's own list, not a copy: a loop over it breaks if a scroll quest is added
    /// or removed meanwhile.
    /// </summary>
    public IReadOnlyList<QuestGroup> GetAcceptedScrollQuestGroups() => m_acceptedScrollQuestGroups;

    public QuestGroup? FindMostActiveScrollQuestGroup() =>
        m_acceptedScrollQuestGroups.Find(static group => group.IsReadyToHandIn()) ?? m_acceptedScrollQuestGroups.FirstOrDefault();

    public QuestGroup? FindRepeatableScrollTypeQuestByActiveScrollQuestGroup() =>
        m_acceptedScrollQuestGroups.Find(static group => group.QuestType == QUEST_TYPE.REPEATABLE_SCROLL);

    public bool IsEventQuest(QUEST_TYPE type) => type is QUEST_TYPE.SUB_EVENT or QUEST_TYPE.REPEATABLE_EVENT or QUEST_TYPE.DAILY_EVENT;

    /// <summary>Awakening quests come right after the main quest.</summary>
    public int GetOrderByQuestType(QUEST_TYPE type) => type == QUEST_TYPE.AWAKEN ? (int)QUEST_TYPE.MAIN + 1 : (int)type;

    /// <summary>
    /// 0 for a step that the table lacks. The callers look that up like any other number, and find
    /// nothing as long as no group is numbered 0.
    /// </summary>
    private static int GroupIndexOf(int questIndex) => QuestDataTable.instance.TryGetValue(questIndex, out var step) ? step.RefQuestGroupIndex : 0;
}
