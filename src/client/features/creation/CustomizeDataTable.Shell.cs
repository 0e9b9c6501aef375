public partial class CustomizeDataTable : Singleton<CustomizeDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Finds no row for any choice, so callers must expect null.
    /// </summary>
    public CustomizeData? Get(int characterIndex, int partType, int selectIndex) => null;

    /// <summary>
    /// The same order for every class and part.
    /// </summary>
    public ushort GetFormDefaultOrder(int characterIndex, int partType) => 1;
}

public partial class CustomizeData
{
    public string PrefabName { get; set; } = "";
}
