/*
 * Changes what a preset holds, by request, after a change to the items themselves, or when items
 * expire. The handler of a request lets Accept or its own checks refuse it, stores the new part in
 * the preset and calls Announce. That works out the stats once, sends them, and runs the tellers
 * that answer the owner and show the others. The preset must be changed before Announce, which
 * reads the stats from it. Only a change to the active preset reloads the actor and is shown to
 * others.
 */
using BNLib;

namespace Server;

// Putting things on and taking them off. The new stats go ahead of the reply, because only they carry the totals.
internal sealed partial class Equipment
{
    /// <summary>Sends the new stats of each preset that holds one of the items, be it in a socket or on a pet, and shows the others how the character looks now.</summary>
    public void ItemsChanged(Player player, params int[] serials)
    {
        var character = player.Character;
        // Adds the item whose socket holds a serial and the pet that wears it, since a preset
        // lists only those. Zeros must go: they mean "nowhere" here but "empty slot" in a preset,
        // and would match each preset with a free slot.
        int[] changed = [.. serials.Concat(serials.Select(character.State<Bag>().HolderOf)).Concat(serials.Select(character.State<PetCare>().WearerOf)).Where(serial => serial != 0)];
        foreach (var (index, preset) in character.State<Outfit>().All().Index())
        {
            // These tellers take the place of TellGear because no request is being answered;
            // ShowGear reaches only the others, and the owner gets his stats from Announce.
            if (preset.Slots().Any(slots => slots.ContainsAny(changed)))
                Announce(player, (byte)index, preset.Pets.snArr.ContainsAny(changed) ? ShowPets : ShowGear);
        }
        ReportWorn(character);
    }

    private void ChangeGear(Player player, CS_CharacterEquipSet request)
    {
        if (Accept<SC_CharacterEquipSet>(player, request.charNo, request.equipSetIdx, request.equipPreset.snArr, GearSlots) is not { } preset)
            return;
        // The whole record is taken, so the choice to show head and wings comes along with the
        // serials.
        preset.Gear = request.equipPreset;
        Announce(player, request.equipSetIdx, TellGear);
        ReportWorn(player.Character);
    }

    private void ChangeCostumes(Player player, CS_CharacterCostumeSet request)
    {
        // A costume fits one slot only, while gear may fit several.
        if (Accept<SC_CharacterCostumeSet>(player, request.charNo, request.costumeSetIdx, request.costumePreset.snArr,
            row => [(int)ItemDataTable.SubTypeToCostumeSlotIndex(row.SubType)]) is not { } preset)
            return;
        preset.Costumes = request.costumePreset;
        Announce(player, request.costumeSetIdx, TellCostumes);
    }

    private void ChangeSoulItems(Player player, CS_CharacterSoulItemEquipSet request)
    {
        // Asked before the items are looked at, so a character without access hears of that and
        // not of a wrong item.
        if (!World.Get<SoulItems>().MayHandle(player.Character, E_CONTENT_TYPE.SOUL_ITEM_INVENTORY))
        {
            player.Refuse<SC_CharacterSoulItemEquipSet>(E_RESULT.FAILED_CANNOT_ENTER_CONTENTS);
            return;
        }
        if (Accept<SC_CharacterSoulItemEquipSet>(player, request.charNo, request.equipSetIdx, request.soulItemPreset.snArr,
            row => [(int)ItemDataTable.SubTypeToSoulItemSlotIndex(row.SubType)]) is not { } preset)
            return;
        preset.SoulItems = request.soulItemPreset;
        Announce(player, request.equipSetIdx, TellSoulItems);
    }

    private void ChangeItemSet(Player player, CS_CharacterSetUsedItemSet request)
    {
        var (character, index, set) = (player.Character, (byte)request.presetType, request.usedItemSetIndex);
        // Set 0 means no set and needs no row. How many pieces the character has is not asked
        // here; AddGear counts them when it makes the stats.
        if (request.charNo != character.Number || character.State<Outfit>()[index] is not { } preset || set != 0 && Tables.Find<ItemSetData>(set) is null)
        {
            player.Refuse<SC_CharacterSetUsedItemSet>(E_RESULT.FAILED_WRONG_INPUT1);
            return;
        }

        preset.ItemSet = set;
        // The reply is built as a teller because it needs the stats that Announce works out. The
        // others get no notice of it.
        Announce(player, index, (_, _, _, status) => player.Send(new SC_CharacterSetUsedItemSet
        {
            eResult = E_RESULT.SUCCESSED,
            charNo = character.Number,
            presetType = request.presetType,
            currentItemSetIndex = set,
            statusData = status,
        }));
    }

