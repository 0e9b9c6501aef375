/*
 * Sends the requests to change, load and buy presets for the selected character, and passes the
 * replies to PresetHandler. Requests go out through LockAndSend, and each reply first releases the
 * lock of its own request type, whatever the result. The messages that end in Host come without
 * such a lock; a preset change among them is split into its parts and given to the handlers that
 * also serve single changes.
 */
using Engine;
using PresetType = E_CHARACTER_PRESET_TYPE;

/// <summary>Requests about presets, and their replies. <see cref="PresetHandler"/> keeps what they tell.</summary>
public static class PacketFlow_Preset
{
    /// <summary>
    /// Null when there is no manager or no selected character; the Send methods then send nothing.
    /// </summary>
    private static long? SelectedNumber => CharacterManager.instance.Exists() ? CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterNumber : null;

    public static void Send_CS_CharacterChangePresetIndex(PresetType presetType)
    {
        if (SelectedNumber is { } charNo)
            PacketFlow.LockAndSend(new CS_CharacterChangePresetIndex { charNo = charNo, changePresetType = presetType });
    }

    public static void Recv_SC_CharacterChangePresetIndex(SC_CharacterChangePresetIndex reply)
    {
        PacketLock<CS_CharacterChangePresetIndex>.Unlock();
        // On success the handler gets the preset along with its status data; on failure just the
        // skill model is set up anew.
        if (reply.eResult == E_RESULT.SUCCESSED)
            PresetHandler.HandleCharacterChangePreset(reply.charNo, reply.characterPreset, reply.statusData);
        else
            SkillModel.m_Model.Init();
    }

    public static void Recv_SC_CharacterChangePresetIndexHost(SC_CharacterChangePresetIndexHost relay)
    {
        // The preset's type also serves as the set index of each part: a preset of type 2 updates
        // equipment, soul item, costume, pet and skill set 2.
        var (charNo, preset, index) = (relay.charNo, relay.characterPreset, (byte)relay.characterPreset.presetType);
        var (head, wing) = (preset.equipPreset.isVisibleHead, preset.equipPreset.isVisibleWing);
        // Each part is repacked as the message its own handler expects, with isPresetChange
        // telling it that the part belongs to a whole change.
        PacketFlow_Item.SC_CharacterEquipSetHost(
            new() { charNo = charNo, equipSetIdx = index, invenItemArr = relay.equipInvenItemArr, isVisibleHead = head, isVisibleWing = wing }, isPresetChange: true);
        PacketFlow_Item.SC_CharacterSoulItemEquipSetHost(
            new() { charNo = charNo, equipSetIdx = index, invenItemArr = relay.soulItemInvenItemArr }, isPresetChange: true);
        PacketFlow_Item.SC_CharacterCostumeSetHost(
            new() { charNo = charNo, costumeSetIdx = index, invenItemArr = relay.costumInvenItemArr, visible = relay.costumeVisible }, isPresetChange: true);
        PacketFlow_Item.SC_CharacterPetWalkIngSetHost(
            new() { charNo = charNo, petSetIdx = index, invenItemArr = relay.petInvenItemArr, visible = relay.petVisible }, isPresetChange: true);
        PacketFlow.SC_CharacterSetSkillPresetHost(
            new() { charNo = charNo, skillPresetType = index, skillPreset = preset.skillPreset }, isPresetChange: true);
        PacketFlow_Specialize.Recv_SC_SpecializeActiveHost(
            new() { charNo = charNo, specializeActiveSkill = relay.specializeActiveSkill, specializeChainSkill = relay.specializeChainSkill }, isPresetChange: true);
        // Comes last, after equipment, skills and specialized skills have been handed over, as it
        // refreshes the controller from the character's data.
        CharacterManager.instance.UpdateControllerData(charNo, forceUpdateCooltime: true);
    }

    /// <summary>False when nothing was sent.</summary>
    public static bool Send_CS_CharacterChangePresetGroupIndex(int presetGroup, PresetType presetType) => SelectedNumber is { } charNo
        && PacketFlow.LockAndSend(new CS_CharacterChangePresetGroupIndex { charNo = charNo, bindPreset = new() { presetGroup = presetGroup, presetType = presetType } });

