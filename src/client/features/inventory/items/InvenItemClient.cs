/// <summary>An item as the client knows it.</summary>
public partial class InvenItemClient : ItemClient
{
    /// <summary>In epoch seconds; below 1 for never.</summary>
    public int nEpochTimeExpire { get; set; }

    public ItemDataBlock.Handle itemData { get; private set; }
    public uint index => (uint)itemData.Index;
    public int level { get; set; } = 1;

    public string Name => item_name;
    public override string item_name => itemData.ItemName;
    public override string icon_name => itemData.IconName;
    public override int grade => itemData.grade;
    public override InvenItemClient invenItemClient => this;

    public static InvenItemClient? GetInvenItemClient(ItemClient? itemClient) => itemClient?.invenItemClient;

    /// <summary>An item that nobody has; null for an unknown one.</summary>
    public static InvenItemClient? Create(ItemDataBlock.Handle itemData) => itemData.IsNull ? null : new() { itemData = itemData };
}

/// <summary>One bag.</summary>
public partial class InvenItemClientContainer
{
    public List<InvenItemClient> Items { get; } = [];
}
