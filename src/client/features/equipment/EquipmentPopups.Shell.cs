public partial class UI_Equipment_Attribute_Popup : UIPopup
{
    /// <summary>
    /// The callback must cope with null, as its parameter type says.
    /// </summary>
    public void AddOnClick(Action<ItemClient?> onClick) { }
}
