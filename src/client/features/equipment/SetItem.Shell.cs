public partial class SetItem : ItemClient
{
    public int SetItem_Index { get; set; }
    public int SetItem_Grade { get; set; }
    public bool SetItem_New { get; set; }
    public bool SetItem_Applied { get; set; }
    public bool SetItem_Selected { get; set; }
    public bool Setitem_Enabled { get; set; }

    public override string item_name => "";
    public override string icon_name => "";
    public override int grade => 0;
    /// <summary>
    /// A set has no item of the bag behind it, so code that handles any ItemClient must expect null
    /// here.
    /// </summary>
    public override InvenItemClient? invenItemClient => null;
}
