/*
 * Gathers the special quests that the character holds, gets a title for each distinct map and a
 * row for each quest, and stacks them as one list. The whole list is built anew each time the
 * board is shown and again whenever the active quests change, so nothing is kept between two
 * updates.
 */
using Engine;

/// <summary>The quests of awakening, dungeons, infiltrations and scrolls that the character holds, below the titles of their maps.</summary>
public sealed class UI_QuestBoard_Special : UI_QuestBoard
{
    public ScrollArea m_list;

    public void UpdateSpecialQuestUI()
    {
        QuestGroup?[] quests = [Quests.CurAwakenQuest, Quests.CurDungeonQuest, Quests.CurInfiltrationQuest, .. Quests.GetAcceptedScrollQuestGroups()];
        var groups = quests.OfType<QuestGroup>().Select(static quest => quest.QuestGroupData).ToList();
        var maps = groups.Select(static group => SceneDataTable.instance.Get(group.RefMapIndex)).OfType<SceneData>().Distinct().ToList();
        var (titles, rows) = (GetMapTitleUIList(maps.Count), RowsFor(groups));
        for (var i = 0; i < maps.Count; i++)
        {
            titles[i].SetOpen(true);
            titles[i].SetSceneData(maps[i], isGeneralQuest: false, QUEST_TYPE.NONE);
        }

        // A row whose map has no scene data would match no title and be lost, so such rows come
        // first, without one.
        var withoutMap = rows.Where(row => !maps.Exists(map => map.SceneID == row.QuestRefMapIndex));
        Stack(m_list.Content!, [.. withoutMap, .. titles.SelectMany(title => rows.Where(row => row.QuestRefMapIndex == title.SceneID).Prepend<BComponent>(title))]);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(Quests.OnActiveQuestChanged, UpdateSpecialQuestUI);
        UpdateSpecialQuestUI();
    }
}
