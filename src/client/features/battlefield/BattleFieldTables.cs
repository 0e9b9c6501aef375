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
