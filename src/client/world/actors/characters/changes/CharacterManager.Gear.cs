/*
 * Applies gear, costume, pet and soul item changes to a character's data and then to its model.
 * Replies run through Wear, which turns serials into items from the player's inventory, and
 * ShowWorn, which notifies listeners, updates the model and recalculates the status. Relays equip
 * the records they carry and mostly go on to Redress, which picks between exchanging parts at
 * once, loading the model anew and waiting for a load in progress. In both paths the data must be
 * changed before the model, because the model is dressed from it.
 */
using Engine;

// The server's word on what a character wears: replies name serials in the player's own bags, relays bring whole items.
public sealed partial class CharacterManager
{
    public void OnSC_CharacterEquipSet(SC_CharacterEquipSet reply)
    {
        if (GetCharacterObjectDataByCharacterNumber(reply.charNo) is not { } data)
            return;

        var items = data.Equipments.Items;
        // Wear both equips the new serials and returns which expiring items were worn before, so
        // it has to run exactly once per reply, ahead of ShowWorn.
        var expiring = Wear(data, items, reply.equipPreset.snArr, reply.statusData);
        (items.IsHeadVisible, items.IsWingVisible) = (reply.equipPreset.isVisibleHead, reply.equipPreset.isVisibleWing);
        // By now the data holds the new gear. Only the screen refresh, the notices and the model
        // update are left out while the book is open.
        if (IsPictorialBookLoaded)
            return;

        if (UIManager.instance.Get<UI_CharacterInfo>() is var screen && screen.Exists())
            screen.Equipment.RefreshWeaponEquipEffect();
        ShowWorn(data, items, expiring, character => UpdateCharacterParts(character, isPreview: false));
    }

    public void OnSC_CharacterCostumeSet(SC_CharacterCostumeSet reply)
    {
        if (GetCharacterObjectDataByCharacterNumber(reply.charNo) is not { } data)
            return;

        var costumes = data.Equipments.Costumes;
        var expiring = Wear(data, costumes, reply.costumePreset.snArr, reply.statusData);
        // Visibility is stored before ShowWorn, whose model update would otherwise dress the
        // character by the old settings.
        costumes.SetVisibles(reply.costumePreset.visible);
        if (!IsPictorialBookLoaded)
            ShowWorn(data, costumes, expiring, character => UpdateCharacterParts(character, isPreview: false));
    }

    public void OnSC_CharacterPetWalkIngSet(SC_CharacterPetWalkIngSet reply)
    {
        if (GetCharacterObjectDataByCharacterNumber(reply.charNo) is not { } data)
            return;

        var pets = data.Equipments.Pets;
        var expiring = Wear(data, pets, reply.petPreset.snArr, reply.statusData);
        pets.SetVisibles(reply.petPreset.visible);
        if (IsPictorialBookLoaded)
            return;

        ShowWorn(data, pets, expiring, character =>
        {
            // One serial of 0 in the preset is enough to take the pet away, even if the other
            // slots are filled; otherwise the visibility setting decides.
            if (pets.IsVisible && !reply.petPreset.snArr.Contains(0))
                character.UpdatePetObject();
            else
                character.UnloadPetObject();
        });
    }

    public void OnSC_CharacterSoulItemEquipSet(SC_CharacterSoulItemEquipSet reply)
    {
        if (GetCharacterObjectDataByCharacterNumber(reply.charNo) is not { } data)
            return;

        var soulItems = data.Equipments.SoulItem;
        var expiring = Wear(data, soulItems, reply.soulItemPreset.snArr, reply.statusData);
        // Runs with the book open as well. Soul items change the transformation object, not the
        // parts of the shown model.
        ShowWorn(data, soulItems, expiring, character => AsyncCreateAwakenTransformObject(character, useHighQualityModel: false));
    }

    public void OnSC_CharacterEquipSetHost(SC_CharacterEquipSetHost relay)
    {
        // A relay works on the character in the scene, so one that is not there is skipped, data
        // included.
        if (GetCharacterObject(relay.charNo) is var character && !character.Exists())
            return;

        var items = character.CharacterData.Equipments.Items;
        items.Equip(relay.invenItemArr);
        (items.IsHeadVisible, items.IsWingVisible) = (relay.isVisibleHead, relay.isVisibleWing);
        Redress(character, reloadShownModel: true);
    }

    public void OnSC_CharacterCostumeSetHost(SC_CharacterCostumeSetHost relay)
    {
        if (GetCharacterObject(relay.charNo) is var character && !character.Exists())
            return;

        character.CharacterData.Equipments.Costumes.Equip(relay.invenItemArr);
        character.CharacterData.Equipments.Costumes.SetVisibles(relay.visible);
        // With true, a model that already shows its parts is loaded anew instead of having them
        // exchanged in place.
        Redress(character, reloadShownModel: true);
    }

