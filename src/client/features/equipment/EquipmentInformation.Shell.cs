public partial class CraftInformation
{
    public void Clear() { }
}

public partial class EquipIndicatorInformation() : IndicatorInformation(IndicatorTarget.Equip, null)
{
    public void AddNewItem(InvenItemClient item) { }

    public void AddItem(InvenItemClient item) { }

    public void RemoveItem(InvenItemClient item) { }

    public bool HasAttributeCollectionLevelUp() => false;

    public static bool GetItemSubTypeToTabType(E_ITEM_SUB_TYPE subType, out UI_CharacterInfo.TabTypes tab)
    {
        tab = default;
        return false;
    }
}

public partial class CraftIndicatorInformation() : IndicatorInformation(IndicatorTarget.Craft, E_CONTENT_TYPE.CRAFT);

public partial class ItemSetIndicatorInformation() : IndicatorInformation(IndicatorTarget.ItemSet, E_CONTENT_TYPE.SET_EFFECT)
{
    public void CheckItemSetData(ItemSetData set) { }
}
