public partial class UI_ItemDevelopment : BComponent
{
    /// <summary>
    /// None is -1, so it can't be confused with the first tab, ItemLevelup, which is 0.
    /// </summary>
    public ItemGrowTypes SelectedTab { get; set; } = ItemGrowTypes.None;

    public void InitSelectedTabDevelopmentPopup() { }

    public IEquipDevelopmentBaseOwner? DevelopmentOwner { get; set; }
    public XAction<ItemGrowTypes> OnTabChanged { get; } = new();

    /// <summary>
    /// Null is not a costume: the lookup gives null, which does not equal COSTUME.
    /// </summary>
    public static bool IsCostumeMode(InvenItemClient? item) => item?.itemData.Type == E_ITEM_TYPE.COSTUME;

    /// <summary>
    /// The growth type plays no part; the item alone decides.
    /// </summary>
    public static bool IsCostumeMode(ItemGrowTypes growType, InvenItemClient? item) => IsCostumeMode(item);

    public static bool IsCostumeModeShownGrowType(ItemGrowTypes growType) => false;

    public static bool IsEthosItem(ItemGrowTypes growType, InvenItemClient? item) => false;

    public static bool IsSoulStoneMode(ItemGrowTypes growType, InvenItemClient? item, ItemPartTypes partType) => false;

    /// <summary>
    /// Keeps only the growth type, and sets the tab without raising OnTabChanged.
    /// </summary>
    public void Init(ItemGrowTypes growType, InvenItemClient? item, ItemPartTypes partType) => SelectedTab = growType;

    public bool IsEffecting() => false;

    public void OnChanged_ItemTab(int tabIndex) { }

    public void OnClickInvenItem(ItemClient item) { }
}
