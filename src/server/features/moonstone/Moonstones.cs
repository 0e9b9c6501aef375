/*
 * Keeps which moonstone lies in which slot of a character, and turns the worn ones into stats. The
 * shared state maps a slot's row to an item serial; the moonstones themselves are looked up by
 * serial in the character's Bag. Equip and the expiry of items change this map and then call
 * Equipment.Refresh, while AddMoonstones and Describe read it when a Loadout or a PublicCharacter
 * is filled. The client gets its slots on character selection, on reconnection and after an
 * expiry.
 */
using static E_RESULT;

namespace Server;

/// <summary>The moonstones in a character's slots. They count for every preset.</summary>
internal sealed class WornMoonstones
{
    /// <summary>The serials by the slot's row. An empty slot has none.</summary>
    public Dictionary<int, int> Serials { get; } = [];

    /// <summary>
    /// Serial 0 means an empty slot in the messages, so it never counts as held. The map is keyed
    /// by slot, hence the search through its values.
    /// </summary>
    public bool Holds(int serial) => serial != 0 && Serials.ContainsValue(serial);
}

/// <summary>Puts moonstones into slots and takes them out, and adds up what they give.</summary>
internal sealed class Moonstones : GrowthFeature
{
    private MoonstoneRules? rules;

    /// <summary>
    /// The tables are read at the first use, not when the feature is constructed, and the result is
    /// kept.
    /// </summary>
    private MoonstoneOptionDataTable Options => field ??= MoonstoneOptionDataTable.Of(Tables.Rows<MoonstoneOptionData>());
    private MoonstoneSlotDataTable Slots => field ??= MoonstoneSlotDataTable.Of(Tables.Rows<MoonstoneSlotData>());

    public MoonstoneRules Development => rules ??= new MoonstoneRules(
        MoonstoneMapLinkDataTable.Of(Tables.Rows<MoonstoneMapLinkData>()), MoonstoneCompletionDataTable.Of(Tables.Rows<MoonstoneCompletionData>()),
        MoonstoneCompletionCostDataTable.Of(Tables.Rows<MoonstoneCompletionCostData>()), MoonstoneCompletionAddDataTable.Of(Tables.Rows<MoonstoneCompletionAddData>()),
        MoonstoneCompletionAddLinkmapDataTable.Of(Tables.Rows<MoonstoneCompletionAddLinkmapData>()));

