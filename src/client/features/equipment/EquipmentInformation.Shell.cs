public partial class CraftInformation
{
    public void Clear() { }

    public uint SelectedConvertItemIndex { get; set; }
    public int SelectedCraftDataIndex { get; set; }
    /// <summary>
    /// Starts as NONE, the enum's zero value, and SelectedItem starts as null, until a caller sets
    /// them.
    /// </summary>
    public E_ATTRIBUTE_OPTION_TYPE SelectedConvertItemAttribute { get; set; }
    public ItemClient? SelectedItem { get; set; }
}

public partial class CraftIndicatorInformation() : IndicatorInformation(IndicatorTarget.Craft, E_CONTENT_TYPE.CRAFT);
