public partial class ShopWeeksPackageDataTable : Singleton<ShopWeeksPackageDataTable>
{
    public ShopWeeksPackageData? GetData(int productIndex) => null;
}
