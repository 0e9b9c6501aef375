public partial class ShopWeeksPackageDataTable : Singleton<ShopWeeksPackageDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Takes an int, unlike the uint of ShopProductDataTable.GetData; null for any index.
    /// </summary>
    public ShopWeeksPackageData? GetData(int productIndex) => null;
}
