public partial class GuildRankWeeklyRewardAddDataTable : Singleton<GuildRankWeeklyRewardAddDataTable>
{
    /// <summary>
    /// Null for every index, so callers must be ready to do without a multiplier.
    /// </summary>
    public GuildRankWeeklyRewardAddData? GetListData(int index) => null;
}

public partial class GuildRankWeeklyRewardAddData
{
    public float AddRewardMultiple { get; set; }
}
