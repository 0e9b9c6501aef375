public partial class PetDataTable : Singleton<PetDataTable>, ITable
{
    public PetEquipSynergyData? GetPetEquipSynergyDataByEquipItemIndex(int itemIndex) => null;

    public void LoadPool() { }

    public int GetMaxLevel(int grade) => 0;

    public PetInfoData? GetInfoData(int index) => null;
}

public partial class PetInfoData
{
    public List<int> ItemIndexList { get; } = [];
    public string IconName { get; set; } = "";
}

public partial class PetEquipSynergyData
{
    public string IconName { get; set; } = "";
}
