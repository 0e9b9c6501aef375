namespace Server;

/// <summary>The items of a character, as they travel.</summary>
internal sealed class Bag
{
    public List<InvenItem> Items { get; } = [];
    public int LastSerial { get; set; }

    /// <summary>An empty record when there is no such item.</summary>
    public InvenItem this[int serial] => Items.Find(item => item.itemSerial == serial);
}

/// <summary>What a character owns.</summary>
internal sealed class Inventory : Feature
{
    private const short BagSize = 50;

    protected override void Register()
    {
        When<CharacterSelected>(selected => SendBag(selected.Player));
        When<Reconnected>(reconnected => SendBag(reconnected.Player));
        Fills((Character _, ref InvenCharacter record) => record.invenItemSize = record.runeInvenSize = record.costumeInvenSize =
            record.petInvenSize = record.soulItemInvenSize = record.moonstoneInvenSize = BagSize);
    }

    /// <summary>Puts one new item into the bag. Nobody is told.</summary>
    public static InvenItem Create(Character character, ItemRawData row)
    {
        var bag = character.State<Bag>();
        bag.Items.Add(new InvenItem
        {
            itemType = row.Type,
            itemSerial = ++bag.LastSerial,
            ownerCharNo = character.Number,
            dwItemIndex = (uint)row.Index,
            wStackCnt = 1,
            nLv = 1,
        });
        return bag.Items[^1];
    }

    public static void Send(Player player, E_SEND_INVEN_TYPE purpose, IEnumerable<InvenItem> items)
    {
        var records = items.Where(item => item.itemSerial != 0).ToArray();
        player.Send(new SC_InvenItem { invenType = purpose, nCnt = records.Length, pInvenItem = records });
    }

    private static void SendBag(Player player) => Send(player, E_SEND_INVEN_TYPE.CHARACTER, player.Character.State<Bag>().Items);
}
