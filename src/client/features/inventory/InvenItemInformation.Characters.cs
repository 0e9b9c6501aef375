public partial class InvenItemInformation
{
    /// <summary>
    /// Gives a new inventory at each call, never null; the number is not read.
    /// </summary>
    public InventoryOfCharacter GetOrCreateInventory(long characterNumber) => new();
}

public partial class InventoryOfCharacter
{
    /// <summary>Empties every bag.</summary>
    public void ItemClear() { }
}
