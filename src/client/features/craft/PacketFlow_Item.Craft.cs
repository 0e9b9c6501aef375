/*
 * Sends the player's craft requests and applies the server's answers. Requests go out through
 * LockAndSend, and the reply handler of the same name releases that packet type's lock before it
 * looks at the result, so a refusal frees it too. The handlers write to the shared
 * UserDataStorage, which the craft screens read when they redraw.
 */
using BNetwork;

// Crafting. What is running changes only with the condition that follows each reply.
public static partial class PacketFlow_Item
{
    /// <summary>
    /// The serial names the item to convert; a timed recipe sends 0.
    /// </summary>
    public static void CS_CraftItem(int craftDesignIndex, int count, int targetItemSerial) =>
        PacketFlow.LockAndSend(new CS_CraftItem { craftDesignIndex = craftDesignIndex, count = count, targetItemSerial = targetItemSerial });

    public static void CS_CancelToCraftItem(int craftDesignIndex) => PacketFlow.LockAndSend(new CS_CancelToCraftItem { craftDesignIndex = craftDesignIndex });

    /// <summary>
    /// The cash argument is only the part of the price that the character's own cash leaves open,
    /// and 0 when that covers it all.
    /// </summary>
    public static void CS_CompleteToCraftItemImmediately(int craftDesignIndex, int reqUseUserCash) =>
        PacketFlow.LockAndSend(new CS_CompleteToCraftItemImmediately { craftDesignIndex = craftDesignIndex, reqUseUserCash = reqUseUserCash });

    public static void SC_CharacterCraft(SC_CharacterCraft notice) => UserDataStorage.CraftInfo.Value.OnSC_CharacterCraft(notice);

    public static void SC_CraftItemCondition(SC_CraftItemCondition notice) => UserDataStorage.CraftInfo.Value.OnSC_CraftItemCondition(notice);

    public static void SC_CraftItem(SC_CraftItem reply)
    {
        PacketLock<CS_CraftItem>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }

        // The inventory takes the change before the screen redraws, because the conversion view
        // checks there whether its chosen item still exists.
        UserDataStorage.ItemInventoryInfo.Value.OnSC_CraftItem(reply);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        if (PacketFlow.TryGetScreen<UI_Craft>(out var screen))
            screen.UpdateUIAndClearSelectedItemSlot();
    }

    public static void SC_CompleteToCraftItem(SC_CompleteToCraftItem notice)
    {
        List<RewardInformation> rewards = [.. notice.additionalRewards.Select(static reward => new RewardInformation(reward))];
        // Equal outcomes of one recipe share a window: three successes and one failure of recipe 5
        // give two calls, with counts 3 and 1. Both receive the same list of additional rewards.
        foreach (var (result, count) in notice.results.CountBy(static result => (result.craftDesignIndex, result.isSuccess)))
            UI_Craft_Result.Show(new(result.craftDesignIndex, result.isSuccess, rewards, count));
    }

    public static void SC_CancelToCraftItem(SC_CancelToCraftItem reply)
    {
        PacketLock<CS_CancelToCraftItem>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            UI_BMessageLine.Show(TextEnum.CRAFT_MSG_02.Text());
        else
            GameServerHandler.LogOnFail(reply, reply.result);
    }

    public static void SC_CompleteToCraftItemImmediately(SC_CompleteToCraftItemImmediately reply)
    {
        PacketLock<CS_CompleteToCraftItemImmediately>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }

        // The reply carries balances, not differences, so they replace the stored amounts.
        UserDataStorage.AccountInfo.Value.SetCurrencies(
            (CurrencyType.Gold, reply.remainCoin), (CurrencyType.UserCashPaid, reply.remainUserCash),
            (CurrencyType.UserCashFree, reply.remainUserCashBonus), (CurrencyType.CharacterCash, reply.remainCharCash));
    }
}
