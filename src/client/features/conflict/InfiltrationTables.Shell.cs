public partial class InfiltrationData
{
    public int RefMapIndex { get; set; }

    public int RequireTickets { get; set; }
    public int TarskRequireQuestGroupIndex { get; set; }
    public int HollinRequireQuestGroupIndex { get; set; }

    /// <summary>
    /// The four lists can be filled but not replaced, as they have no setter.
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
    /// <summary>
    /// Loads nothing, which agrees with GetAll giving an empty list.
    /// </summary>
    public void LoadPool() { }

    public IReadOnlyList<InfiltrationData> GetAll() => [];

    /// <summary>
    /// Null whatever the index, so a caller has to cope with a missing row.
    /// </summary>
    public InfiltrationData? Get(int mapIndex) => null;
}
