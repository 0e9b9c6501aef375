/// <summary>The inventories of the account's characters, and the bag as it is sorted and filtered on the screen.</summary>
public partial class InvenItemInformation
{
    /// <summary>What the selected character has; null without one.</summary>
    public InventoryOfCharacter? GetPlayerInventory() => null;
}
