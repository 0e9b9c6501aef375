public partial class RuneIndicatorInformation() : IndicatorInformation(IndicatorTarget.Rune, E_CONTENT_TYPE.RUNE)
{
    public void AddNewItem(InvenItemClient item) { }

    /// <summary>
    /// Sets tab to its default and answers false, so test the result before using tab.
    /// </summary>
    public static bool GetItemSubTypeToTabType(E_ITEM_SUB_TYPE subType, out UI_Rune.TabInventory tab)
    {
        tab = default;
        return false;
    }

    public bool IsNewItem(int serial) => false;
}
