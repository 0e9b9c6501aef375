public partial class CustomizeDataTable : Singleton<CustomizeDataTable>, ITable
{
    public void LoadPool() { }

    public CustomizeData? Get(int characterIndex, int partType, int selectIndex) => null;
}

public partial class CustomizeData
{
    public string PrefabName { get; set; } = "";
}
