/// <summary>When a battlefield is open.</summary>
public partial class BattleFieldTimeTableData
{
    public DayOfWeeksValue beginDayOfWeek { get; set; }

    /// <summary>When it opens today, should today be one of its days.</summary>
    public DateTime OpenDate { get; set; }
}

public partial class BattleFieldTimeTableDataTable : Singleton<BattleFieldTimeTableDataTable>, ITable
{
    public void LoadPool() { }

    public IReadOnlyList<BattleFieldTimeTableData> GetAll() => [];
}

/// <summary>The rules of a battlefield.</summary>
public partial class BattleFieldRuleData
{
    public int Index { get; set; }
}
