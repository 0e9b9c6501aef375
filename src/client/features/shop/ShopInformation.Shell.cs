public partial class ConditionalPackageInformation
{
    public void Clear() { }

    public void InitConditionalPackageInfo(ConditionalPackageInfo[] infos) { }
}

public partial class OneWeekPackageInformation : WeekPackageInformation;

public partial class FourWeeksPackageInformation : WeekPackageInformation;

public partial class ExchangeSealItemInfomation
{
    public bool Use { get; set; }
    public bool IsExchangeRun => false;

    public void Initialize() { }

    public void SetOnFinish(Action listener) { }

    public void AddOnFinish(Action listener) { }

    public void RemoveOnFinish(Action listener) { }

    public void AddItem(uint itemIndex, int count) { }

    public bool CheckItem(Action? onFinish) => false;

    public string CountText(int held, int needed, uint itemIndex, bool isShort) => $"{held}/{needed}";

    public int GetItemCount(uint itemIndex) => 0;
}

public partial class ShopIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.Shop, E_CONTENT_TYPE.SHOP);
