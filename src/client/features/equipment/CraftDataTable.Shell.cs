public partial class CraftDataTable : Singleton<CraftDataTable>, ITable
{
    public void LoadPool() { }

    public CraftData? GetItemFromPool(int index) => null;
}

public partial class CraftData
{
    public int LevelMin { get; set; }
    public int LevenMax { get; set; }
}
