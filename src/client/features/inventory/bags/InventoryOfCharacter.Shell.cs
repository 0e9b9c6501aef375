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
        /// <summary>
        /// One past the last bag, so it indexes nothing. A new bag needs a value before this one
        /// and another container in the array below.
        /// </summary>
        length = 6,
    }

    private readonly InvenItemClientContainer[] bags = [new(), new(), new(), new(), new(), new()];
    private readonly Dictionary<long, long> m_soulStoneOwners = [];

    public InvenItemClientContainer this[Bag bag] => bags[(int)bag];

    /// <summary>
    /// Asks the bags in enum order and returns the first hit, or null if no bag holds the serial.
    /// </summary>
    public InvenItemClient? this[long serial] => bags.Select(bag => bag[serial]).FirstOrDefault(item => item is not null);

    public InvenItemClient? GetStackableItem(int itemIndex) => this[Bag.item].GetStackableItem((uint)itemIndex);

    public int GetStackableItemCount(int itemIndex) => GetStackableItem(itemIndex)?.stack_count ?? 0;

    /// <summary>
    /// Null if no client item can be made from the record. If the bag refuses the new object, its
    /// fields go into the one already held under that serial. The caller gets the bag's own object,
    /// which need not be the one just created.
    /// </summary>
    public InvenItemClient? AddOrUpdate(InvenItem record, bool isInit)
    {
        if (InvenItemClient.Create(record) is not { } item)
            return null;

        var bag = this[item.itemData.Type switch
        {
            E_ITEM_TYPE.RUNE => Bag.rune,
            E_ITEM_TYPE.COSTUME or E_ITEM_TYPE.COSTUME_ESSENCE => Bag.costume,
            var type => type.GetBagTypeFromItemType(),
        }];
        if (!bag.Add(item))
            bag[item.serial]?.SetField(item);
        return bag[item.serial];
    }

    public bool UpdateItemStackCount(long serial, ushort amount) => bags.Any(bag => bag.UpdateItemCount(serial, amount));

    public long GetSoulStoneOwner(long soulSerial) => m_soulStoneOwners.GetValueOrDefault(soulSerial);

    /// <summary>
    /// Serial 0 stands for no stone, so its owner is kept at 0 whatever is passed.
    /// </summary>
    public void SetSoulStoneOwner(long soulSerial, long ownerSerial) => m_soulStoneOwners[soulSerial] = soulSerial == 0 ? 0 : ownerSerial;

    public void ItemClear() => System.Array.ForEach(bags, bag => bag.ItemClear());
}
