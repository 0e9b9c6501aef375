/// <summary>The quests of the announced events.</summary>
public static class EventQuests
{
    public static List<QuestGroupData> Of(E_EVENT_TYPE type) =>
    [
        .. UserDataStorage.InGameEventInfo.Value.GetEventList(type)
            .SelectMany(static index => EventInfoDataTable.instance.GetListData(index) ?? [])
            .Select(static content => QuestGroupDataTable.instance.Get(content.Index))
            .OfType<QuestGroupData>(),
    ];
}

/// <summary>The order of quests in the book: what the player is doing comes first, what he has done last.</summary>
public static class QuestOrder
{
    public static List<QuestGroupData> Sort(IEnumerable<QuestGroupData> groups) =>
        [.. groups.OrderBy(static group => (GetQuestListValueForSort(group), group.QuestType != QUEST_TYPE.SUB, group.QuestGroupIndex))];

    public static int GetQuestListValueForSort(QuestGroupData group)
    {
        var (quests, index) = (QuestManager.instance, group.QuestGroupIndex);
        return quests.IsActiveQuestGroup(index) ? 1
            : quests.IsAcceptedQuestGroup(index) ? 2
            : quests.IsAcceptableQuestGroupData(group) ? 3
            : quests.IsCompletedQuestGroup(index) ? 5 : 4;
    }
}

/// <summary>Daily quests open at a level, and after a quest of the main story if the realm names one.</summary>
public static class DailyQuestLimit
{
    public static QuestDataBlock.Handle Quest => QuestDataTable.instance.Get(SceneDataTable.SelectedRealm switch
    {
        E_REALM.TARSK => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.QuestDailyCondIndexTarsk, 0),
        E_REALM.HOLLIN => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.QuestDailyCondIndexHollin, 0),
        _ => 0,
    });

    public static string Text => Quest is { IsNotNull: true } quest
        ? TextEnum.QuestManager_100403.Text(StartLevel, QuestGroupDataTable.instance.GetMainQuestStepString(quest.RefQuestGroupIndex))
        : TextEnum.QuestManager_100404.Text(StartLevel);

    private static int StartLevel => QuestManager.instance.DailyQuestStartLevel;

    public static bool IsPassed(Func<int, bool> isCompleted) =>
        CharacterManager.instance.GetSelectedCharacterObjectData()?.Level >= StartLevel && (Quest.IsNull || isCompleted(Quest.QuestIndex));
}
