/// <summary>The name of a group of maps that a preset can be bound to.</summary>
[Table("TBL_PRESET_CONTENTS_NAME")]
public sealed class PresetContentsNameData
{
    /// <summary>
    /// Rows are looked up by this value, so a group appears once in the table.
    /// </summary>
    [CSVFieldInfo("PresetGroup", IsPrimaryKey = true)] public int PresetGroup { get; set; }
    [CSVFieldInfo("ContentsName", Localize = true)] public string ContentsName { get; set; } = "";
}

public sealed class PresetContentsNameDataTable : Singleton<PresetContentsNameDataTable>, ITable
{
    private Dictionary<int, PresetContentsNameData> m_Dictionary = [];

    /// <summary>
    /// Fills the dictionary anew through its out parameter; until then it is empty and lookups find
    /// no row.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    public PresetContentsNameData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);

    /// <summary>
    /// A group without a row gives an empty string, never null.
    /// </summary>
    public string GetPresetContentsName(int presetGroup) => GetItemFromPool(presetGroup)?.ContentsName ?? "";
}
