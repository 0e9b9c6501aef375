/// <summary>A bonus for all characters of the account, once the one in a slot has reached a level.</summary>
[Table("TBL_CHARACTER_SLOT_STATUS")]
public sealed class CharacterSlotStatusData
{
    /// <summary>From 1, without gaps.</summary>
    [CSVFieldInfo("slot_index")] public int SlotIndex { get; set; }
    [CSVFieldInfo("Lv")] public int Level { get; set; }
    [CSVFieldInfo("status_index", FKPath = typeof(StatusData))] public int StatusIndex { get; set; }
    [CSVFieldInfo("value")] public int Value { get; set; }
    [CSVFieldInfo("text", IsSprite = true)] public string IconName { get; set; } = "";

    public StatusObjectData StatusObjectData => field ??= StatusObjectData.Create(StatusIndex, Value);
}

public sealed class CharacterSlotStatusDataTable : Singleton<CharacterSlotStatusDataTable>, ITable
{
    private Dictionary<int, List<CharacterSlotStatusData>> m_Datas = [];

    public IEnumerable<CharacterSlotStatusData> List { init => Fill(value); }

    public void LoadPool() => Fill(TableHelper.ReadBinary<CharacterSlotStatusData>());

    /// <summary>Adds what the character in a slot gives by its level.</summary>
    public void AddStats(StatusCollection status, int slot, int level)
    {
        foreach (var row in GetDatas(slot))
        {
            if (row.Level <= level)
                status.AddRoughValues((row.StatusIndex, row.Value));
        }
    }

    public int GetSlotCount() => m_Datas.Count;

    /// <summary>In the order of their levels.</summary>
    public List<CharacterSlotStatusData> GetDatas(int slot) => m_Datas.GetValueOrDefault(slot) ?? [];

    /// <summary>The highest step that the level has reached.</summary>
    public CharacterSlotStatusData? GetData(int slot, int level) => GetDatas(slot).FindLast(row => row.Level <= level);

    private void Fill(IEnumerable<CharacterSlotStatusData> rows) =>
        m_Datas = rows.OrderBy(row => row.Level).GroupBy(row => row.SlotIndex).ToDictionary(slot => slot.Key, slot => slot.ToList());
}
