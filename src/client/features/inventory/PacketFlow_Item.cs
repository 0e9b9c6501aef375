/*
 * Sends item requests and brings the server's answers into the shared inventory store. A request
 * typically goes out through PacketFlow.LockAndSend, and its reply handler releases that lock,
 * checks the result, updates the store and only then raises events or handles popups, so that
 * listeners read the new state. Several notices, such as SC_UpdateCoinCash, just update the store
 * and call NotifyStore. Using an item is different: it takes no lock, and BookThenShow may hold
 * back the display of its result until a pet's effect has ended.
 */
using BNetwork;
using Engine;

/// <summary>Requests about items, and their replies. The store applies them; this class locks, tests results and tells listeners.</summary>
public static partial class PacketFlow_Item
{
    internal const string PetFeedEffect = "FX_Pet_feed_01";

    /// <summary>The decomposition that is under way is of a whole list.</summary>
    public static bool ItemDecompositionAll { get; set; }

    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;

    /// <summary>Takes no lock, so a potion never blocks the screen.</summary>
    public static void CS_FieldUseItem(int itemSerial, ushort useCount, long option)
    {
        // Until the host has loaded, the request is dropped, not queued.
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(new CS_FieldUseItem { itemSerial = itemSerial, useCount = useCount, option = option });
    }

