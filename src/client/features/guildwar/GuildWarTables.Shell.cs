public partial class GuildWarTimeTableData
{
    /// <summary>
    /// OpenDate and CloseDate bound the time for applying; GuildWarSchedule plans its next check by
    /// them.
    /// </summary>
    public DateTime OpenDate { get; set; }
    public DateTime CloseDate { get; set; }
    public int GuildGoldCost { get; set; }
    public int GuildLvLimit { get; set; }
    /// <summary>
    /// The key to pass to GuildWarRuleDataTable.GetData.
    /// </summary>
    public int RuleIndex { get; set; }
}

public partial class GuildWarTimeTableDataTable : Singleton<GuildWarTimeTableDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null means that no window is open, upon which GuildWarSchedule asks GetNextData.
    /// </summary>
    public GuildWarTimeTableData? GetCurrentData() => null;

    /// <summary>
    /// Null means that none follows either, and GuildWarSchedule then plans no further check.
    /// </summary>
    public GuildWarTimeTableData? GetNextData() => null;
}

public partial class GuildWarRuleData
{
    public int GuildWarLimit { get; set; }
}

public partial class GuildWarRuleDataTable : Singleton<GuildWarRuleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for every index, so a caller must have an answer for a rule that is not known.
    /// </summary>
    public GuildWarRuleData? GetData(int ruleIndex) => null;
}

public partial class GuildWarSeasonData
{
    public DateTime SeasonStartDate { get; set; }
    public DateTime SeasonEndDate { get; set; }
    public DayOfWeeksValue DayOfWeek { get; set; }
}

public partial class GuildWarSeasonDataTable : Singleton<GuildWarSeasonDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for every season, so its dates can only be read behind a check.
    /// </summary>
    public GuildWarSeasonData? GetData(int season) => null;
}
