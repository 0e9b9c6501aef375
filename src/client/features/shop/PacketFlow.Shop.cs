/*
 * Redeems coupons and enlarges a character's bags. A coupon request takes a lock that its reply
 * must release, whereas a slot purchase is sent without one. A successful slot reply first books
 * the remaining currencies and then resizes the one bag it names; a refusal changes no data and
 * only leads to a message or to the diamond shop.
 */
using Bag = InventoryOfCharacter.Bag;

// Coupons, and more room in a bag.
public static partial class PacketFlow
{
    public static void Send_CS_UseCoupon(string couponNum, string zelqoToken) =>
        LockAndSend(new CS_UseCoupon { couponNum = couponNum, zelqoToken = zelqoToken });

    public static void Recv_SC_UseCoupon(SC_UseCoupon reply)
    {
        // Released before any return below, so that a reply which shows no message still lets the
        // next coupon be sent.
        PacketLock<CS_UseCoupon>.Unlock();
        if (string.IsNullOrEmpty(PlatformZelqo.instance.LumoxToken))
            return;

        // A refusal that says nothing else carries code 0, which must not read as "done".
        if (reply.resultCode is D_COUPON.USE_DONE or D_COUPON.VERI_DONE)
            UI_BMessageLine.Show((reply.result == E_RESULT.SUCCESSED ? TextEnum.COUPON_CORRECT : TextEnum.COUPON_INCORRECT).Text());
        else
            ShowCouponResultCode(reply.resultCode);
    }

    /// <summary>Each code has a text of its own name.</summary>
    public static void ShowCouponResultCode(D_COUPON resultCode)
    {
        // The code's member name is looked up in TextEnum: 1104 becomes USED_COUPON. A number with
        // no member has a null name, which fails to parse and ends, like a name without a text, in
        // COUPON_INCORRECT.
        var text = Enum.TryParse<TextEnum>(Enum.GetName(resultCode), out var named) ? named : TextEnum.COUPON_INCORRECT;
        if (text.Text() is { Length: > 0 } line)
            UI_BMessageLine.Show(line);
    }

    /// <summary>
    /// The count travels as a ushort, so it has to lie between 0 and 65535.
    /// </summary>
    public static void Send_CS_ShopBuyCharInventorySlot(long characterNumber, uint shopProductIndex, int count, int userCash) => NetworkManager.instance.SendToGameServer(
        new CS_ShopBuyCharInventorySlot { shopProductIndex = shopProductIndex, charNo = characterNumber, orderCount = (ushort)count, reqUseUserCash = userCash });

    public static void Recv_SC_ShopBuyCharInventorySlot(SC_ShopBuyCharInventorySlot reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            ShowSlotRefusal(reply.eResult);
            return;
        }

        UserDataStorage.AccountInfo.Value.SetCurrencies(
            (CurrencyType.CharacterCash, reply.remainCharCash), (CurrencyType.UserCashPaid, reply.remainUserCash), (CurrencyType.UserCashFree, reply.remainUserCashBonus));
        // Only these item types have a bag to resize; for another type the currencies above are
        // still booked.
        if ((E_ITEM_TYPE)reply.invenType is var type and (E_ITEM_TYPE.EQUIP or E_ITEM_TYPE.COSTUME or E_ITEM_TYPE.RUNE
            or E_ITEM_TYPE.PET_MATERIAL or E_ITEM_TYPE.MOONSTONE or E_ITEM_TYPE.SOUL_ITEM_MATERIAL))
            ResizeBag(reply.charNo, InventoryOfCharacter.BagOf(type), reply.invenItemSize);
    }

    private static void ResizeBag(long characterNumber, Bag kind, int size)
    {
        var store = UserDataStorage.ItemInventoryInfo.Value;
        var bag = store.GetOrCreateInventory(characterNumber)[kind];
        // The reply carries the new total, not the increase: a bag of 50 and a reply of 60 give 10
        // added. An equal size ends here without an event or a message.
        var added = size - bag.size;
        if (added == 0)
            return;

        bag.size = size;
        // The new size is stored before either notice goes out, so listeners read the new value.
        // The pet bag has its own event.
        if (kind == Bag.pet)
            On_SC_ShopBuyCharInventorySlot?.Invoke();
        else
            store.ShopBuyCharInventorySlot();
        if (added > 0)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.ShopManager_100169.Text(added));
    }

    private static void ShowSlotRefusal(E_RESULT result)
    {
        // Two refusals have their own answer; the rest take their text from the error table.
        if (result == E_RESULT.FAILED_NOT_ENOUGH_CASH)
            ShopManager.instance.GotoBuyDiamond();
        else if (result == E_RESULT.FAILED_SHOP_INVEN_SIZE_MAX)
            UI_BMessageBox.Show(TextEnum.MSG_COMMON_07, TextEnum.MESSAGE_PacketFlow_11);
        else
            UI_BMessageBox.Show(TextEnum.MSG_COMMON_07.Text(), ErrorMessageTable.instance.GetDescription(result));
    }
}
