public partial class PetDataTable : Singleton<PetDataTable>, ITable
{
    public void LoadPool() { }

    public int GetMaxLevel(int grade) => 0;
}
