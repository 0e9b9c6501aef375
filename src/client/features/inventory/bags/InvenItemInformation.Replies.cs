// What the server's word on using, selling, locking and combining does to the store.
public sealed partial class InvenItemInformation
{
    private const float ExpiryMessageSeconds = 5;

    private static TextDataTable Texts => TextDataTable.instance;

    /// <summary>
    /// Each record goes to the inventory of the owner it names, so one notice can fill several
    /// characters. With isInit true, AddOrUpdate may take back an object that the inventory set
    /// aside in m_itemsBeforeClear, and it doesn't mark the arrivals as new.
    /// </summary>
    public void OnSN_InvenItem(SC_InvenItem notice)
    {
        // A type that the enum doesn't define drops the whole notice before any record is stored.
        if (!Enum.IsDefined(notice.invenType))
            return;
        foreach (var record in notice.pInvenItem)
            GetOrCreateInventory(record.ownerCharNo).AddOrUpdate(record, isInit: true);
    }

    public void OnSC_ItemUpdateSlot(SC_ItemUpdateSlot notice)
    {
        foreach (var record in notice.invenItemArr)
        {
            // The serial stays, but it is another item now.
            if (notice.rewardWhy == E_REWARD_WHY.CRAFT_CONVERTING_ITEM_SUCCESS)
                RemoveItems(record.itemSerial);
            // After a conversion no item is held under the serial any more, so AddOrUpdate takes
            // the path of a new arrival and marks the item as new. Without the removal it could
            // find the old object, overwrite its fields and announce only the difference in count.
            GetOrCreateInventory(record.ownerCharNo).AddOrUpdate(record, isInit: false);
        }
    }

    public void OnSC_UpdateCoinCash(SC_UpdateCoinCash notice) => UserDataStorage.AccountInfo.Value.SetCurrencies(
        (CurrencyType.Gold, notice.coin), (CurrencyType.UserCashPaid, notice.userCash), (CurrencyType.UserCashFree, notice.userCashBonus),
        (CurrencyType.CharacterCash, notice.charCash));

