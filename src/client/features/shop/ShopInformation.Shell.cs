public partial class ConditionalPackageInformation
{
    public void Clear() { }

    public void InitConditionalPackageInfo(ConditionalPackageInfo[] infos) { }
}

public partial class OneWeekPackageInformation : WeekPackageInformation;

public partial class FourWeeksPackageInformation : WeekPackageInformation;

public partial class ShopIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.Shop, E_CONTENT_TYPE.SHOP);
