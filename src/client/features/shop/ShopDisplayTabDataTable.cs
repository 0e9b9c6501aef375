/// <summary>The tabs of the shop.</summary>
public partial class ShopDisplayTabDataTable : Singleton<ShopDisplayTabDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>Finds the tabs that have nothing for the player.</summary>
    public void CheckUnUsed() { }
}
