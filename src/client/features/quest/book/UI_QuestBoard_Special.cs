using Engine;

/// <summary>A board that lists quests which the character holds, below the titles of their maps.</summary>
public abstract class UI_QuestBoard_Held : UI_QuestBoard
{
    public ScrollArea m_list;

    protected void ShowQuests(IEnumerable<QuestGroup?> quests)
    {
        var groups = quests.OfType<QuestGroup>().Select(static quest => quest.QuestGroupData).ToList();
        var maps = groups.Select(static group => SceneDataTable.instance.Get(group.RefMapIndex)).OfType<SceneData>().Distinct().ToList();
        var (titles, rows) = (GetMapTitleUIList(maps.Count), RowsFor(groups));
        for (var i = 0; i < maps.Count; i++)
        {
            titles[i].SetOpen(true);
            titles[i].SetSceneData(maps[i], isGeneralQuest: false, QUEST_TYPE.NONE);
        }

        var withoutMap = rows.Where(row => !maps.Exists(map => map.SceneID == row.QuestRefMapIndex));
        Stack(m_list.Content!, [.. withoutMap, .. titles.SelectMany(title => rows.Where(row => row.QuestRefMapIndex == title.SceneID).Prepend<BComponent>(title))]);
    }
}

/// <summary>The quests of awakening, dungeons, infiltrations and scrolls.</summary>
public sealed class UI_QuestBoard_Special : UI_QuestBoard_Held
{
    public void UpdateSpecialQuestUI() =>
        ShowQuests([Quests.CurAwakenQuest, Quests.CurDungeonQuest, Quests.CurInfiltrationQuest, .. Quests.GetAcceptedScrollQuestGroups()]);

    protected override void WhenEnabled() => UpdateSpecialQuestUI();
}
