using BagKind = InventoryOfCharacter.Bag;

namespace Server;

/// <summary>The items of a character, as they travel. There is at most one stack of each stackable item.</summary>
internal sealed class Bag
{
    private const short FirstSize = 100;

    public List<InvenItem> Items { get; } = [];
    public Dictionary<BagKind, int> ExtraSlots { get; } = [];

    /// <summary>Items without a row in the tables.</summary>
    public List<InvenItem> Unknown { get; } = [];

    /// <summary>Serials of items that have run out and of which the player has not been told. His client keeps the bag of each character that he has played.</summary>
    public List<int> Expired { get; } = [];

    /// <summary>Of the ethos weapons that hold any weapon.</summary>
    public List<EthosAttachment> EthosSockets { get; } = [];

    /// <summary>An empty record when there is no such item.</summary>
    public InvenItem this[int serial] => Items.Find(item => item.itemSerial == serial);

    /// <summary>An empty record when there is none.</summary>
    public InvenItem StackOf(int itemIndex) => Items.Find(item => item.dwItemIndex == itemIndex);

    /// <summary>Empty sockets for any other item.</summary>
    public EthosAttachment SocketsOf(int serial) => EthosSockets.FirstOrDefault(record => record.mainItemSe == serial, new()
    {
        mainItemSe = serial,
        selectedSocketIdx = EthosWeaponEquipInformation.EMPTY_SELECTED_SKILL_INDEX,
        socketItems = EthosWeaponEquipInformation.CreateEmptySlotArray(),
    });

    /// <summary>The item in whose socket a stone or weapon sits; 0 for none.</summary>
    public int HolderOf(int serial) => serial == 0 ? 0 : Math.Max(
        Items.Find(item => item.soulStoneSocketArr.AsSpan().Contains(serial)).itemSerial, EthosSockets.Find(record => record.socketItems.Contains(serial)).mainItemSe);

    /// <summary>Stores the changed sockets of an ethos weapon. While the one that gave the skill is empty, the first that is filled gives it.</summary>
    public EthosAttachment Update(EthosAttachment changed)
    {
        if (changed.socketItems.ElementAtOrDefault(changed.selectedSocketIdx) == 0)
            changed.selectedSocketIdx = (short)changed.socketItems.AsSpan().IndexOfAnyExcept(0);

        EthosSockets.RemoveAll(record => record.mainItemSe == changed.mainItemSe);
        if (changed.selectedSocketIdx >= 0)
            EthosSockets.Add(changed);
        return changed;
    }

    /// <summary>Empties the sockets that hold items which are gone, and those of the items themselves.</summary>
    public void Unplug(int[] gone)
    {
        EthosSockets.RemoveAll(record => gone.Contains(record.mainItemSe));
        foreach (var record in EthosSockets.ToList())
            Update(record with { socketItems = Left(record.socketItems) });
        foreach (var item in Items.Where(item => item.soulStoneSocketArr.AsSpan().ContainsAny(gone)).ToList())
            Update(item with { soulStoneSocketArr = Left(item.soulStoneSocketArr) });

        int[] Left(int[] sockets) => [.. sockets.Select(serial => gone.Contains(serial) ? 0 : serial)];
    }

    public short SizeOf(BagKind kind) => (short)Math.Min(FirstSize + ExtraSlots.GetValueOrDefault(kind), InvenItemInformation.MAX_ITEM_INVEN_SIZE);

    public int FreeSlots(BagKind kind) => SizeOf(kind) - Items.Count(item => InventoryOfCharacter.BagOf(item.itemType) == kind);

    /// <summary>Stores the changed record of an item that is in the bag, and returns it. One with a count of 0 is gone.</summary>
    public InvenItem Update(InvenItem changed)
    {
        var position = Items.FindIndex(item => item.itemSerial == changed.itemSerial);
        if (changed.wStackCnt == 0)
            Items.RemoveAt(position);
        else
            Items[position] = changed;
        return changed;
    }

    /// <summary>Returns what is left. Nobody is told.</summary>
    public InvenItem Take(int serial, int count) => Update(this[serial] with { wStackCnt = checked((ushort)(this[serial].wStackCnt - count)) });
}

/// <summary>A price in a stackable item.</summary>
internal sealed record ItemCost(int Item, int Count) : Cost
{
    public override E_RESULT Check(Character character) =>
        Count < 0 ? E_RESULT.FAILED_WRONG_INPUT1
        : character.State<Bag>().StackOf(Item).wStackCnt < Count ? E_RESULT.FAILED_NOT_ENOUGH_MATERIAL
        : E_RESULT.SUCCESSED;

    public override void Take(World world, Character character)
    {
        if (Count == 0)
            return;

        var bag = character.State<Bag>();
        var left = bag.Take(bag.StackOf(Item).itemSerial, Count);
        world.PlayerOf(character)?.Send(new SC_ItemUpdateSlot { charNo = character.Number, invenItemArrCnt = 1, invenItemArr = [left] });
    }
}
