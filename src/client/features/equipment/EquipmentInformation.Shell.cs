public partial class CraftInformation
{
    public void Clear() { }
}

public partial class CraftIndicatorInformation() : IndicatorInformation(IndicatorTarget.Craft, E_CONTENT_TYPE.CRAFT);

public partial class ItemSetIndicatorInformation() : IndicatorInformation(IndicatorTarget.ItemSet, E_CONTENT_TYPE.SET_EFFECT)
{
    public void CheckItemSetData(ItemSetData set) { }
}
