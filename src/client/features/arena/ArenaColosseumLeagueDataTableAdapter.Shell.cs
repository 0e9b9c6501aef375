public partial class ArenaColosseumLeagueDataTableAdapter : Singleton<ArenaColosseumLeagueDataTableAdapter>, ITable
{
    /// <summary>
    /// Loads nothing; Get answers the same before and after the call.
    /// </summary>
    public void LoadPool() { }

    /// <summary>
    /// Null for every index, so callers have to cope with a league that has no data.
    /// </summary>
    public ArenaColosseumLeagueData? Get(int index) => null;
}

public partial class ArenaColosseumLeagueData : ArenaLeagueData
{
    public string Name { get; set; } = "";
    public int StatusTypeIndex1 { get; set; }
    public int StatusValue1 { get; set; }
    public int StatusTypeIndex2 { get; set; }
    public int StatusValue2 { get; set; }
    public int StatusTypeIndex3 { get; set; }
    public int StatusValue3 { get; set; }
    public int StatusTypeIndex4 { get; set; }
    public int StatusValue4 { get; set; }

    /// <summary>
    /// Pairs each type index with the value of the same number and passes all four on, even those
    /// still at 0 and 0; what an unset pair means is left to AddRoughValues.
    /// </summary>
    public void AddStats(StatusCollection status) => status.AddRoughValues(
        (StatusTypeIndex1, StatusValue1), (StatusTypeIndex2, StatusValue2), (StatusTypeIndex3, StatusValue3), (StatusTypeIndex4, StatusValue4));
}
