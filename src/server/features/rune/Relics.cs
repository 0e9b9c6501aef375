/*
 * Keeps the runes in a character's relic slots and turns them into stats. Equip and Swap first ask
 * CheckFit, then destroy the old rune or pay for its release, and end in PutIn, which writes the
 * slot, refreshes the stats and replies. The slots are held in WornRunes as one flat array of
 * serials, while the runes themselves stay in the bag. AddRunes reads both when a Loadout is
 * filled, so a slot has to be written before Equipment is told to refresh.
 */
using static E_RESULT;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

namespace Server;

/// <summary>The runes in a character's relics. They count for every preset.</summary>
internal sealed class WornRunes
{
    /// <summary>The serials, page by page; 0 is an empty slot.</summary>
    public int[] Serials { get; set; } = new int[(int)RelicPage.length * (int)Slot.Max];

    /// <summary>
    /// Without the test for 0, a request with serial 0 would match any empty slot.
    /// </summary>
    public bool Holds(int serial) => serial != 0 && Serials.Contains(serial);

    /// <summary>0 takes the old one out.</summary>
    public void Replace(int old, int next) => Serials.AsSpan().Replace(old, next);
}

/// <summary>Puts runes into relics and takes them out, and adds up what they give.</summary>
internal sealed class Relics : GrowthFeature
{
    private RuneDataTable? table;

    /// <summary>
    /// Built from the five tables on first use and then kept, so later calls cost nothing.
    /// </summary>
    public RuneDataTable Table => table ??= RuneDataTable.Of(
        Tables.Rows<RuneSet>(), Tables.Rows<RuneRelic>(), Tables.Rows<RuneOption>(), Tables.Rows<RuneReinforce>(), Tables.Rows<RuneReleaseCost>());

