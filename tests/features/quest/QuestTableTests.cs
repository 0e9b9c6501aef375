/*
 * Checks the lookups built from quest rows, with small rows made by hand and no server. One test
 * covers how steps are grouped and their text columns split, the other how main groups are
 * numbered within a map.
 */
namespace Tests.Features;

public class QuestTableTests
{
    [Fact]
    public void The_block_keeps_the_order_of_steps_and_sorts_events_by_their_trigger()
    {
        var block = new QuestDataBlock();
        block.Build(
        [
            new() { QuestIndex = 9, RefQuestGroupIndex = 1, RefTargetIndexString = "12/ 15//18", EventTrigger1 = QuestEventTrigger.Progress, EventParam1 = "icon/name" },
            new() { QuestIndex = 5, RefQuestGroupIndex = 2 },
            new() { QuestIndex = 3, RefQuestGroupIndex = 1, EventTrigger3 = QuestEventTrigger.EnterZone, EventTriggerRef3 = 20001, EventParam3 = "7" },
        ]);

        var steps = block.GetQuestGroupQuests(1)!;
        // Step 9 was given before step 3, with a row of another group between them, so sorting by
        // index would fail here.
        Assert.Equal([9, 3], steps.Select(step => step.QuestIndex));
        // Spaces around a number are dropped, and the empty part between two slashes yields no
        // entry.
        Assert.Equal([12, 15, 18], steps[0].RefTargetIndexList);
        Assert.Equal(["icon", "name"], Assert.Single(steps[0].ProgressEventData).EventParameters);
        Assert.Empty(steps[1].ProgressEventData);
        Assert.Equal(3, Assert.Single(block.GetZoneEventData(QuestDataBlock.ZoneKey(2, 1))!).QuestIndex);
        Assert.Null(block.GetQuestGroupQuests(4));
    }

    [Theory]
    [InlineData(1002, 2)]
    [InlineData(2001, -1)]
    [InlineData(900, 0)]
    public void A_main_group_is_numbered_within_its_map_and_asking_changes_nothing(int group, int number)
    {
        var table = new QuestGroupDataTable();
        table.SetRows(Enumerable.Range(1001, 3).Select(index => new QuestGroupData { QuestGroupIndex = index, RefMapIndex = 7, QuestType = QUEST_TYPE.MAIN }));
        // Group 1002 is the second of 1001 to 1003. An index before the first gives 0, and one
        // beyond the last gives -1.
        Assert.Equal(number, table.GetMainQuestStepIndex(7, group));
        // Must stay before the next check: if asking for map 8 added an empty list, the map would
        // then seem to be known.
        Assert.Empty(table.GetMainQuestGroupList(8));
        Assert.False(table.IsMainQuestPlayMap(8));
    }
}
