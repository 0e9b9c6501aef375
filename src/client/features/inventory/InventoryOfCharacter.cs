/// <summary>What one character has in its bags.</summary>
public partial class InventoryOfCharacter
{
    public int GetStackableItemCount(int itemIndex) => 0;
}