    public static void Recv_SC_CharacterChangePresetGroupIndex(SC_CharacterChangePresetGroupIndex reply)
    {
        PacketLock<CS_CharacterChangePresetGroupIndex>.Unlock();
        // The whole reply is passed on without a look at its result here.
        PresetHandler.OnRecv_SC_CharacterChangePresetGroupIndex(reply);
    }

    public static void Recv_SC_CharacterPresetInfo(SC_CharacterPresetInfo notice) =>
        PresetHandler.HandleCharacterPresetInfo(notice.charNo, notice.characterPreset, notice.presetSize, notice.bindPreset);

    public static void Send_CS_CharacterDressAllInfo()
    {
        // Set before sending, so that a reply that never comes still ends the loading, as a
        // failure. It is an assignment, so repeated requests don't pile up handlers.
        PacketLock<CS_CharacterDressAllInfo>.OnTimeOver = OnTimeOver_CS_CharacterDressAllInfo;
        if (SelectedNumber is { } charNo)
            PacketFlow.LockAndSend(new CS_CharacterDressAllInfo { charNo = charNo });
    }

    public static void Recv_SC_CharacterDressAllInfo(SC_CharacterDressAllInfo reply)
    {
        PacketLock<CS_CharacterDressAllInfo>.Unlock();
        // A reply for a character who is no longer selected isn't cached, as its parts would be
        // taken for those of the current one.
        if (reply.result == E_RESULT.SUCCESSED && reply.charNo == SelectedNumber)
        {
            CacheEach(reply.equipPreset, PresetHandler.CacheEquipPreset);
            CacheEach(reply.costumPreset, PresetHandler.CacheCostumePreset);
            CacheEach(reply.soulItemPreset, PresetHandler.CacheSoulEquipPreset);
            CacheEach(reply.statusList, PresetHandler.CachePresetStatus);
            CacheEach(reply.petPreset, PresetHandler.CachePetPreset);
        }
        // Called after the caching, so that whoever waits for the end of loading finds the parts
        // in place.
        PresetHandler.HandleLoadAllPresetInfo(reply.result == E_RESULT.SUCCESSED);
    }

    public static void OnTimeOver_CS_CharacterDressAllInfo() => PresetHandler.HandleLoadAllPresetInfo(false);

    public static void Send_CS_ShopBuyCharPresetSlot(uint productIndex, int buyCount, int userCash)
    {
        // The count must lie between 0 and 65535 to come through the cast to ushort unchanged.
        if (SelectedNumber is { } charNo)
            PacketFlow.LockAndSend(new CS_ShopBuyCharPresetSlot { shopProductIndex = productIndex, orderCount = (ushort)buyCount, charNo = charNo, reqUseUserCash = userCash });
    }

    public static void Recv_SC_ShopBuyCharPresetSlot(SC_ShopBuyCharPresetSlot reply)
    {
        PacketLock<CS_ShopBuyCharPresetSlot>.Unlock();
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.MSG_COMMON_07), ErrorMessageTable.instance.GetDescription(reply.eResult));
            // Lack of cash also leads the player on to buying diamonds, on top of the error
            // message.
            if (reply.eResult == E_RESULT.FAILED_NOT_ENOUGH_CASH)
                ShopManager.instance.GotoBuyDiamond();
            return;
        }

        // The reply carries the balances left after the purchase, so they are set as they are and
        // not subtracted from the old ones.
        UserDataStorage.AccountInfo.Value.SetCurrencies(
            (CurrencyType.CharacterCash, reply.remainCharCash), (CurrencyType.UserCashPaid, reply.remainUserCash), (CurrencyType.UserCashFree, reply.remainUserCashBonus));
        PresetHandler.SetPresetCount(reply.presetSize);
    }

    /// <summary>
    /// The position in the array is taken as the preset type: element 0 is cached under type 0,
    /// element 1 under type 1. The sender's order must therefore match the enum; an empty array
    /// caches nothing.
    /// </summary>
    private static void CacheEach<T>(T[] parts, Action<PresetType, T> cache)
    {
        foreach (var (index, part) in parts.Index())
            cache((PresetType)index, part);
    }
}
