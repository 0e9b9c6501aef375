// The item set in use, the collections of wings and attributes, and the growth of wings and soul items.
public static partial class PacketFlow_Item
{
    /// <summary>
    /// Looked up afresh on each use, and null while no character is selected; the handlers below
    /// then skip their update.
    /// </summary>
    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    public static void CS_CharacterSetCurrentItemSet(long characterNumber, uint setIndex, E_CHARACTER_PRESET_TYPE presetType) =>
        PacketFlow.LockAndSend(new CS_CharacterSetUsedItemSet { charNo = characterNumber, presetType = presetType, usedItemSetIndex = setIndex });

    public static void SC_CharacterSetCurrentItemSet(SC_CharacterSetUsedItemSet reply)
    {
        PacketLock<CS_CharacterSetUsedItemSet>.Unlock();
        // The character is found by the number in the reply, not by the selection, which may have
        // changed since the request.
        if (!Succeeded(reply, reply.eResult) || CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(reply.charNo) is not { } character)
            return;

        character.ItemSetInfo.SelectedSetIndex = reply.currentItemSetIndex;
        // The server's figures go in before the recalculation, and listeners are told last, so
        // they read the new set with its new stats.
        PacketFlow.StoreServerStats(character, reply.statusData);
        character.CalcStatusCurrent();
        CharacterManager.instance.Notify_OnCharacterSetItemChanged(character);
    }

    public static void CS_SoulItemEnchant(ItemGrowInfo_SoulItemStrong growth) => PacketFlow.LockAndSend(growth.CreatePacket());

    public static void SC_SoulItemEnchant(SC_SoulItemEnchant reply)
    {
        // Unlocks before the result is tested, so a refused request does not keep the next one
        // waiting.
        PacketLock<CS_SoulItemEnchant>.Unlock();
        if (!Succeeded(reply, reply.result))
            return;

        // The reply carries the gold that is left, so it replaces the old amount and no cost is
        // subtracted.
        UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.Gold, reply.remainCoin));
        Store.OnSC_SoulItemEnchant(reply);
        OnSoulItemEnchant.DoEach(reply);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    public static void CS_ItemWingGrowLv(ItemGrowInfo_Levelup growth) => PacketFlow.LockAndSend(growth.CreateWingPacket());

    public static void SC_ItemWingGrowLv(SC_ItemWingGrowLv reply)
    {
        PacketLock<CS_ItemWingGrowLv>.Unlock();
        if (!Succeeded(reply, reply.eResult))
            return;

        UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.Gold, reply.remainCoin));
        Store.OnSC_ItemGrowWingLvelUp(reply);
        // A wing raises both events with the same serial: one for item level-ups in general, one
        // for wings alone.
        OnItemLevelup.DoEach(reply.itemSerialMain);
        OnItemWingLevelup.DoEach(reply.itemSerialMain);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    public static void SC_CharacterWingCollectionGet(SC_CharacterWingCollectionGet notice)
    {
        // An unmet level condition ends quietly here: the first test short-circuits, so Succeeded
        // does not run and log the failure.
        if (notice.result == E_RESULT.FAILED_WINGCOLLECTION_CONDITION_LEVEL || !Succeeded(notice, notice.result))
            return;
        foreach (var wing in notice.wingCollectionInfoVec)
            Selected?.WingCollectionInfo.UpdateWingCollectInfo(wing);
        IndicatorManager.EquipIndicatorInformation.CheckEquipIndicatorState(IndicatorState.Attention);
    }

    /// <summary>
    /// Takes no lock, so its reply handler has none to release.
    /// </summary>
    public static void CS_CharacterWingCollectionSet(WingCollectioninfo wing) =>
        NetworkManager.instance.SendToGameServer(new CS_CharacterWingCollectionSet { wingCollectionInfo = wing });

    public static void SC_CharacterWingCollectionSet(SC_CharacterWingCollectionSet reply)
    {
        if (reply.result == E_RESULT.FAILED_WINGCOLLECTION_CONDITION_LEVEL || !Succeeded(reply, reply.result))
            return;

        Selected?.WingCollectionInfo.UpdateWingCollectInfo(reply.wingCollectionInfo);
        IndicatorManager.EquipIndicatorInformation.CheckEquipIndicatorState(IndicatorState.Attention);
        // The effect is raised only while the wing screen can be found; the data above is updated
        // either way.
        if (PacketFlow.TryGetScreen<UI_WingCollection>(out _))
            OnWingCollectionEffect.DoEach();
    }

    public static void SC_ItemAttributeCollectionInit(SC_ItemAttributeCollectionInit notice)
    {
        // Fills in the collections without refreshing the indicator or telling listeners.
        foreach (var collection in notice.infoVec)
            Selected?.AttributeCollectionInfo.UpdateCollectInfo(collection);
    }

    public static void CS_ItemAttributeCollectionActive(int collectionIndex) => PacketFlow.LockAndSend(new CS_ItemAttributeCollectionActive { collectionIndex = collectionIndex });

    public static void SC_ItemAttributeCollectionActive(SC_ItemAttributeCollectionActive reply)
    {
        PacketLock<CS_ItemAttributeCollectionActive>.Unlock();
        // The lock is already free here, so a refusal or a missing character only skips the update
        // and the events.
        if (!Succeeded(reply, reply.result) || Selected is not { } character)
            return;

        character.AttributeCollectionInfo.UpdateCollectInfo(reply.collectionIndex);
        IndicatorManager.EquipIndicatorInformation.CheckEquipIndicatorState(IndicatorState.Attention);
        OnItemAttributeCollection.DoEach(reply.collectionIndex);
    }
}
