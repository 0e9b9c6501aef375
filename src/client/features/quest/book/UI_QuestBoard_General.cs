/*
 * Lists quests and field achievements under map titles of which one is open at a time. Both boards
 * work alike: on showing they hand their maps to a MapAccordion, select a map near the player, and
 * fill the rows of the open one. A click on a title toggles it and fills the rows again. The
 * titles must be set before a map is selected, since the accordion closes everything for a map
 * that it has no title for.
 */
using Engine;

/// <summary>Sub quests, or repeatable ones, map by map.</summary>
public sealed class UI_QuestBoard_General : UI_QuestBoard_Mileage
{
    /// <summary>
    /// Decides the maps, the quests below them, and whether there is a mileage to set up.
    /// </summary>
    public QUEST_TYPE m_questFilter = QUEST_TYPE.SUB;
    public ScrollArea m_ScrollRect;

    /// <summary>Seen when no map has such quests.</summary>
    public SceneObject m_emptyText;

    private readonly MapAccordion m_maps = new();
    private QuestGroupData? m_reservedOpenQuest;

    private bool IsRepeatable => m_questFilter == QUEST_TYPE.REPEATABLE;

    public override void OnAwake()
    {
        if (IsRepeatable)
            InitMileage(QUEST_TYPE.REPEATABLE);
    }

    /// <summary>The next showing opens the quest's map and points at the quest.</summary>
    public void ReserveOpenQuest(QuestGroupData questGroupData) => m_reservedOpenQuest = questGroupData;

    public override void OnClickMapItem(UI_QuestBoard_MapTitleItem title)
    {
        m_maps.Toggle(title);
        UpdateGeneralQuestList();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        var maps = IsRepeatable ? UIQuestPage.SceneListForRepeatableQuest : UIQuestPage.SceneListForSubQuest;
        m_maps.InitMapTitleUI(this, maps, isGeneralQuest: true, m_questFilter);
        m_emptyText.Active = maps.Count == 0;

        var scenes = SceneManager.instance;
        // A reserved quest decides the map; without one it is the field where the player is, or
        // the last field if he is elsewhere. If that gives no map either, the accordion keeps its
        // former choice.
        if ((m_reservedOpenQuest?.RefMapIndex ?? (scenes.IsFieldScene() ? scenes.CurrentScene : scenes.Sequence.GetLastField())?.SceneID) is { } map)
            m_maps.SelectMapItem(map);
        UpdateGeneralQuestList();
        // Cleared only after the update, which needs it to find the row. Later updates would
        // otherwise scroll back to that quest.
        m_reservedOpenQuest = null;
        WhileShown.Add(Quests.OnActiveQuestChanged, UpdateGeneralQuestList);
    }

    private void UpdateGeneralQuestList()
    {
        var (table, map) = (QuestGroupDataTable.instance, m_maps.OpenMap);
        var rows = RowsFor(map == 0 ? [] : QuestOrder.Sort(IsRepeatable ? table.GetRepeatableQuestGroupList(map) : table.GetSubQuestGroupList(map)));
        var reserved = rows.Find(row => row.QuestGroupIndex == m_reservedOpenQuest?.QuestGroupIndex);
        if (reserved.Exists())
            reserved.SetActiveTagProgress(true);
        // Without a reserved row this is null, and the accordion scrolls to a title only if
        // another map has opened.
        m_maps.UpdateListRect(m_ScrollRect.Content!, rows, reserved);
    }
}

/// <summary>The achievements of fields, map by map.</summary>
public sealed class UI_QuestBoard_Conquest : UI_QuestBoard
{
    public ScrollArea m_list;

    private readonly MapAccordion m_maps = new();

    public override void OnClickMapItem(UI_QuestBoard_MapTitleItem title)
    {
        m_maps.Toggle(title);
        UpdateAchieveList();
    }

    protected override void WhenEnabled()
    {
        m_maps.InitMapTitleUI(this, UIQuestPage.SceneListForMainQuest.FindAll(static map => !map.IsTown()), isGeneralQuest: false, QUEST_TYPE.NONE);

        // Towns have no goals, and count as last fields too.
        var scenes = SceneManager.instance;
        // The current scene counts only if it is a field and no town; otherwise the last scene of
        // the Field type is taken.
        if ((scenes.IsFieldScene() && !scenes.IsTownScene() ? scenes.CurrentScene : scenes.Sequence.GetLastScene([SceneData.SceneType.Field])) is { } map)
            m_maps.SelectMapItem(map.SceneID);
        UpdateAchieveList();
        WhileShown.Listen(AchieveManager.instance, OnAchieveUpdated);
    }

    private void OnAchieveUpdated(AchieveData? updated)
    {
        // The reward popup is for a goal completed on the open map. Other changes, and a null,
        // only refresh the list.
        if (updated is { State: AchieveState.Completed } && updated.record.RefMapIndex == m_maps.OpenMap)
            UIManager.instance.ShowRatingRewardPopup(updated.record.RewardInfo, "");
        UpdateAchieveList();
    }

    private void UpdateAchieveList()
    {
        var all = m_maps.OpenMap == 0 ? null : AchieveManager.instance.GetFieldAchieve(m_maps.OpenMap);
        // Goals with an order of 0 or less stay hidden; the rest go by it, so that orders 2, 0 and
        // 1 show as 1 and 2.
        var shown = (all ?? []).Where(static goal => goal.record.ShowUIOrder > 0).OrderBy(static goal => goal.record.ShowUIOrder).ToList();
        var rows = GetQuestItemUIList(shown.Count);
        for (var i = 0; i < rows.Count; i++)
            rows[i].SetAchieveData(m_maps.OpenMap, shown[i]);
        m_maps.UpdateListRect(m_list.Content!, rows);
    }
}
