/// <summary>An item set as a slot shows it.</summary>
public sealed class SetItem : ItemClient
{
    public int SetItem_Index { get; set; }
    public int SetItem_Grade { get; set; }
    public int SetItem_GroupIndex { get; set; }
    public bool SetItem_New { get; set; }

    /// <summary>Its bonus is the one that counts.</summary>
    public bool SetItem_Applied { get; set; }

    /// <summary>It is the entry chosen in its list.</summary>
    public bool SetItem_Selected { get; set; }

    /// <summary>Enough of its pieces are collected.</summary>
    public bool Setitem_Enabled { get; set; }

    public override string item_name => ItemSetDataTable.instance.GetSetItem(SetItem_Index)?.ItemSetName ?? "";
    public override string icon_name => ItemSetDataTable.instance.GetSetItem(SetItem_Index)?.IconName ?? "";
    public override int grade => SetItem_Grade;
    public override InvenItemClient? invenItemClient => null;
}
