/// <summary>Soul items to equip.</summary>
public partial class SoulItemIndicatorInformation() : IndicatorInformation(IndicatorTarget.SoulItem, E_CONTENT_TYPE.SOUL_ITEM_INVENTORY);
