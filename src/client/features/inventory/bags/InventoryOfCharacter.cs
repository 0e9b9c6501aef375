/// <summary>What one character has in its bags.</summary>
public partial class InventoryOfCharacter
{
    public enum Bag
    {
        item = 0,
        rune = 1,
        costume = 2,
        pet = 3,
        Moonstone = 4,
        soulitem = 5,
    }

    public InvenItemClientContainer? this[Bag bag] => null;

    public int GetStackableItemCount(int itemIndex) => 0;

    /// <summary>Empties every bag.</summary>
    public void ItemClear() { }
}