    /// <summary>The preset that may take these items; else null, and the request has been refused.</summary>
    private Preset? Accept<TReply>(Player player, long charNo, int index, int[] serials, Func<ItemRawData, IEnumerable<int>> slotsOf) where TReply : Packet, new()
    {
        var character = player.Character;
        var preset = charNo == character.Number ? character.State<Outfit>()[index] : null;
        // Select hands Check the position as the slot. The first failure is the answer, and with
        // none, or no serials at all, the default is success.
        var result = preset is null
            ? E_RESULT.FAILED_NOT_USABLE_PRESET
            : serials.Select(Check).FirstOrDefault(check => check != E_RESULT.SUCCESSED, E_RESULT.SUCCESSED);
        if (result == E_RESULT.SUCCESSED)
            return preset;
        player.Refuse<TReply>(result);
        return null;

        // The order of the arms matters. An empty slot passes first. IndexOf finds the first place
        // of a serial, so one that stands in slots 2 and 5 fails at slot 5, and no item is worn
        // twice in one part. An item that sits in another's socket is refused too. The level comes
        // last, after what is already worn in this preset has passed.
        E_RESULT Check(int serial, int slot) => World.Get<Inventory>().RowOf(character, serial) switch
        {
            _ when serial == 0 => E_RESULT.SUCCESSED,
            null => E_RESULT.FAILED_NOT_EXIST_ITEM,
            var row when serials.IndexOf(serial) != slot || !slotsOf(row).Contains(slot) || !IsOfClass(character, row) => E_RESULT.FAILED_WRONG_ITEM_TYPE,
            _ when character.State<Bag>().HolderOf(serial) != 0 => E_RESULT.FAILED_WRONG_ITEM_TYPE,

            // What has outgrown its wearer by an upgrade stays on.
            _ when preset!.Slots().Any(worn => worn.Contains(serial)) => E_RESULT.SUCCESSED,
            var row => row.limitLv > character.Level ? E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT : E_RESULT.SUCCESSED,
        };
    }

    private void TakeOff(ItemsExpiring expiring)
    {
        // The player is null when the character has none at the moment. The items are still taken
        // off, but nobody is told.
        var (outfit, player) = (expiring.Character.State<Outfit>(), World.PlayerOf(expiring.Character));
        foreach (var (index, preset) in outfit.All().Index())
        {
            // Slots has to hand out the preset's own arrays, because the zeros are written
            // straight into them.
            var slots = System.Array.FindAll(preset.Slots(), serials => serials.ContainsAny(expiring.Serials));
            foreach (var serials in slots)
                System.Array.ForEach(expiring.Serials, serial => serials.AsSpan().Replace(serial, 0));
            // All four parts are sent, whichever of them lost an item; a preset that held none of
            // the items stays silent.
            if (slots.Length > 0 && player is not null)
                Announce(player, (byte)index, TellGear, TellCostumes, TellPets, TellSoulItems);
        }
    }

    /// <summary>
    /// The index must be that of an existing preset. The actor is reloaded last, and only for the
    /// active preset, as the others do not affect how he fights.
    /// </summary>
    private void Announce(Player player, byte index, params Teller[] tellers)
    {
        var (character, status) = (player.Character, StatsIn(player.Character, index));
        player.Send(new SC_CharacterStatus { charNo = character.Number, presetIdx = index, statusData = status });
        foreach (var tell in tellers)
            tell(player, index, character.State<Outfit>()[index]!, status);
        if (index == character.State<Outfit>().Active)
            ReloadWorn(player);
    }

    /// <summary>
    /// Also sent without a request, when items expire or a player reconnects, so that the client
    /// takes over the gear as the server has it.
    /// </summary>
    private static void TellGear(Player player, byte index, Preset preset, StatusList status)
    {
        var (charNo, gear) = (player.Character.Number, preset.Gear);
        player.Send(new SC_CharacterEquipSet { eResult = E_RESULT.SUCCESSED, charNo = charNo, equipSetIdx = index, equipPreset = gear, statusData = status });
        ShowGear(player, index, preset, status);
    }

    private static void ShowGear(Player player, byte index, Preset preset, StatusList status) => TellOthers(player, index, new SC_CharacterEquipSetHost
    {
        charNo = player.Character.Number,
        equipSetIdx = index,
        isVisibleHead = preset.Gear.isVisibleHead,
        isVisibleWing = preset.Gear.isVisibleWing,
        invenItemArr = Items(player.Character, preset.Gear.snArr),
    });

    private static void TellCostumes(Player player, byte index, Preset preset, StatusList status)
    {
        var (charNo, costumes) = (player.Character.Number, preset.Costumes);
        player.Send(new SC_CharacterCostumeSet { eResult = E_RESULT.SUCCESSED, charNo = charNo, costumeSetIdx = index, costumePreset = costumes, statusData = status });
        TellOthers(player, index, new SC_CharacterCostumeSetHost { charNo = charNo, costumeSetIdx = index, visible = costumes.visible, invenItemArr = Items(player.Character, costumes.snArr) });
    }

    private static void TellSoulItems(Player player, byte index, Preset preset, StatusList status)
    {
        var (charNo, soulItems) = (player.Character.Number, preset.SoulItems);
        player.Send(new SC_CharacterSoulItemEquipSet { result = E_RESULT.SUCCESSED, charNo = charNo, equipSetIdx = index, soulItemPreset = soulItems, statusData = status });
        ShowSoulItems(player, index, preset, status);
    }

    /// <summary>They see the active preset only.</summary>
    private static void TellOthers(Player player, int index, Packet notice)
    {
        // The owner is left out, having had his own message. A player without an actor is in no
        // host, and the notice is dropped.
        if (index == player.Character.State<Outfit>().Active)
            player.Actor?.Host.Broadcast(notice, except: player.Actor);
    }

    /// <summary>Sends one part of a preset to its owner and to those who see him.</summary>
    private delegate void Teller(Player player, byte index, Preset preset, StatusList status);
}
