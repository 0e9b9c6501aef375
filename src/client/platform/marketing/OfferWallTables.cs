/*
 * Finds the funnel event name for a quest: GetFunnelFromQuest goes through the rows in table order
 * and takes the first whose a_quest_index or e_quest_index equals the number.
 */
using Brask.DataTypes;

/// <summary>What the marketing service hears of when a quest is done.</summary>
[Table(SystemDefine.TableFileNames.OfferWallCustomEvent)]
public sealed class OfferWallCustomEventData
{
    [CSVFieldInfo("funnelevent_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("funnelevent_name")] public string FunnelName { get; set; } = "";
    [CSVFieldInfo("e_quest_index")] public int TarskQuestIndex { get; set; }
    [CSVFieldInfo("a_quest_index")] public int HollinQuestIndex { get; set; }
}

[LoadedOnDemand]
public sealed class OfferWallCustomEventTable : Singleton<OfferWallCustomEventTable>, ITable
{
    private List<OfferWallCustomEventData>? m_Items;

    public void LoadPool() => m_Items = TableHelper.ReadBinary<OfferWallCustomEventData>();

    public List<OfferWallCustomEventData> GetAll()
    {
        // The first call reads the table and later calls share that list. Calling LoadPool again
        // puts a new list in its place, so one handed out earlier goes stale.
        if (m_Items is null)
            LoadPool();
        return m_Items!;
    }

    /// <summary>Empty for a quest that is none of the milestones.</summary>
    public string GetFunnelFromQuest(int questIndex) =>
        GetAll().Find(row => row.HollinQuestIndex == questIndex || row.TarskQuestIndex == questIndex)?.FunnelName ?? "";
}
