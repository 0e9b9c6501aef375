namespace Server;

/// <summary>The items of a character, as they travel.</summary>
internal sealed class Belongings
{
    public List<InvenItem> Items { get; } = [];

    /// <summary>For each equipment slot the serial of what is worn there; 0 for nothing.</summary>
    public int[] Worn { get; set; } = new int[(int)E_CHARACTER_EQUIP_SLOT.MAX];

    public int LastSerial { get; set; }

    /// <summary>By slot; an empty slot has an empty record.</summary>
    public InvenItem[] WornItems() => [.. Worn.Select(serial => Items.Find(item => item.itemSerial == serial))];
}

/// <summary>What a character owns and wears. It starts with the gear of its class.</summary>
internal sealed class Inventory : Feature
{
    private const short BagSize = 50;

    protected override void Register()
    {
        When<CharacterListing>(listing => SendItems(listing.Player, E_SEND_INVEN_TYPE.PREVIEW_EQUIP, Of(listing.Character).WornItems()));
        When<CharacterSelected>(selected => SendBag(selected.Player));
        When<Reconnected>(reconnected => SendBag(reconnected.Player));

        Fills<Loadout>(AddGear);
        Fills((Character character, ref Share.CharacterPreset preset) => preset.equipPreset = PresetOf(character));
        Fills((Character character, ref FieldCharacter record) => (record.equipPreset, record.equipItems) = (PresetOf(character), Of(character).WornItems()));
        Fills((Character _, ref InvenCharacter record) => record.invenItemSize = record.runeInvenSize = record.costumeInvenSize =
            record.petInvenSize = record.soulItemInvenSize = record.moonstoneInvenSize = BagSize);
    }

    /// <summary>The starting gear comes with the first look, so characters from before there was any get it too.</summary>
    public Belongings Of(Character character)
    {
        var belongings = character.State<Belongings>();
        if (belongings.LastSerial == 0)
            PutOnStartingGear(character, belongings);
        return belongings;
    }

    private void PutOnStartingGear(Character character, Belongings belongings)
    {
        var characterClass = Tables.Find<CharacterDataRecord>(character.Class)!;
        for (var slot = 0; slot < belongings.Worn.Length; slot++)
        {
            if (Tables.Find<ItemRawData>(characterClass.GetDefaultItemIndex((E_CHARACTER_EQUIP_SLOT)slot)) is not { } row)
                continue;

            belongings.Items.Add(new InvenItem
            {
                itemType = row.Type,
                itemSerial = belongings.Worn[slot] = ++belongings.LastSerial,
                ownerCharNo = character.Number,
                dwItemIndex = (uint)row.Index,
                wStackCnt = 1,
                nLv = 1,
                pOptionIndex = [.. Enumerable.Range(0, ItemDataBlock.Handle.OptionCount).Select(option => (uint)row.OptionIndex(option))],
            });
        }
    }

    private EquipPreset PresetOf(Character character) => new() { snArr = Of(character).Worn, isVisibleHead = true, isVisibleWing = true };

    private void AddGear(Character character, ref Loadout loadout)
    {
        foreach (var item in Of(character).WornItems())
        {
            if (Tables.Find<ItemRawData>(item.dwItemIndex) is not { } row)
                continue;

            loadout.Worn.Add(new WornItem(row, item.nLv));
            loadout.Skills.UnionWith(Skills.FirstLevels(
                row.refSkillIndexAttack1, row.refSkillIndexAttack2, row.refSkillIndexAttack3, row.refSkillIndexAttack4, row.RefSkillIndexEvade));
        }
    }

    private void SendBag(Player player) => SendItems(player, E_SEND_INVEN_TYPE.CHARACTER, Of(player.Character).Items);

    private static void SendItems(Player player, E_SEND_INVEN_TYPE purpose, IEnumerable<InvenItem> items)
    {
        var records = items.Where(item => item.itemSerial != 0).ToArray();
        player.Send(new SC_InvenItem { invenType = purpose, nCnt = records.Length, pInvenItem = records });
    }
}
