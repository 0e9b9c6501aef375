// Putting things on and taking them off. Nothing changes before the server's reply. A switch of presets feeds each of its parts
// through the same handlers, with isPresetChange, before the new preset becomes the current one.
public static partial class PacketFlow_Item
{
    /// <summary>
    /// Cast to the byte that the set index fields of the requests hold.
    /// </summary>
    private static byte CurrentPreset => (byte)PresetHandler.CurrentPresetIndex;

    /// <summary>
    /// A request carries the whole equipment preset, so SerialsWith first turns the single change
    /// into a full array of serials. When it returns null, nothing is sent.
    /// </summary>
    public static void CS_CharacterEquipSet(CharacterObjectData? character, E_CHARACTER_EQUIP_SLOT slot, InvenItemClient? item, bool equip)
    {
        if (SerialsWith(character?.Equipments.Items, (int)slot, item, equip) is { } serials)
            CS_CharacterEquipSet(character, serials);
    }

    /// <param name="itemSerials">By slot; null sends what is worn, with its visibility switches.</param>
    public static void CS_CharacterEquipSet(CharacterObjectData? character, int[]? itemSerials)
    {
        if (character is null)
            return;
        // No equipment request leaves while the player flies. This also stops requests that only
        // flip a visibility switch, as they come through here with null serials.
        if (MovingController.IsPlayerCharacterFlying())
        {
            UtilCode.ShowBriefNotice(TextEnum.WING_FLY_MESSAGE_05);
            return;
        }

        // Starting from what is worn keeps the visibility switches in the request when only the
        // serials are replaced.
        var preset = character.Equipments.Items.CreateEquipPreset();
        preset.snArr = itemSerials ?? preset.snArr;
        PacketFlow.LockAndSend(new CS_CharacterEquipSet { charNo = character.CharacterNumber, equipSetIdx = CurrentPreset, equipPreset = preset });
    }

    public static void CS_CharacterCostumeSet(CharacterObjectData? character, InvenItemClient? item, bool equip)
    {
        // The slot is derived from the item's subtype, so the item is needed even to take a
        // costume off.
        if (item is not null && SerialsWith(character?.Equipments.Costumes, (int)ItemDataTable.SubTypeToCostumeSlotIndex(item.itemData.SubType), item, equip) is { } serials)
            CS_CharacterCostumeSet(character, serials);
    }

    /// <inheritdoc cref="CS_CharacterEquipSet(CharacterObjectData?, int[])"/>
    public static void CS_CharacterCostumeSet(CharacterObjectData? character, int[]? itemSerials)
    {
        if (character is null)
            return;

        // The switches are copied during this call, so a caller may flip one before it and flip it
        // back afterwards without altering the request.
        var preset = character.Equipments.Costumes.CreateCostumePreset();
        preset.snArr = itemSerials ?? preset.snArr;
        PacketFlow.LockAndSend(new CS_CharacterCostumeSet { charNo = character.CharacterNumber, costumeSetIdx = CurrentPreset, costumePreset = preset });
    }

    public static void CS_CharacterSoulItemEquipSet(CharacterObjectData? character, InvenItemClient? item, bool equip)
    {
        // A null character makes SerialsWith return null, so the character is known to exist in
        // the next line. The preset is built from the serials alone, as soul items have no
        // visibility switches here.
        if (item is not null && SerialsWith(character?.Equipments.SoulItem, (int)ItemDataTable.SubTypeToSoulItemSlotIndex(item.itemData.SubType), item, equip) is { } serials)
            PacketFlow.LockAndSend(new CS_CharacterSoulItemEquipSet { charNo = character!.CharacterNumber, equipSetIdx = CurrentPreset, soulItemPreset = new() { snArr = serials } });
    }

