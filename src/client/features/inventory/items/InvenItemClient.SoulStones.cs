// Sockets hold serials, so an item and its stones may arrive in any order. The stones of another player's gear are in no
// inventory here; for them the cached objects are all there is.
public sealed partial class InvenItemClient
{
    private readonly InvenItemClient?[] soul_stone_items = new InvenItemClient?[ItemDataBlock.Handle.max_socket_count];
    private InvenItemClient? m_soulStoneOwner;

    /// <summary>The serial in each socket; 0 is empty.</summary>
    public int[] soul_stones { get; } = new int[ItemDataBlock.Handle.max_socket_count];

    public int EquipableSoulStoneCount => itemData.SoulStoneSocketCount;
    public int EquippedSoulStoneCount => soul_stones.Length - soul_stones.AsSpan().Count(Invalid_Serial);

    /// <summary>The equipment in which this soul stone sits.</summary>
    public InvenItemClient? SoulStoneOwner
    {
        get
        {
            if (itemData.Type != E_ITEM_TYPE.SOULSTONE)
                return null;
            if (Inventory is { } inventory)
                m_soulStoneOwner = inventory[InventoryOfCharacter.Bag.item][inventory.GetSoulStoneOwner(serial)];
            return m_soulStoneOwner;
        }
    }

    private InventoryOfCharacter? Inventory => UserDataStorage.ItemInventoryInfo.Value.GetInventory(owner_character);

    /// <summary>Another player's item with its stones, which fill the sockets from the first on.</summary>
    public static InvenItemClient? Create(InvenItem record, List<InvenItemClient> soulStones)
    {
        if (Create(record) is not { } item)
            return null;

        var socket = 0;
        foreach (var serial in record.soulStoneSocketArr ?? [])
        {
            if (serial == Invalid_Serial || soulStones.Find(stone => stone.serial == serial) is not { } stone)
                continue;

            (item.soul_stone_items[socket], item.soul_stones[socket], stone.m_soulStoneOwner) = (stone, serial, item);
            socket++;
        }
        return item;
    }

    public int GetSoulStoneSerial(int slot) => soul_stones[slot];

    public InvenItemClient? GetSoulStone(int slot)
    {
        if ((uint)slot >= (uint)soul_stones.Length)
            return null;
        if (Inventory is { } inventory && (soul_stone_items[slot]?.serial ?? Invalid_Serial) != soul_stones[slot])
            soul_stone_items[slot] = inventory[InventoryOfCharacter.Bag.item][soul_stones[slot]];
        return soul_stone_items[slot];
    }

    public void SetSoulStone(int slot, int stoneSerial)
    {
        if ((uint)slot >= (uint)soul_stones.Length || soul_stones[slot] == stoneSerial || Inventory is not { } inventory)
            return;

        inventory.SetSoulStoneOwner(soul_stones[slot], Invalid_Serial);
        inventory.SetSoulStoneOwner(stoneSerial, serial);
        (soul_stones[slot], soul_stone_items[slot]) = (stoneSerial, null);
    }

    public void SetSoulStones(int[]? serials)
    {
        for (var slot = 0; slot < serials?.Length; slot++)
            SetSoulStone(slot, serials[slot]);
    }

    public void ClearSoulStones()
    {
        if (itemData.Type != E_ITEM_TYPE.EQUIP)
            return;

        for (var slot = 0; slot < soul_stones.Length; slot++)
        {
            soul_stone_items[slot]?.ClearSoulStoneOwner();
            Inventory?.SetSoulStoneOwner(soul_stones[slot], Invalid_Serial);
            soul_stones[slot] = Invalid_Serial;
        }
    }

    public void ClearSoulStoneOwner() => m_soulStoneOwner = null;
}