    public static void SC_FieldUseItem(SC_FieldUseItem reply)
    {
        var received = reply.rewards.CreateItems();
        // Must look the used item up before the reply is booked, as booking may take it out of the
        // store. Only a PET_USE item that yields exactly one pet counts: two items, or none, leave
        // newPet null and no effect is played.
        var newPet = Store.GetInvenItemClient(reply.itemSerial)?.itemData.Type == E_ITEM_TYPE.PET_USE && received is [{ itemData.Type: E_ITEM_TYPE.PET } pet] ? pet : null;
        if (newPet is not null)
            OnSelectedPet.DoEach(newPet);
        BookThenShow(newPet is null ? null : PetFeedEffect, false, () => Store.OnSC_FieldUseItem(reply), () =>
        {
            if (reply.result == E_RESULT.FAILED)
                UI_BMessageBox.Show(TextEnum.PresetHandler_17060070);
            if (reply is { result: E_RESULT.SUCCESSED, existRewards: true })
                UI_RewardItem_Popup.DisplayReward(reply.rewards, 0, null);
            // Listeners hear of every result, failures included; only the message and the reward
            // popup depend on it.
            On_SC_FieldUseItem.DoEach(reply);
            EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, received);
        });
    }

    public static void CS_ItemLock(InvenItemClient? item, bool isLock)
    {
        // No item, no request, and so no lock is taken.
        if (item is not null)
            PacketFlow.LockAndSend(new CS_ItemLock { itemSerial = item.serial, isLock = isLock });
    }

    public static void SC_ItemLock(SC_ItemLock reply)
    {
        PacketLock<CS_ItemLock>.Unlock();
        Store.OnSC_ItemLock(reply);
    }

    /// <param name="useCount">In pieces.</param>
    public static void CS_ItemCombine(int itemSerial, ushort useCount) => PacketFlow.LockAndSend(new CS_ItemCombine { itemSerial = itemSerial, useCount = useCount });

    public static void SC_ItemCombine(SC_ItemCombine reply)
    {
        PacketLock<CS_ItemCombine>.Unlock();
        if (!Succeeded(reply, reply.result))
            return;

        Store.OnSC_ItemCombine(reply);
        On_SC_ItemCombine.DoEach();
        if (PacketFlow.TryGetScreen<UI_ItemCombine_Popup>(out var popup))
            popup.Close();
    }

    public static void SC_ItemCombineLimit(SC_ItemCombineLimit notice) => Store.OnSC_ItemCombineLimit(notice);

    public static void CS_SealedItemOpenMulti(UseItem[] items) => PacketFlow.LockAndSend(new CS_SealedItemOpenMulti { useItemVec = items });

    public static void SC_SealedItemOpenMulti(SC_SealedItemOpenMulti reply)
    {
        PacketLock<CS_SealedItemOpenMulti>.Unlock();
        if (!Succeeded(reply, reply.result))
            return;

        // The store first takes the reply itself, then the rewards are booked, and the popup comes
        // last, when both are in place.
        Store.OnSC_SealedItemOpenMulti(reply);
        PacketFlow.UpdateRewardInvenResult(reply.addItemInvenResult);
        UI_RewardItem_Popup.DisplayReward(reply.addItemInvenResult, 0, null);
    }

    public static void SC_InvenItem(SC_InvenItem notice)
    {
        Store.OnSN_InvenItem(notice);
        NotifyStore();
        if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var screen) && screen.ItemDev.Exists())
            screen.ItemDev.InitSelectedTabDevelopmentPopup();
    }

    public static void SC_ItemUpdateSlot(SC_ItemUpdateSlot notice)
    {
        Store.OnSC_ItemUpdateSlot(notice);
        NotifyStore();
        On_SC_ItemUpdateSlot.DoEach();
        // Only items from these two kinds of field monster go on to UniqueNotificationManager and
        // EquipDirectlyManager; other reasons end here.
        if (notice.rewardWhy is not (E_REWARD_WHY.FIELD_MOB or E_REWARD_WHY.FIELD_UNIQUE_MOB))
            return;

        System.Array.ForEach(notice.invenItemArr, GameApp.instance.UniqueNotificationManager.OnUpdateKillMobItem);
        // OfType drops the entries for which Create gives null.
        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, [.. notice.invenItemArr.Select(InvenItemClient.Create).OfType<InvenItemClient>()]);
    }

    public static void SC_ItemRewardMail(SC_ItemRewardMail notice)
    {
        if (notice.rewardToMailArr.Length > 0)
        {
            GameApp.instance.BreakTimeManager.RewardToMailArr(notice.rewardToMailArr);
            PacketFlow.TellOfMail(notice.rewardWhy, isAll: true);
        }
        // Set even when the array is empty, so a boss that sends no mail clears the former prize.
        if (notice.rewardWhy == E_REWARD_WHY.FIELD_BOSS && FieldManager.instance is var field && field.Exists())
            field.PrizeInMail = notice.rewardToMailArr;
    }

    public static void SC_UpdateCoinCash(SC_UpdateCoinCash notice)
    {
        Store.OnSC_UpdateCoinCash(notice);
        NotifyStore();
    }

    public static void SC_ItemEthosAttachment(SC_ItemEthosAttachment notice)
    {
        Store.OnSC_ItemEthosAttachment(notice);
        NotifyStore();
    }

    public static void SC_ExpiredItems(SC_ExpiredItems notice)
    {
        Store.OnSA_ExpiredItems(notice);
        NotifyStore();
    }

    /// <summary>
    /// Books a reply at once, as others may follow it with newer totals, and shows its result when the pet's effect has
    /// played; without an effect, or a screen that plays it, at once too.
    /// </summary>
    private static void BookThenShow(string? petEffect, bool alarm, Action book, Action show)
    {
        var isBooked = false;
        // With nothing to wait for, books and shows in the same call.
        if (petEffect is null || OnPetGrowUpDirection.IsEmpty())
        {
            Finish();
            return;
        }

        // The pet may be gone afterwards, so its effect begins first. It may also end at once.
        OnPetGrowUpDirection.Do(petEffect, alarm, Finish);
        // If the effect ended at once, Finish has booked already and this does nothing; if it is
        // still playing, the reply is booked now and Finish will only show it.
        Book();

        void Book()
        {
            if (!isBooked)
                book();
            isBooked = true;
        }

        // Only booking is guarded against a second run, so the listener must call this once for
        // each reply.
        void Finish()
        {
            Book();
            show();
        }
    }

    /// <summary>Tells the player why, if not.</summary>
    private static bool Succeeded(Packet reply, E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED)
            GameServerHandler.LogOnFail(reply, result);
        return result == E_RESULT.SUCCESSED;
    }

    private static void NotifyStore() => UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
}
