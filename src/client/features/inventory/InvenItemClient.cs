/// <summary>An item as the client knows it.</summary>
public partial class InvenItemClient
{
    public string Name { get; set; } = "";

    /// <summary>In epoch seconds; below 1 for never.</summary>
    public int nEpochTimeExpire { get; set; }
}

public partial class InvenItemClientContainer
{
    public List<InvenItemClient> Items { get; } = [];
}
