/// <summary>The inventories of the account's characters, and the bag as it is sorted and filtered on the screen.</summary>
public partial class InvenItemInformation
{
    /// <summary>What the selected character has; null without one.</summary>
    public InventoryOfCharacter? GetPlayerInventory() => null;

    public InventoryOfCharacter GetOrCreateInventory(long characterNumber) => new();

    public void Clear() { }

    /// <summary>An item could be grown in this way.</summary>
    public bool IsFilterPassed_ByGrowType(ItemGrowTypes growType, InvenItemClient item) => false;
}