    public bool IsLocked(Character character) => World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.MOONSTONE);

    /// <summary>One from each group that the item names. The first that it leaves out ends the list.</summary>
    public uint[] RollOptions(ItemRawData row)
    {
        // The order matters: a group's place in this list becomes the place of its option in the
        // result.
        int[] groups =
            [row.ref_option_random_index_1, row.ref_option_random_index_2, row.ref_option_random_index_3, row.ref_option_random_index_4, row.ref_option_random_index_5];
        // The length is OptionCount whatever the item names; places without a group stay 0.
        var options = new uint[ItemDataBlock.Handle.OptionCount];
        // With groups 7, 9, 0, 4, 0 only places 0 and 1 are drawn, and the 4 is not reached.
        // Within a group the chance follows PickWeight, and a draw that yields nothing leaves 0.
        foreach (var (position, group) in groups.TakeWhile(group => group > 0).Index())
            options[position] = (uint)(World.Random.Draw(Tables.Rows<MoonstoneOptionData>().Where(option => option.Type == group), option => option.PickWeight)?.Index ?? 0);
        return options;
    }

    /// <summary>Tells the player of his new stats, if the moonstone counts towards them.</summary>
    public void MoonstoneChanged(Player player, int serial)
    {
        // A moonstone that is not in a slot gives no stats, so a change to it needs no refresh.
        if (player.Character.State<WornMoonstones>().Holds(serial))
            World.Get<Equipment>().Refresh(player);
    }

    protected override void Register()
    {
        On<CS_MoonstoneEquip, SC_MoonstoneEquip>(Equip);

        // After the completed quests, as the client then looks for slots to fill.
        When<CharacterSelected>(selected => SendSlots(selected.Player, slot => slot.itemSerial != 0), order: 1);
        // Unlike at character selection, empty slots are sent too, with serial 0.
        When<Reconnected>(reconnected => SendSlots(reconnected.Player, _ => true), order: 1);
        When<ItemsExpiring>(TakeOut);
        Fills<Loadout>(AddMoonstones);
        Fills<PublicCharacter>(Describe);
    }

    /// <summary>The client's own sum of the stats needs the slots, so the stats follow them.</summary>
    private void SendSlots(Player player, Func<MoonstoneSlot, bool> isSent)
    {
        var worn = player.Character.State<WornMoonstones>().Serials;
        // A slot without an entry in the map gets serial 0, which is what the filter at character
        // selection tests for.
        var slots = Slots.AllSlotDataList.Select(row => new MoonstoneSlot { page = row.Page, slotIndex = row.SlotIndex, itemSerial = worn.GetValueOrDefault(row.UniqueIndex) });
        player.Send(new SC_MoonstoneSlotList { result = SUCCESSED, slots = [.. slots.Where(isSent)] });
        if (worn.Count > 0)
            World.Get<Stats>().Send(player);
    }

    /// <summary>The moonstone that is in the slot goes back into the bag.</summary>
    private E_RESULT Equip(Player player, CS_MoonstoneEquip request)
    {
        var (character, worn, target) = (player.Character, player.Character.State<WornMoonstones>(), request.equipSlot);
        if (IsLocked(character))
            return FAILED_CANNOT_ENTER_CONTENTS;
        if (Slots.FindByPageAndSlotIndex(target.page, target.slotIndex) is not { } slot)
            return FAILED_WRONG_INPUT1;
        // Serial 0 asks only for the slot to be emptied, so there is no item to check.
        if (target.itemSerial != 0 && CheckFit(character, slot, target.itemSerial) is not SUCCESSED and var refusal)
            return refusal;

        // The old entry must go first, as Add throws on a key that is present. For an empty slot
        // old becomes 0, and the reply then names no removed item.
        worn.Serials.Remove(slot.UniqueIndex, out var old);
        if (target.itemSerial != 0)
            worn.Serials.Add(slot.UniqueIndex, target.itemSerial);
        // Follows both changes to the map, so that a Loadout filled from here on counts the new
        // moonstone and not the old.
        World.Get<Equipment>().Refresh(player);
        return Reply(player, new SC_MoonstoneEquip { result = SUCCESSED, equipSlot = target, unequipItemNo = old });
    }

    /// <summary>
    /// The item comes first because the last test needs its row. Holds looks at all slots, the
    /// target included, and runs before Equip empties it, so a worn moonstone is refused even for
    /// its own slot.
    /// </summary>
    private E_RESULT CheckFit(Character character, MoonstoneSlotData slot, int serial) =>
        Inventory.RowOf(character, serial) is not { } row ? FAILED_NOT_EXIST_ITEM
        : !World.Get<Quests>().HasPassed(character, slot.LimitQuestIndexOf(character.Realm)) ? FAILED_CANNOT_ENTER_CONTENTS
        : row.Type == E_ITEM_TYPE.MOONSTONE && Development.Fits(row.Index, slot.LimitLinkMapIndex) && !character.State<WornMoonstones>().Holds(serial) ? SUCCESSED
        : FAILED_WRONG_ITEM_TYPE;

    private void TakeOut(ItemsExpiring expiring)
    {
        var worn = expiring.Character.State<WornMoonstones>().Serials;
        // The slots are fixed in an array before any is removed, since a lazy query would run over
        // the shrinking map.
        int[] emptied = [.. worn.Where(slot => expiring.Serials.Contains(slot.Value)).Select(slot => slot.Key)];
        foreach (var slot in emptied)
            worn.Remove(slot);
        // The slots are emptied even for a character without a player; only the messages below
        // need one.
        if (emptied.Length == 0 || World.PlayerOf(expiring.Character) is not { } player)
            return;

        SendSlots(player, _ => true);
        World.Get<Equipment>().Refresh(player);
    }

    private void AddMoonstones(Character character, ref Loadout loadout)
    {
        foreach (var serial in character.State<WornMoonstones>().Serials.Values)
        {
            // A serial for which no row is found adds nothing.
            if (Inventory.RowOf(character, serial) is { } row)
                AddStats(loadout.Status, character.State<Bag>()[serial], row);
        }
    }

    /// <summary>
    /// The steps follow from the moonstone's experience; without a completion row they are 0.
    /// Missing bonus options are replaced by an array of zeros, one for each option.
    /// </summary>
    private void AddStats(StatusCollection status, InvenItem moonstone, ItemRawData row) => Options.AddStats(
        status, row.grade, Development.CompletionOf(new GrowthItem(moonstone, row))?.StepsOf(moonstone.i64Exp) ?? 0,
        moonstone.pOptionIndex, moonstone.bonusOptions ?? new byte[ItemDataBlock.Handle.OptionCount]);

    private void Describe(Character character, ref PublicCharacter record)
    {
        var worn = character.State<WornMoonstones>().Serials;
        // Only filled slots are listed, in the order of the slot table. The where clause
        // guarantees that the look-up in the map finds an entry.
        record.moonstoneSlots =
        [
            .. from row in Slots.AllSlotDataList
               where worn.ContainsKey(row.UniqueIndex)
               select new MoonstoneSlotPublicInfo { page = row.Page, slotIndex = row.SlotIndex, invenItem = character.State<Bag>()[worn[row.UniqueIndex]] },
        ];
    }
}
