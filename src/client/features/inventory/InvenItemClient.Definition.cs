// What all items of a kind have in common.
public partial class InvenItemClient : ItemClient
{
    public ItemDataBlock.Handle itemData { get; private set; }
    public uint index => (uint)itemData.Index;
    public int level { get; set; } = 1;

    public override string item_name => itemData.ItemName;
    public override string icon_name => itemData.IconName;
    public override int grade => itemData.grade;
    public override InvenItemClient invenItemClient => this;

    public static InvenItemClient? GetInvenItemClient(ItemClient? itemClient) => itemClient?.invenItemClient;

    /// <summary>An item that nobody has; null for an unknown one.</summary>
    public static InvenItemClient? Create(ItemDataBlock.Handle itemData) => itemData.IsNull ? null : new() { itemData = itemData };
}
