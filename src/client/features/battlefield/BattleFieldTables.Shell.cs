public partial class BattleFieldTimeTableData
{
    /// <summary>
    /// A set of weekdays, so one row can open on several days.
    /// </summary>
    public DayOfWeeksValue beginDayOfWeek { get; set; }

    public DateTime OpenDate { get; set; }
}

public partial class BattleFieldTimeTableDataTable : Singleton<BattleFieldTimeTableDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// An empty list and not null, so callers can loop over it without a check.
    /// </summary>
    public IReadOnlyList<BattleFieldTimeTableData> GetAll() => [];
}

public partial class BattleFieldRuleData
{
    public int Index { get; set; }

    public int ResurrectionCashCost { get; set; }
    public int ResurrectionStateIndex { get; set; }
    public int ResurrectionTicketCost { get; set; }

    public int ScoreStateIndex { get; set; }

    public int MapIndex { get; set; }
}

public partial class BattleFieldRuleDataTable : Singleton<BattleFieldRuleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Gives null, so callers must be ready for an index without a rule.
    /// </summary>
    public BattleFieldRuleData? Get(int index) => null;

    public BattleFieldRuleData? GetUseMapIndex(int mapIndex) => null;
}
