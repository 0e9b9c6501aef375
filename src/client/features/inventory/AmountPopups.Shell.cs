public partial class UI_ItemSeal_Popup
{
    /// <summary>
    /// Returns at once and leaves the item as it is.
    /// </summary>
    public static void TrySealItem(InvenItemClient item) { }
}