    public void OnSA_ExpiredItems(SC_ExpiredItems notice)
    {
        // The types have to be read before RemoveItems, since a removed serial can't be looked up
        // any more. A serial that isn't held gives null and counts as no moonstone.
        var hadMoonstone = notice.expiredItems.Any(serial => GetInvenItemClient(serial)?.itemData.Type == E_ITEM_TYPE.MOONSTONE);
        RemoveItems(notice.expiredItems);
        if (hadMoonstone)
            MoonstoneManager.instance.ReportAnyMoonstoneExpired();
        // Comes after the removal, so that the candidates are checked against what is left in the
        // bag.
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    /// <summary>Says so when an item that was just taken off has run out.</summary>
    public void NotifyExpireItems(long charNo, int itemSerial)
    {
        // Speaks only for the selected character, and only while the item is still in the store,
        // because the text needs its name. An nEpochTimeExpire of 0 means that there is no expiry
        // to report. A time difference of 0.4 or -30 seconds shows the message, one of 1 second or
        // more doesn't.
        if (CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterNumber != charNo
            || GetInvenItemClient(itemSerial) is not { nEpochTimeExpire: > 0 } item
            || UtilCode.TimeDiffBetweenNowAndTimestamp(item.nEpochTimeExpire).TotalSeconds >= 1)
            return;

        const TextEnum Expired = TextEnum.ShopManager_12000141;
        UI_SystemMessage.Show(Texts.GetTextFormat(Expired, item.item_name), Texts.GetSoundKey(Expired) ?? "", useQueue: true, ExpiryMessageSeconds);
    }

    public void OnSA_ItemSell(SC_ItemSell reply)
    {
        // A serial that isn't held ends here, without a removal and without a sale message.
        if (GetInvenItemClient(reply.itemSerial) is not { } item)
            return;

        // Worked out while the item still has its count, so before RemoveSold. The cast comes
        // before the multiplication, so a price of 3,000,000 for 999 pieces gives 2,997,000,000
        // rather than overflowing an int.
        var price = (long)item.itemData.price * item.stack_count;
        RemoveSold(reply.itemSerial);
        ShowSale(price);
    }

    public void OnSA_ItemListSell(SC_ItemListSell reply)
    {
        // A success removes all the sold serials in one go and shows no amount. A failure leaves
        // the store as it was and shows the name of the result.
        if (reply.eResult == E_RESULT.SUCCESSED)
            RemoveSold(reply.soldItemSerialArr);
        else
            UI_BMessageBox.Show(Texts.GetText(TextEnum.MSG_COMMON_07), reply.eResult.ToString());
    }

    public void OnSA_ItemCountSell(SC_ItemCountSell reply)
    {
        // The reply carries what remains, not what was sold. Both events are raised before the
        // stack is set, so a listener can still look up an item whose remaining count is 0. Unlike
        // in RemoveSold, OnItemCountSell is raised here whatever the item's type.
        UserDataStorage.OnItemCountSell.RaiseEach(reply.itemSerial, reply.itemRemainCount);
        AnnounceAndSetStack(reply.itemSerial, reply.itemRemainCount);
        EquipDirectlyManager.instance.ValidateCandidates();
        ShowSale(reply.soldCoin);
    }

    public void OnSC_MarketSell(SC_MarketSell reply)
    {
        // A remaining count of 0 takes the item out of the bag. Only OnFieldItemChanged is raised
        // here, not OnItemCountSell, and no amount is shown.
        AnnounceAndSetStack(reply.itemSerial, (ushort)reply.remainStackCount);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    public void OnSC_ItemLock(SC_ItemLock reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show("Error", reply.result.ToString());
            return;
        }
        if (GetInvenItemClient(reply.itemSerial) is not { } item)
            return;

        // The held object itself is changed, and before the event, so listeners that read isLock
        // get the new state.
        item.isLock = reply.isLock;
        Recv_SC_ItemLock?.Invoke(item, true, false, false);
        Notify();
    }

    public void OnSC_FieldUseItem(SC_FieldUseItem reply)
    {
        // Looked up before the stack changes, because the last piece leaves the store further
        // down. It may be null, and both the refusal and the design message allow for that.
        var item = GetInvenItemClient(reply.itemSerial);
        if (reply.result != E_RESULT.SUCCESSED)
        {
            // A refusal is shown only when DescribeRefusedUse has a text for it; otherwise the use
            // fails silently.
            if (item is not null && DescribeRefusedUse(item, reply.result) is { } reason)
                UI_BMessageBox.Show(Texts.GetText(TextEnum.MSG_TITLE_NOTICE), reason);
            return;
        }

        if (reply.existRewards)
            PacketFlow.UpdateRewardInvenResult(reply.rewards);
        if (item?.itemData.Type == E_ITEM_TYPE.CRAFT_DESIGN)
            UI_BMessageLine.Show(item.item_name + Texts.GetText(TextEnum.ShopManager_17004371));
        // Works from the serial alone, so the count is passed on even if the lookup above found
        // nothing.
        AnnounceAndSetStack(reply.itemSerial, reply.remainCount);
        ShowNewCount(reply.itemSerial, reply.remainCount);
    }

    public void OnSC_SealedItemOpenMulti(SC_SealedItemOpenMulti reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            SetUseItemResults(reply.useItemResultVec);
    }

    public void SetUseItemResults(UseItemResult[]? results)
    {
        // Null counts as an empty list. Each count is what remains, so 0 removes that item, and
        // the bag is sorted again after each valid serial. OnFieldItemChanged isn't raised on this
        // path.
        foreach (var result in results ?? [])
            UpdateInvenItemStackCount(result.itemSerial, result.remainCount);
    }

    public void OnSC_ItemCombine(SC_ItemCombine reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        // Rewards, material and combine limit are all stored before ShowNewCount notifies the
        // screens, so they don't read a half-finished result. The reward popup comes last.
        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        UpdateInvenItemStackCount(reply.itemSerial, reply.remainCount);
        UpdateItemCombineLimit(reply.itemCombineLimit);
        ShowNewCount(reply.itemSerial, reply.remainCount);
        UI_RewardItem_Popup.DisplayReward(reply.rewards, 0, null);
    }

    public void OnSC_ItemCombineLimit(SC_ItemCombineLimit notice)
    {
        // The notice replaces the whole list, so an index missing from it loses its record. If an
        // index comes twice, TryAdd keeps the first record, where Add would throw.
        m_charItemCombineLimit.Clear();
        foreach (var record in notice.itemCombineLimits)
            m_charItemCombineLimit.TryAdd(record.itemIndex, record);
    }

    public void OnSC_SkillOptionReset(SC_SkillOptionReset reply)
    {
        // The reply gives the stack after the cost was taken, so it is set as it is and nothing is
        // subtracted here.
        if (reply.result == E_RESULT.SUCCESSED)
            UpdateInvenItemStackCount(reply.itemSerialMaterial, reply.MaterialStackAfterConsume);
    }

    /// <summary>
    /// Null means that there is nothing to tell the player. The first kind that fits the item
    /// decides alone: a craft design refused with FAILED_ITEM_USE_AREA gives null, even if the item
    /// has area data.
    /// </summary>
    private static string? DescribeRefusedUse(InvenItemClient item, E_RESULT result)
    {
        if (item.itemData.IsQuestScroll)
            return result == E_RESULT.FAILED_QUEST_LIMIT ? Texts.GetText(TextEnum.QuestBook_Full) : null;
        if (item.itemData.Type == E_ITEM_TYPE.CRAFT_DESIGN)
            return result == E_RESULT.FAILED_ALREADY_EXIST ? Texts.GetText(TextEnum.CraftKnown) : null;
        if (item.itemData.SubType == E_ITEM_SUB_TYPE.USE_GUILD_HALL_SUMMON_BOSS)
        {
            return result switch
            {
                E_RESULT.FAILED_GUILD_HALL_RAID_OVER_LIMIT_COUNT =>
                    Texts.GetTextFormat(TextEnum.GUILD_HIDEOUT_TicketLimit_Weekly, CommonConfigDataTable.instance.GetItemFromPool("GuildRaidTicketUseLimitWeekly")?.StringValue),
                E_RESULT.FAILED_GUILD_HALL_FIELD_STATE => Texts.GetText(TextEnum.GUILD_HIDEOUT_Already_Use),
                E_RESULT.FAILED_GUILD_HALL_WRONG_MAP_TYPE => Texts.GetText(TextEnum.GUILD_HIDEOUT_No_Use),
                E_RESULT.FAILED_GUILD_WRONG_MASTER => Texts.GetText(TextEnum.GUILD_HIDEOUT_Use_GuildAdmin),
                _ => null,
            };
        }
        // Time and area refusals are explained only for items with an entry in the area table; for
        // others the result isn't even looked at.
        return !ItemAreaDataTable.instance.HasItemAreaDataByItemIndex(item.index) ? null : result switch
        {
            E_RESULT.FAILED_ITEM_USE_TIME => Texts.GetText(TextEnum.GUILD_HIDEOUT_Area_Item_Time_Error),
            E_RESULT.FAILED_ITEM_USE_AREA => Texts.GetText(TextEnum.GUILD_HIDEOUT_Area_Item_Local_Error),
            _ => null,
        };
    }

    private static void ShowSale(long gold) => UI_BMessageBox.Show(Texts.GetText(TextEnum.MSG_TITLE_NOTICE), Texts.GetTextFormat(TextEnum.MESSAGE_InvenItemInformation_01, gold));

    /// <summary>
    /// To be called once the store holds the new count, because Notify makes the screens read it
    /// again.
    /// </summary>
    private static void ShowNewCount(int serial, int count)
    {
        Notify();
        UI_ItemInfoPopupBoth.NotifyValueChanged(serial, count);
        UI_CharacterInfo.NotifyItemInfoPopupValueChanged(serial, count);
    }

    /// <summary>The listeners look the item up, so they hear of it while it is still there.</summary>
    private void AnnounceAndSetStack(int serial, int count)
    {
        UserDataStorage.OnFieldItemChanged.RaiseEach(serial, count);
        UpdateInvenItemStackCount(serial, count);
    }

    /// <summary>The potion buttons count along, also when a whole stack goes.</summary>
    private void RemoveSold(params int[] serials)
    {
        // The loop is finished before RemoveItems starts, so each lookup still finds its item and
        // its type. Serials that are not held, or not of type USE, raise no event.
        foreach (var serial in serials.Where(serial => GetInvenItemClient(serial)?.itemData.Type == E_ITEM_TYPE.USE))
            UserDataStorage.OnItemCountSell.RaiseEach(serial, 0);
        RemoveItems(serials);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    /// <summary>
    /// Takes single serials or an array. Removal is a stack count of 0, applied to the selected
    /// character's inventory only.
    /// </summary>
    private void RemoveItems(params ReadOnlySpan<int> serials)
    {
        foreach (var serial in serials)
            UpdateInvenItemStackCount(serial, 0);
    }
}
