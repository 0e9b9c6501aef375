/// <summary>
/// Finds the music of a scene by index. The first request reads the whole table and splits each
/// preset's keys once; an unknown index gives null.
/// </summary>
[LoadedOnDemand]
public sealed class BgmPresetDataTable : Singleton<BgmPresetDataTable>
{
    private Dictionary<int, BgmPresetData>? m_Items;

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Items);
        foreach (var preset in m_Items.Values)
            preset.AudioKeyList = [.. preset.AudioKey.Split('/').Select(static key => new AudioKey(key))];
    }

    public BgmPresetData? GetItemFromPool(int key)
    {
        if (m_Items is null)
            LoadPool();
        return m_Items!.GetValueOrDefault(key);
    }
}
