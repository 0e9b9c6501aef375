/// <summary>Something free or new in the shop.</summary>
public partial class ShopIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.Shop, E_CONTENT_TYPE.SHOP);