    public void OnSC_CharacterPetWalkIngSetHost(SC_CharacterPetWalkIngSetHost relay)
    {
        if (GetCharacterObject(relay.charNo) is var character && !character.Exists())
            return;

        character.CharacterData.Equipments.Pets.Equip(relay.invenItemArr);
        // A record with item index 0 stands for an empty slot, and a single one removes the pet.
        if (relay.invenItemArr.Any(record => record.dwItemIndex == 0))
            character.UnloadPetObject();
        character.CharacterData.Equipments.Pets.SetVisibles(relay.visible);
        Redress(character, reloadShownModel: false);

        // With a simple model there are no parts to exchange, and in a crowd there may be no model yet. The pet walks along all the same.
        if (character.m_enabledParts || character.m_loadStart || m_needToAsyncLoadCharacterList.Contains(character))
            character.UpdatePetObject();
    }

    /// <summary>An empty record leaves its slot as it is.</summary>
    public void OnSC_CharacterSoulItemEquipSetHost(SC_CharacterSoulItemEquipSetHost relay)
    {
        if (GetCharacterObject(relay.charNo) is var character && !character.Exists())
            return;

        // The position in the array is the slot number. With records for slots 0 and 2 and an
        // empty one between, slot 1 keeps its item.
        foreach (var (slot, record) in relay.invenItemArr.Index())
        {
            if (InvenItemClient.Create(record) is { } item)
                character.CharacterData.Equipments.SoulItem.Equip(slot, item);
        }
        // Part names are taken from the data after the equipping, so they match the new soul
        // items.
        character.Appearance.CharacterData.PartNameInfo.UpdateData(character.CharacterData);
        AsyncCreateAwakenTransformObject(character, useHighQualityModel: false);
    }

    /// <summary>The book shows gear on trial, which a reply must not take off.</summary>
    private static bool IsPictorialBookLoaded => UIManager.instance.GetLoadedUI<UI_PictorialBook>().Exists();

    /// <returns>The serials of the expiring items that were worn before.</returns>
    private static List<int> Wear(CharacterObjectData data, Equipment_Base group, int[] serials, StatusList status)
    {
        data.StatusValue = [.. status.statArr];
        var inventory = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
        // Collected into a list before the loop below; a lazy query would be read after the change
        // and find the new gear. Items whose expiry is 0 or that are not in the inventory are left
        // out.
        List<int> expiring = [.. group.equiped_serials.Where(serial => inventory[serial] is { nEpochTimeExpire: > 0 })];
        // Each position in the serials is the slot to fill, so their order must be kept.
        foreach (var (slot, serial) in serials.Index())
            group.Equip(slot, inventory[serial]);
        return expiring;
    }

    private void ShowWorn(CharacterObjectData data, Equipment_Base group, List<int> expiring, Action<CharacterObject> updateModel)
    {
        CharacterObjectDataList.NotifyValueChange(ParameterType.None);
        // Only items that came off are reported. If 11 and 12 were expiring and the new set still
        // holds 12, the notice goes out for 11 alone.
        foreach (var serial in expiring.Where(serial => !group.IsEquipped(serial)))
            UserDataStorage.ItemInventoryInfo.Value.NotifyExpireItems(data.CharacterNumber, serial);
        // A character without a scene object has had its data and notices handled above; the model
        // and the status calculation are skipped.
        if (GetCharacterObject(data.CharacterNumber) is var character && !character.Exists())
            return;

        updateModel(character);
        data.CalcStatusCurrent();
    }

    /// <summary>A model that is not loaded yet finds its new parts by their names when its turn comes.</summary>
    private void Redress(CharacterObject character, bool reloadShownModel)
    {
        character.Appearance.CharacterData.PartNameInfo.UpdateData(character.CharacterData);
        // Parts are exchanged at once if this type is not loaded asynchronously, or if the parts
        // are already shown and no reload is asked for. An asynchronous character with parts shown
        // goes here for a pet and to the next branch for a costume.
        if (!IsUseAsyncLoadCharacter(character.CharacterType) || (character.m_enabledParts && !reloadShownModel))
        {
            UpdateCharacterParts(character, isPreview: false);
        }
        else if (character.m_enabledParts)
        {
            // Cleared before the load starts, so a further change arriving meanwhile does not take
            // the model for a finished one.
            character.m_enabledParts = false;
            character.AsyncCreateCharacterObject();
        }
        else if (character.m_loadStart)
        {
            // Removing first keeps the handler subscribed once, however many changes arrive during
            // one load.
            character.OnCharacterLoadEnd.Remove(OnCharacterAsyncLoadEnd);
            character.OnCharacterLoadEnd.Add(OnCharacterAsyncLoadEnd);
        }
    }
}
