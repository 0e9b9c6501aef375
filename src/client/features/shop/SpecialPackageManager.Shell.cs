public partial class SpecialPackageManager : Singleton<SpecialPackageManager>
{
    public void IndicatorUpdateGrowth() { }
}
