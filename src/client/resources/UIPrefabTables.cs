/// <summary>Where a screen's template lies, by the short name that code uses.</summary>
[Table("TBL_UIPrefab")]
public sealed class UIPrefabData
{
    [CSVFieldInfo("short_filename")] public string ShortFileName { get; set; } = "";
    [CSVFieldInfo("full_filename")] public string FullFileName { get; set; } = "";
}

public sealed class UIPrefabDataTable : Singleton<UIPrefabDataTable>
{
    /// <summary>Reads the file anew. Without one there are no rows: the templates of the build are found by their own names.</summary>
    public List<UIPrefabData> GetItems() =>
        File.Exists(TableHelper.GetFileName_Binary<UIPrefabData>()) ? TableHelper.ReadBinary<UIPrefabData>() : [];
}
