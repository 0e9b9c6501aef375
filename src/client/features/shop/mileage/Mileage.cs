/// <summary>A track that purchases advance. At its goal the shop offers a better product.</summary>
[Table("TBL_MILEAGE")]
public sealed class MileageData
{
    [CSVFieldInfo("mileage_index", IsPrimaryKey = true)] public int MileageIndex { get; set; }
    [CSVFieldInfo("goal_count")] public int GoalCount { get; set; }
}

[LoadedOnDemand]
public sealed class MileageDataTable : Singleton<MileageDataTable>, ITable
{
    private List<MileageData>? m_table;

    public void LoadPool() => m_table = TableHelper.ReadBinary<MileageData>();

    public MileageData? GetData(int index) => (m_table ??= TableHelper.ReadBinary<MileageData>()).Find(row => row.MileageIndex == index);

    public long GetGoal(int index) => GetData(index)?.GoalCount ?? 0;
}

/// <summary>How far the player is on each track. Nobody is told of a change: screens read it when they draw.</summary>
public sealed class MileageInformation
{
    public const long ProgressDone = -1;

    private readonly Dictionary<int, long> m_MileageDatas = [];

    /// <summary>The track is done, or one more purchase would pass its goal.</summary>
    public static bool IsTierDue(long mileage, int gain, long goal) => mileage == ProgressDone || mileage + gain > goal;

    public long GetMileage(int mileageIndex) => m_MileageDatas.GetValueOrDefault(mileageIndex);

    public void UpdateMileage(int mileageIndex, long mileage) => m_MileageDatas[mileageIndex] = mileage;

    public void Clear() => m_MileageDatas.Clear();
}
