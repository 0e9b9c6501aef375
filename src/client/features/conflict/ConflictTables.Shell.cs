public partial class ConflictData
{
    public string Title { get; set; } = "";
    /// <summary>
    /// Stays empty whatever BeginHour and BeginMinute hold, so a label built from it shows no time.
    /// </summary>
    public string BeginTimeString => "";

    public E_FIELD_CONFLICT Type { get; set; }

    public int BeginDayOfWeek { get; set; }
    public int BeginHour { get; set; }
    public int BeginMinute { get; set; }

    public int MapIndex { get; set; }
}

public partial class ConflictDataTable : Singleton<ConflictDataTable>, ITable
{
    /// <summary>
    /// Reads no rows, and the lookups below don't depend on it: they give the same empty answers
    /// before and after a call.
    /// </summary>
    public void LoadPool() { }

    public IEnumerable<ConflictData> GetAll() => [];

    public bool IsAroundConflictTime(int mapIndex) => false;

    /// <summary>
    /// Null for every index, as is GetHolyWarData, so callers must check before they use a row.
    /// </summary>
    public ConflictData? Get(int index) => null;

    public ConflictData? GetHolyWarData() => null;
}

public partial class InfiltrationData
{
    public int RefMapIndex { get; set; }

    public int RequireTickets { get; set; }
    public int TarskRequireQuestGroupIndex { get; set; }
    public int HollinRequireQuestGroupIndex { get; set; }

    /// <summary>
    /// The four lists have no setter: they start empty and are filled in place, so they are never
    /// null.
    /// </summary>
    public List<int> TarskQuestGroupIndexeList { get; } = [];
    public List<int> TarskResurrectionFieldObjectIndexeList { get; } = [];
    public List<int> HollinQuestGroupIndexeList { get; } = [];
    public List<int> HollinResurrectionFieldObjectIndexeList { get; } = [];

    public int StartUserNum { get; set; }
}

[LoadedOnDemand]
public partial class InfiltrationDataTable : Singleton<InfiltrationDataTable>, ITable
{
    public void LoadPool() { }

    public IReadOnlyList<InfiltrationData> GetAll() => [];

    public InfiltrationData? Get(int mapIndex) => null;
}
