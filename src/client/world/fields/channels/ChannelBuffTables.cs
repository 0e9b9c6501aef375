/// <summary>A buff for everybody of a realm on a channel where that realm has few players.</summary>
[Table(SystemDefine.TableFileNames.ChannelBuff)]
public sealed class ChannelBuffData
{
    /// <summary>Up to this percentage of the realm's capacity.</summary>
    [CSVFieldInfo("RealmPlayerRatio")] public int RealmPlayerRatio { get; set; }
    [CSVFieldInfo("StateIndexs")] public int[] StateIndexs { get; set; } = [];
    [CSVFieldInfo("IconName", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("UserCountTextIndex")] public int UserCountTextIndex { get; set; }
}

public sealed class ChannelBuffDataTable : Singleton<ChannelBuffDataTable>, ITable
{
    private List<ChannelBuffData> m_Data = [];

    public void LoadPool() => m_Data = TableHelper.ReadBinary<ChannelBuffData>();

    public List<ChannelBuffData> GetAll() => m_Data;

    public int Count() => m_Data.Count;

    /// <summary>The first buff that has this state; null for a state that is no channel buff.</summary>
    public ChannelBuffData? FindDataByBuffIndex(int channelBuffIndex)
    {
        foreach (var row in m_Data)
        {
            if (row.StateIndexs.Contains(channelBuffIndex))
                return row;
        }
        return null;
    }
}