    public bool IsLocked(Character character) => World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.RUNE);

    /// <summary>Tells the player of his new stats, if the rune counts towards them.</summary>
    public void RuneChanged(Player player, int serial)
    {
        if (player.Character.State<WornRunes>().Holds(serial))
            World.Get<Equipment>().Refresh(player);
    }

    protected override void Register()
    {
        On<CS_RuneEquip, SC_RuneEquip>(Equip);
        On<CS_RuneEquipChange, SC_RuneEquip>(Swap);
        On<CS_RuneUnequip, SC_RuneUnequip>(Unequip);

        // After the bag, as the client looks the runes up there, and before the stats.
        WhenInGame(SendAll, order: -1);
        When<ItemsExpiring>(TakeOut);

        // The goal for a relic opens with the reward for the one before, when it may be full already.
        When<CharacterSelected>(selected => CountFilled(selected.Player.Character), order: 1);
        When<Acted>(acted =>
        {
            if (acted.Action == CONTENTS_ACTION.CLEAR_ACHIEVE)
                CountFilled(acted.Character);
        });
        Fills<Loadout>(AddRunes);
    }

    private static void SendAll(Player player)
    {
        // The position in the flat array is turned back into relic and slot, and empty slots are
        // left out.
        RuneSlot[] slots =
        [
            .. from slot in player.Character.State<WornRunes>().Serials.Index()
               where slot.Item != 0
               select new RuneSlot { relic = (short)Equipment_Rune.ToRelicPage(slot.Index), posInRelic = (short)Equipment_Rune.ToSlot(slot.Index), itemSerial = slot.Item },
        ];
        player.Send(new SC_RuneRelicList { result = SUCCESSED, charNo = player.Character.Number, numOfSlots = slots.Length, slots = slots });
    }

    /// <summary>The rune that is in the slot is destroyed.</summary>
    private E_RESULT Equip(Player player, CS_RuneEquip request)
    {
        // The index is worked out from unchecked input, so it must not be used before CheckFit has
        // agreed.
        var (character, slot) = (player.Character, Equipment_Rune.ToArrayIndex((RelicPage)request.relic, (Slot)request.posInRelic));
        var refusal = CheckFit(character, request.charNo, request.itemSerial, request.relic, request.posInRelic);
        if (refusal != SUCCESSED)
            return refusal;

        var (worn, bag) = (character.State<WornRunes>(), BagOf(player));
        var old = worn.Serials[slot];
        // The lock is tested before the rune is destroyed. For an empty slot this asks the bag for
        // serial 0, which its indexer has to accept.
        if (bag[old].isLock)
            return FAILED_ITEM_IS_LOCK;
        // From here until PutIn the slot names a rune that is gone, so nothing that reads the
        // slots may come between.
        if (old != 0)
            bag.Take(old, 1);
        return PutIn(player, slot, request.itemSerial, old, isDestroyed: old != 0);
    }

    /// <summary>The rune that is in the slot is paid for, and stays in the bag.</summary>
    private E_RESULT Swap(Player player, CS_RuneEquipChange request)
    {
        var (character, target) = (player.Character, request.equipSlot);
        var refusal = CheckFit(character, request.charNo, target.itemSerial, target.relic, target.posInRelic);
        if (refusal != SUCCESSED)
            return refusal;

        var slot = Equipment_Rune.ToArrayIndex((RelicPage)target.relic, (Slot)target.posInRelic);
        var old = character.State<WornRunes>().Serials[slot];
        // The client must name the rune that really sits in the slot, so nobody pays for the
        // release of another one. An empty slot is refused too, as it has nothing to release.
        if (old == 0 || old != request.unequipSlot.itemSerial)
            return FAILED_WRONG_INPUT1;
        // The payment is the last step that can refuse, so the slot changes only once it has gone
        // through.
        return TryRelease(player, old, request.unequipSlotReqUseUserCash, out refusal) ? PutIn(player, slot, target.itemSerial, old, isDestroyed: false) : refusal;
    }

    private E_RESULT Unequip(Player player, CS_RuneUnequip request)
    {
        var (worn, serial) = (player.Character.State<WornRunes>(), request.from.itemSerial);
        // Holds is false for serial 0, so an empty slot cannot be taken out and paid for.
        if (request.charNo != player.Character.Number || !worn.Holds(serial))
            return FAILED_NOT_EXIST_ITEM;
        if (!TryRelease(player, serial, request.reqUseUserCash, out var refusal))
            return refusal;

        worn.Replace(serial, 0);
        World.Get<Equipment>().Refresh(player);
        return Reply(player, new SC_RuneUnequip { result = SUCCESSED, charNo = player.Character.Number, from = request.from });
    }

    /// <summary>
    /// Changes nothing, so callers can refuse freely. The order decides which error the player sees
    /// when several apply, and the row has to be found before its level limit is read.
    /// </summary>
    private E_RESULT CheckFit(Character character, long charNo, int serial, int relicIndex, int position)
    {
        if (IsLocked(character))
            return FAILED_CANNOT_ENTER_CONTENTS;
        if (charNo != character.Number || Table.GetRelic(relicIndex) is not { } relic)
            return FAILED_WRONG_INPUT1;
        if (Inventory.RowOf(character, serial) is not { } row)
            return FAILED_NOT_EXIST_ITEM;
        if (character.Level < relic.LimitLevel || character.Level < row.limitLv)
            return FAILED_CHARACTER_LEVEL_LIMIT;

        // The position must be among the slots that the relic opens for this kind of rune at this
        // level. This is also the only test of the position before it is used as an index.
        var fits = row.Type == E_ITEM_TYPE.RUNE && row.grade <= relic.MaxRuneGrade && relic.GetEquipableSlots(row.SubType, character.Level).Contains((Slot)position);
        // A rune that is worn anywhere is refused, so a serial fills one slot at most and its
        // stats are not added twice.
        return fits && !character.State<WornRunes>().Holds(serial) ? SUCCESSED : FAILED_WRONG_ITEM_TYPE;
    }

    private bool TryRelease(Player player, int serial, int agreedCash, out E_RESULT refusal)
    {
        // The rune must exist and its grade must have a release cost; callers make sure of the
        // rune first. For a price of 300 in CASH with 100 on the character, an agreed 150 is
        // refused, because 200 would have to come from the account.
        var cost = Table.GetReleaseCost(Inventory.RowOf(player.Character, serial)!.grade)!;
        return World.TryPay(player.Character, out refusal, new AgreedPrice(new Money(cost.CostType, cost.ReleaseCost), agreedCash));
    }

    private E_RESULT PutIn(Player player, int slot, int serial, int old, bool isDestroyed)
    {
        var (character, worn, page) = (player.Character, player.Character.State<WornRunes>().Serials, Equipment_Rune.ToRelicPage(slot));
        // The slot is written before the refresh, because AddRunes reads the runes from this
        // array.
        worn[slot] = serial;
        World.Get<Equipment>().Refresh(player);
        // The goal is raised whenever the relic is full afterwards, also when a rune was merely
        // exchanged in a full one.
        if (IsFull(worn, page))
            World.Raise(new Acted(character, GoalFor(page)));
        // The old serial is sent in both cases; isRuneDeleted tells a destroyed rune from one that
        // stays in the bag.
        return Reply(player, new SC_RuneEquip
        {
            result = SUCCESSED,
            charNo = character.Number,
            itemSerial = serial,
            deletedItemSerial = old,
            isRuneDeleted = isDestroyed,
            to = new RuneSlot { relic = (short)page, posInRelic = (short)Equipment_Rune.ToSlot(slot), itemSerial = serial },
        });
    }

    /// <summary>
    /// Keeps no record of what it has reported: each call raises the goals of all relics that are
    /// full at that moment.
    /// </summary>
    private void CountFilled(Character character)
    {
        var worn = character.State<WornRunes>().Serials;
        for (var page = RelicPage.Page_1; page < RelicPage.length; page++)
        {
            if (!IsFull(worn, page))
                continue;
            foreach (var goal in Tables.Rows<AchieveRawData>().Where(goal => goal.GoalAction == GoalFor(page)))
                World.Get<Achievements>().Raise(character, goal.Index, 1);
        }
    }

    /// <summary>
    /// Relies on the slots of a relic lying side by side in the array, beginning with Slot_1.
    /// </summary>
    private static bool IsFull(int[] worn, RelicPage page) => !worn.AsSpan(Equipment_Rune.ToArrayIndex(page, Slot.Slot_1), (int)Slot.Max).Contains(0);

    /// <summary>
    /// The goals must stand in the enum in the order of the relics, without gaps: the second relic
    /// gets the value after RUNE_RELIC_COMPLETE_1.
    /// </summary>
    private static CONTENTS_ACTION GoalFor(RelicPage page) => CONTENTS_ACTION.RUNE_RELIC_COMPLETE_1 + (page - RelicPage.Page_1);

    private void TakeOut(ItemsExpiring expiring)
    {
        var worn = expiring.Character.State<WornRunes>();
        // Picks the expiring serials that are worn before any slot is emptied. The slots are
        // cleared for an offline character as well; only the messages need a player.
        int[] gone = System.Array.FindAll(expiring.Serials, worn.Holds);
        foreach (var serial in gone)
            worn.Replace(serial, 0);
        if (gone.Length == 0 || World.PlayerOf(expiring.Character) is not { } player)
            return;

        SendAll(player);
        World.Get<Equipment>().Refresh(player);
    }

    private void AddRunes(Character character, ref Loadout loadout)
    {
        var bag = character.State<Bag>();
        // Each chunk is one relic, and its sets are added up on their own. Two runes of set 7 in
        // one relic and a third in another are passed on as 7, 7 and as 7, never as three
        // together.
        foreach (var page in character.State<WornRunes>().Serials.Chunk((int)Slot.Max))
        {
            List<int> sets = [];
            foreach (var serial in page)
            {
                // An empty slot or a serial without a row adds nothing, and does not count towards
                // a set.
                if (Inventory.RowOf(character, serial) is not { } row)
                    continue;

                Table.AddStats(loadout.Status, row.grade, bag[serial].nLv, bag[serial].pOptionIndex, bag[serial].bonusOptions ?? new byte[ItemDataBlock.Handle.OptionCount]);
                sets.Add(row.refSetItemIndex);
            }
            Table.AddSets(loadout.Status, sets);
        }
    }
}
