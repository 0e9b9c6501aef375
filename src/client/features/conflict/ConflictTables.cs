/// <summary>A conflict that comes back each week.</summary>
public partial class ConflictData
{
    public E_FIELD_CONFLICT Type { get; set; }

    /// <summary>0 is Sunday.</summary>
    public int BeginDayOfWeek { get; set; }
    public int BeginHour { get; set; }
    public int BeginMinute { get; set; }
}

public partial class ConflictDataTable : Singleton<ConflictDataTable>, ITable
{
    public void LoadPool() { }

    public IEnumerable<ConflictData> GetAll() => [];

    /// <param name="mapIndex">0 for any map.</param>
    public bool IsAroundConflictTime(int mapIndex) => false;
}

/// <summary>A map that parties of the other realm steal into.</summary>
public partial class InfiltrationData
{
    public int RequireTickets { get; set; }
    public int TarskRequireQuestGroupIndex { get; set; }
    public int HollinRequireQuestGroupIndex { get; set; }
}

[LoadedOnDemand]
public partial class InfiltrationDataTable : Singleton<InfiltrationDataTable>, ITable
{
    public void LoadPool() { }

    public IReadOnlyList<InfiltrationData> GetAll() => [];
}
