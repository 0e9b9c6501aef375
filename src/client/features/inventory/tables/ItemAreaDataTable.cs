/// <summary>Allows an item in one area, on some days, between two times that are written HHMM and lie on one day.</summary>
[Table("TBL_ITEM_AREA")]
public sealed class ItemAreaData
{
    [CSVFieldInfo("MapIndex")] public int MapIndex { get; set; }
    [CSVFieldInfo("AreaIndex")] public uint AreaIndex { get; set; }
    [CSVFieldInfo("DayOfWeeksValue")] public DayOfWeeksValue DayOfWeeksValue { get; set; }
    [CSVFieldInfo("StartTime")] public int StartTime { get; set; }
    [CSVFieldInfo("EndTime")] public int EndTime { get; set; }
    [CSVFieldInfo("ItemIndex")] public uint ItemIndex { get; set; }

    public bool IsUsableTime(out DateTime? nextCheckTime) => IsUsableTime(BDateTime.Now, out nextCheckTime);

    /// <param name="nextCheckTime">When the answer changes, if it does so today.</param>
    public bool IsUsableTime(DateTime now, out DateTime? nextCheckTime)
    {
        // Both times are put on the date of now, so the window is worked out afresh for each day.
        var (start, end) = (Today(StartTime), Today(EndTime));
        // The start belongs to the window and the end does not. For 900 to 1730, 08:00 gives false
        // with 09:00 as the next check, 12:00 gives true with 17:30, and 17:30 gives false with
        // null.
        nextCheckTime = !DayOfWeeksValue.ContainsDayOfWeek(now.DayOfWeek) ? null : now < start ? start : now < end ? end : null;
        return nextCheckTime is not null && now >= start;

        // 1730 splits into 17 hours and 30 minutes; 2400 gives the midnight that ends the day.
        DateTime Today(int hhmm) => now.Date + new TimeSpan(hhmm / 100, hhmm % 100, 0);
    }
}

public sealed class ItemAreaDataTable : Singleton<ItemAreaDataTable>, ITable
{
    private List<ItemAreaData> m_Datas = [];
    /// <summary>
    /// The distinct item indices of m_Datas, rebuilt with it so that the lookup need not walk the
    /// rules.
    /// </summary>
    private HashSet<uint> m_ItemIndices = [];

    public void LoadPool()
    {
        m_Datas = TableHelper.ReadBinary<ItemAreaData>();
        m_ItemIndices = [.. m_Datas.Select(rule => rule.ItemIndex)];
        // Has to follow the read above, since it is handed the loaded rules.
        GuildHallManager.instance.CheckGuildHallBuffItemData(m_Datas);
        TimeScheduleManager.instance.AddSchedule(default, ItemAreaManager.instance.CheckItemUsableTime);
    }

    public bool HasItemAreaDataByItemIndex(uint itemIndex) => m_ItemIndices.Contains(itemIndex);

    /// <summary>
    /// Lets foreach run over the table itself.
    /// </summary>
    public List<ItemAreaData>.Enumerator GetEnumerator() => m_Datas.GetEnumerator();
}