    public static void SC_CharacterEquipSet(SC_CharacterEquipSet reply, bool isPresetChange = false)
    {
        // Unlocked before the result is looked at, so that a refusal releases the request just as
        // a success does.
        PacketLock<CS_CharacterEquipSet>.Unlock();
        if (Succeeded(reply, reply.eResult))
        {
            // Cached before the check below, so a reply for a preset that is not worn is still
            // remembered, although the character is not dressed with it.
            PresetHandler.CacheEquipPreset((E_CHARACTER_PRESET_TYPE)reply.equipSetIdx, reply.equipPreset);
            if (!Applies(reply.equipSetIdx, isPresetChange))
                return;
            // Dressing comes before the event, so whoever waits for the event finds the new
            // equipment in place.
            Wear(reply.charNo, () => CharacterManager.instance.OnSC_CharacterEquipSet(reply), OnPlayerEquipChanged, isPresetChange);
            PacketFlow.RaiseOnce(ref On_SC_CharacterEquipSet, reply.eResult);
        }
        else
        {
            EquipDirectlyManager.instance.OnEquipRefused();
        }
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    public static void SC_CharacterCostumeSet(SC_CharacterCostumeSet reply, bool isPresetChange = false)
    {
        PacketLock<CS_CharacterCostumeSet>.Unlock();
        if (Succeeded(reply, reply.eResult))
        {
            PresetHandler.CacheCostumePreset((E_CHARACTER_PRESET_TYPE)reply.costumeSetIdx, reply.costumePreset);
            if (!Applies(reply.costumeSetIdx, isPresetChange))
                return;
            Wear(reply.charNo, () => CharacterManager.instance.OnSC_CharacterCostumeSet(reply), OnPlayerCostumeChanged, isPresetChange);
            PacketFlow.RaiseOnce(ref On_SC_CharacterCostumeSet, reply.eResult);
        }
        // Reached after a refusal too, since only a success for a preset that does not apply
        // leaves early.
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    public static void SC_CharacterSoulItemEquipSet(SC_CharacterSoulItemEquipSet reply, bool isPresetChange = false)
    {
        PacketLock<CS_CharacterSoulItemEquipSet>.Unlock();
        if (!Succeeded(reply, reply.result))
            return;

        PresetHandler.CacheSoulEquipPreset((E_CHARACTER_PRESET_TYPE)reply.equipSetIdx, reply.soulItemPreset);
        // Outside a switch of presets only the current preset is worn; during a switch the index
        // is not compared.
        if (!isPresetChange && reply.equipSetIdx != PresetHandler.CurrentPresetIndex)
            return;
        Wear(reply.charNo, () => CharacterManager.instance.OnSC_CharacterSoulItemEquipSet(reply), OnPlayerSoulEquipChanged, isPresetChange);
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }

    public static void SC_CharacterEquipSetHost(SC_CharacterEquipSetHost relay, bool isPresetChange = false)
    {
        // A relay carries no result and belongs to no request, so there is no lock to release and
        // nothing to cache.
        CharacterManager.instance.OnSC_CharacterEquipSetHost(relay);
        RefreshSkills(relay.charNo, isPresetChange);
    }

    public static void SC_CharacterCostumeSetHost(SC_CharacterCostumeSetHost relay, bool isPresetChange = false)
    {
        CharacterManager.instance.OnSC_CharacterCostumeSetHost(relay);
        RefreshSkills(relay.charNo, isPresetChange);
    }

    public static void SC_CharacterSoulItemEquipSetHost(SC_CharacterSoulItemEquipSetHost relay, bool isPresetChange = false)
    {
        CharacterManager.instance.OnSC_CharacterSoulItemEquipSetHost(relay);
        RefreshSkills(relay.charNo, isPresetChange);
    }

    /// <summary>What would be worn after one change; null for a change that cannot be asked for.</summary>
    private static int[]? SerialsWith(Equipment_Base? worn, int slot, InvenItemClient? item, bool equip)
    {
        // Putting on needs an item with a valid serial. Taking off needs only an item, because its
        // serial is not used.
        if (worn is null || item is null || equip && !item.IsValidSerial())
            return null;
        // The slot may come from a lookup by subtype, so it is checked before it is used as an
        // index. With eight slots, both -1 and 8 are turned down.
        if (slot < 0 || slot >= worn.equiped_serials.Length)
        {
            Debug.LogWarning($"CS_CharacterEquipSet() Invalid slot index: {slot}");
            return null;
        }

        // Works on a copy, because what is worn must stay as it is until the reply. With 11, 12,
        // 13 worn, putting 20 in slot 1 gives 11, 20, 13; taking it off puts Invalid_Serial there
        // instead.
        int[] serials = [.. worn.equiped_serials];
        serials[slot] = equip ? item.serial : InvenItemClient.Invalid_Serial;
        return serials;
    }

    /// <summary>
    /// With preset 2 current, an ordinary reply applies for 2 and not for 1. During a switch it is
    /// the reverse: the part for 1 applies, because the new preset is not yet the current one.
    /// </summary>
    private static bool Applies(int presetIndex, bool isPresetChange) => isPresetChange != (presetIndex == PresetHandler.CurrentPresetIndex);

    private static void Wear(long characterNumber, Action dress, XAction onPlayerChanged, bool isPresetChange)
    {
        // The order matters: dress changes the model, and only then are the store's listeners told
        // and the skills refreshed, so that they work from the new state.
        Store.SortForced = true;
        dress();
        NotifyStore();
        UI_ItemInfoPopupBoth.HideAll();
        RefreshSkills(characterNumber, isPresetChange);
        // The event is about the selected character; a change to another one updates the model
        // without it.
        if (characterNumber == CharacterManager.instance.SelectedCharacterNumber.Value)
            onPlayerChanged.DoEach();
    }

    /// <summary>A weapon brings its own attacks. A switch of presets does this once, at its end.</summary>
    private static void RefreshSkills(long characterNumber, bool isPresetChange)
    {
        if (!isPresetChange)
            CharacterManager.instance.UpdateControllerData(characterNumber, forceUpdateCooltime: false);
    }
}
