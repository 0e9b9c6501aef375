/// <summary>The music of a scene.</summary>
public partial class BgmPresetData;

public partial class BgmPresetDataTable : Singleton<BgmPresetDataTable>
{
    public BgmPresetData? GetItemFromPool(int key) => null;
}
