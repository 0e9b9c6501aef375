/// <summary>What one character owns: six bags, and which stones and weapons sit in which sockets.</summary>
public sealed partial class InventoryOfCharacter(long characterNumber = InventoryOfCharacter.common_inven_number)
{
    public const long common_inven_number = 0;

    public enum Bag
    {
        item = 0,
        rune = 1,
        costume = 2,
        pet = 3,
        Moonstone = 4,
        soulitem = 5,
        length = 6,
    }

    private readonly InvenItemClientContainer[] bags = [new(), new(), new(), new(), new(), new()];
    private readonly Dictionary<long, long> m_soulStoneOwners = [];
    private readonly Dictionary<int, InvenItemClient> m_itemsBeforeClear = [];
    private EthosWeaponEquipInformation? m_EthosWeaponEquipInformation;

    public long character_number => characterNumber;

    public InvenItemClientContainer this[Bag bag] => bags[(int)bag];

    public IEnumerable<InvenItemClient> AllItems => bags.SelectMany(static bag => bag.Items);

    public InvenItemClient? this[long serial] => BagWith(serial)?[serial];

    public static Bag BagOf(E_ITEM_TYPE type) => type switch
    {
        E_ITEM_TYPE.RUNE => Bag.rune,
        E_ITEM_TYPE.COSTUME or E_ITEM_TYPE.COSTUME_ESSENCE => Bag.costume,
        _ => type.GetBagTypeFromItemType(),
    };

    public int Count(Bag bag) => this[bag].count;

    public int Size(Bag bag) => this[bag].size;

    public InvenItemClient? GetStackableItem(uint index)
    {
        foreach (var bag in bags)
        {
            if (bag.GetStackableItem(index) is { } stack)
                return stack;
        }
        return null;
    }

    public InvenItemClient? GetStackableItem(int index) => GetStackableItem((uint)index);

    public int GetStackableItemCount(uint index) => GetStackableItem(index)?.stack_count ?? 0;

    public int GetStackableItemCount(int index) => GetStackableItemCount((uint)index);

    /// <summary>An amount of 0 removes the item.</summary>
    public bool UpdateItemStackCount(long serial, ushort amount)
    {
        if (BagWith(serial) is not { } bag)
            return false;
        if (amount == 0)
            IndicatorManager.EquipIndicatorInformation.RemoveItem(bag[serial]!);
        return bag.UpdateItemCount(serial, amount);
    }

    /// <summary>The soul stones in its sockets go with it.</summary>
    public bool Remove(long serial) => UpdateItemStackCount(serial, 0);

    /// <summary>The whole inventory is about to be sent anew. The bags keep their sizes, and items that are still there stay the same objects.</summary>
    public void ItemClear()
    {
        m_itemsBeforeClear.Clear();
        foreach (var item in AllItems)
            m_itemsBeforeClear[item.serial] = item;
        System.Array.ForEach(bags, bag => bag.ItemClear());
    }

    public void Clear()
    {
        System.Array.ForEach(bags, bag => bag.Clear());
        m_EthosWeaponEquipInformation?.Clear();
    }

    public void UpdateUniqueInfo() => System.Array.ForEach(bags, GameApp.instance.UniqueNotificationManager.UpdateUniqueTag);

    /// <summary>The serial of the equipment in which the stone sits; 0 for none.</summary>
    public long GetSoulStoneOwner(long soulSerial) => m_soulStoneOwners.GetValueOrDefault(soulSerial);

    public void SetSoulStoneOwner(long soulSerial, long ownerSerial)
    {
        if (soulSerial != InvenItemClient.Invalid_Serial)
            m_soulStoneOwners[soulSerial] = ownerSerial;
    }

    public void SetEthosWeaponAttachment(EthosAttachment attachment) => (m_EthosWeaponEquipInformation ??= new()).SetEthosWeaponAttachment(attachment);

    /// <summary>The serials in the four sockets. The array is not the caller's to change.</summary>
    public int[] GetEthosWeaponSlotInfo(int serial) => m_EthosWeaponEquipInformation?.GetEthosWeaponSlotInfo(serial) ?? EthosWeaponEquipInformation.EMPTY_SLOT_INFO;

    public int GetEquipedEthosWeaponSerial(int serial) => m_EthosWeaponEquipInformation?.GetEquipedEthosWeaponSerial(serial) ?? 0;

    public int GetEquipedSkillSlot(int serial) => m_EthosWeaponEquipInformation?.GetEquipedSkillSlot(serial) ?? EthosWeaponEquipInformation.EMPTY_SELECTED_SKILL_INDEX;

    private InvenItemClientContainer? BagWith(long serial)
    {
        foreach (var bag in bags)
        {
            if (bag[serial] is not null)
                return bag;
        }
        return null;
    }
}
