public partial class ArenaPVPLeagueDataTableAdapter : Singleton<ArenaPVPLeagueDataTableAdapter>, ITable
{
    /// <summary>
    /// Reads nothing, since Get answers without any rows.
    /// </summary>
    public void LoadPool() { }

    /// <summary>
    /// Null for each index, so a caller needs a branch for a league without a row.
    /// </summary>
    public ArenaPVPLeagueData? Get(int index) => null;
}

public partial class ArenaPVPLeagueData : ArenaLeagueData;

public partial class ArenaLeagueData
{
    public int Index { get; set; }

    public string LeagueIconSmallA { get; set; } = "";

    public string LeagueIconSmallE { get; set; } = "";
}
