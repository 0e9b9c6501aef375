/*
 * Sends the player's moonstone requests and hands the replies to the manager. A request is
 * checked, then sent under the packet lock of its own type, and its reply releases that lock
 * before anything else. Successful replies go on to the manager's packet handler, and failed ones
 * are logged. Completion, upgrade and bonus enchant also go through Develop and TakeDevelopment,
 * which tell the manager to abandon the development when the request fails or its lock lapses.
 */
using BNetwork;
using Replies = MoonstoneManager.PacketHandler;

/// <summary>The requests of the moonstone manager, and the way back of their replies: what succeeded is the manager's to apply.</summary>
public static class PacketFlow_Moonstone
{
    /// <param name="itemSerial">0 empties the slot.</param>
    public static void CS_MoonstoneEquip(short page, short slotIndex, int itemSerial)
    {
        // An invalid slot is dropped without a word to the caller, since the method returns
        // nothing.
        if (MoonstoneManager.IsValidMoonstoneSlot(page, slotIndex))
            PacketFlow.LockAndSend(new CS_MoonstoneEquip { equipSlot = new MoonstoneSlot { page = page, slotIndex = slotIndex, itemSerial = itemSerial } });
    }

    /// <summary>False when nothing was sent, as with the other ways to develop a moonstone.</summary>
    public static bool CS_MoonstoneGrowCompletion(int mainItemSerial, int[]? materialItemSerials) => materialItemSerials is { Length: > 0 }
        && Develop(mainItemSerial, new CS_MoonstoneGrowCompletion { mainItemNo = mainItemSerial, materialItemNoList = materialItemSerials });

    public static bool CS_MoonstoneGrowUpgrade(int itemSerial) => Develop(itemSerial, new CS_MoonstoneGrowUpgrade { targetItem = itemSerial });

    public static bool CS_MoonstoneBonusEnchant(int itemSerial) => Develop(itemSerial, new CS_MoonstoneBonusEnchant { targetItemNo = itemSerial });

    public static void CS_MoonstoneBonusEnchantReset(int itemSerial, int useUserCash)
    {
        // The reset skips Develop, so it sets no time-over handler.
        if (InvenItemClient.IsValidSerial(itemSerial))
            PacketFlow.LockAndSend(new CS_MoonstoneBonusEnchantReset { targetItem = itemSerial, useUserCash = useUserCash });
    }

    public static void SC_MoonstoneSlotList(SC_MoonstoneSlotList notice)
    {
        // No request of this class leads to this notice, so there is no lock to release.
        if (notice.result == E_RESULT.SUCCESSED)
            Replies.SC_MoonstoneSlotList(notice);
    }

    public static void SC_MoonstoneEquip(SC_MoonstoneEquip reply) => Take<CS_MoonstoneEquip, SC_MoonstoneEquip>(reply, reply.result, Replies.SC_MoonstoneEquip);

    public static void SC_MoonstoneGrowCompletion(SC_MoonstoneGrowCompletion reply) =>
        TakeDevelopment<CS_MoonstoneGrowCompletion, SC_MoonstoneGrowCompletion>(reply, reply.result, Replies.SC_MoonstoneGrowCompletion);

    public static void SC_MoonstoneGrowUpgrade(SC_MoonstoneGrowUpgrade reply) =>
        TakeDevelopment<CS_MoonstoneGrowUpgrade, SC_MoonstoneGrowUpgrade>(reply, reply.result, Replies.SC_MoonstoneGrowUpgrade);

    public static void SC_MoonstoneBonusEnchant(SC_MoonstoneBonusEnchant reply) =>
        TakeDevelopment<CS_MoonstoneBonusEnchant, SC_MoonstoneBonusEnchant>(reply, reply.result, Replies.SC_MoonstoneBonusEnchant);

    /// <summary>
    /// Uses Take and not TakeDevelopment, so a failed reset is logged but abandons no development.
    /// </summary>
    public static void SC_MoonstoneBonusEnchantReset(SC_MoonstoneBonusEnchantReset reply) =>
        Take<CS_MoonstoneBonusEnchantReset, SC_MoonstoneBonusEnchantReset>(reply, reply.result, Replies.SC_MoonstoneBonusEnchantReset);

    /// <summary>Without a reply, the player may develop again when the packet lock lapses.</summary>
    private static bool Develop<T>(int itemSerial, T request) where T : Packet
    {
        // A request of the same type that still awaits its reply blocks a second one. Other types
        // have locks of their own.
        if (!InvenItemClient.IsValidSerial(itemSerial) || PacketLock<T>.IsLock)
            return false;

        // Set before sending, so that the handler is in place once the lock starts to run. It
        // belongs to the lock of this packet type.
        PacketLock<T>.OnTimeOver = MoonstoneManager.instance.AbandonDevelopment;
        return PacketFlow.LockAndSend(request);
    }

    private static void Take<TRequest, TReply>(TReply reply, E_RESULT result, Action<TReply> apply) where TRequest : Packet where TReply : Packet
    {
        // Comes first, so that the lock is released on failure too and apply can already send the
        // next request of this type.
        PacketLock<TRequest>.Unlock();
        if (result == E_RESULT.SUCCESSED)
            apply(reply);
        else
            GameServerHandler.LogOnFail(reply, result);
    }

    private static void TakeDevelopment<TRequest, TReply>(TReply reply, E_RESULT result, Action<TReply> apply) where TRequest : Packet where TReply : Packet
    {
        // The reply is unlocked and logged before the development is abandoned. On success the
        // manager's handler alone deals with the development.
        Take<TRequest, TReply>(reply, result, apply);
        if (result != E_RESULT.SUCCESSED)
            MoonstoneManager.instance.AbandonDevelopment();
    }
}
