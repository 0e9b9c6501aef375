public partial class PetDataTable : Singleton<PetDataTable>, ITable
{
    public PetEquipSynergyData? GetPetEquipSynergyDataByEquipItemIndex(int itemIndex) => null;

    public void LoadPool() { }

    public int GetMaxLevel(int grade) => 0;
}

public partial class PetEquipSynergyData
{
    public string IconName { get; set; } = "";
}
