/// <summary>Shop packages offered on a condition: what was bought and what may be bought now.</summary>
public partial class ConditionalPackageInformation
{
    public void Clear() { }
}

/// <summary>The package that gives something on each of 7 days.</summary>
public partial class OneWeekPackageInformation : WeekPackageInformation;

/// <summary>The package that gives something on each of 28 days.</summary>
public partial class FourWeeksPackageInformation : WeekPackageInformation;

/// <summary>Which sealed items stand in for missing materials.</summary>
public partial class ExchangeSealItemInfomation;

/// <summary>Something free or new in the shop.</summary>
public partial class ShopIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.Shop, E_CONTENT_TYPE.SHOP);
