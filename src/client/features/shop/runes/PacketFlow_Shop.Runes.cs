// The rune shop's offer: renewing it, and buying from it.
public static partial class PacketFlow_Shop
{
    /// <summary>
    /// LockAndSend pairs with the Unlock in the matching Recv method, which is keyed by the same
    /// request type.
    /// </summary>
    public static void Send_CS_RuneShopRenew(bool isPaid, int paidRenewCount, int userCash) =>
        PacketFlow.LockAndSend(new CS_RuneShopRenew { isPaid = isPaid, reqPaidRenewCount = (uint)paidRenewCount, reqUseUserCash = userCash });

    public static void Recv_SC_RuneShopRenew(SC_RuneShopRenew reply)
    {
        // Unlocked before the result is looked at, so that a refused request does not keep the
        // next one from being sent.
        PacketLock<CS_RuneShopRenew>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            RuneShopManager.instance.OnSC_RuneShopRenew(reply);
        else if (reply.result == E_RESULT.FAILED_WRONG_INPUT1)
            ShopManager.ShowNotice(TextEnum.MESSAGE_ShopManager_11);
    }

    public static void Send_CS_RuneShopRenewPriceCheck() => PacketFlow.LockAndSend(new CS_RuneShopRenewPriceCheck());

    public static void Recv_SC_RuneShopRenewPriceCheck(SC_RuneShopRenewPriceCheck reply)
    {
        PacketLock<CS_RuneShopRenewPriceCheck>.Unlock();
        // A failed price check is passed over in silence, and the manager is not told.
        if (reply.result == E_RESULT.SUCCESSED)
            RuneShopManager.instance.OnSC_RuneShopRenewPriceCheck(reply);
    }

    /// <summary>
    /// The index travels as 16 bits, so it has to lie between 0 and 65535 to arrive unchanged.
    /// </summary>
    public static void Send_CS_RuneShopBuyProduct(uint invenIndex, int productIndex) =>
        PacketFlow.LockAndSend(new CS_RuneShopBuyProduct { invenIndex = invenIndex, productIndex = (ushort)productIndex });

    public static void Recv_SC_RuneShopBuyProduct(SC_RuneShopBuyProduct reply)
    {
        PacketLock<CS_RuneShopBuyProduct>.Unlock();
        // Success goes to the manager. A full rune inventory opens the popup that sells more room,
        // marked as opened by a shortage, and too little honor gives a notice. Other failures show
        // nothing.
        if (reply.result == E_RESULT.SUCCESSED)
            RuneShopManager.instance.OnSC_RuneShopBuyProduct(reply);
        else if (reply.result == E_RESULT.FAILED_NOT_ENOUGH_RUNE_INVEN_SLOT)
            Shop.ShowBuyPopup(ShopItemKey.BuyExpandRune, isShowShortage: true);
        else if (reply.result == E_RESULT.FAILED_NOT_ENOUGH_HONOR)
            ShopManager.ShowNotice(TextEnum.MESSAGE_PacketFlow_Shop_03);
    }
}
