/*
 * Carries a purchase from the order to its effects on the client. An order may start with a limit
 * check, whose reply either opens the purchase popup or sends the order itself. The order's reply
 * releases the lock, restores the quest and then goes to BookPurchase or ShowRefusal. The ordered
 * index is kept in a static field between request and reply, because a refusal is explained by
 * what was ordered. The remaining handlers copy limits, price steps and mileage from the server
 * into the shop manager and the user data.
 */
using BNetwork;

/// <summary>The shop's requests and replies. This part buys products, and takes the notices of limits, prices and mileage.</summary>
public static partial class PacketFlow_Shop
{
    /// <summary>
    /// Index of the order under way, 0 when there is none. Set by Send_CS_ShopBuyProduct and
    /// cleared by the reply.
    /// </summary>
    private static uint s_ShopBuyProductIndex;

    /// <summary>The selected character has bought something.</summary>
    public static XAction<SC_ShopBuyProduct> OnItemPurchaseCompleted { get; } = new();

    private static ShopManager Shop => ShopManager.instance;
    /// <summary>
    /// Read anew at each use, so a change of character between order and reply shows up when the
    /// reply is compared with it.
    /// </summary>
    private static long Buyer => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    /// <param name="userCash">The part of a cash price that the account pays.</param>
    public static void Send_CS_ShopBuyProduct(uint productIndex, int orderCount, long characterNumber, int userCash)
    {
        var request = new CS_ShopBuyProduct
        {
            shopProductIndex = productIndex,
            orderCount = (ushort)orderCount,
            charNo = characterNumber,
            reqUseUserCash = userCash,
            priceIncrementProductPurchaseCount = Shop.GetPurchaseCountForIncrement(productIndex),
        };
        // Set before sending, so the handler is in place once the lock starts to run. Without a
        // reply, it is what restores the quest.
        PacketLock<CS_ShopBuyProduct>.OnTimeOver = Shop.RestoreQuest;
        // The index is stored only when the request was accepted for sending; a rejected second
        // order therefore can't overwrite the index of the first.
        if (PacketFlow.LockAndSend(request))
            s_ShopBuyProductIndex = productIndex;
    }

    public static void Recv_SC_ShopBuyProduct(SC_ShopBuyProduct reply)
    {
        PacketLock<CS_ShopBuyProduct>.Unlock();
        Shop.RestoreQuest();
        // Copied and cleared before the result is examined, so the refusal works on its own copy
        // and no later reply meets an old index.
        var ordered = s_ShopBuyProductIndex;
        s_ShopBuyProductIndex = 0;

        var isBought = reply.eResult is E_RESULT.SUCCESSED or E_RESULT.SUCCESSED_REWARD_TO_MAIL;
        // A reward sent by mail counts as bought too. A purchase for a character who is no longer
        // selected is not booked: it falls through, ends the box state and shows no refusal.
        if (isBought && reply.resultReward.charNo == Buyer)
        {
            BookPurchase(reply);
            return;
        }

        BoxOpenDirector.IsRunning = false;
        if (!isBought)
            ShowRefusal(reply, ordered);
    }

    /// <summary>One unit is bought if the server agrees; first the player is asked about diamonds that make up for missing rubies.</summary>
    public static void CS_ShopPurchaseLimitCheck(uint productIndex) =>
        PacketFlow.LockAndSend(new CS_ShopPurchaseLimitCheck { shopProductIndex = productIndex, orderCount = 1, charNo = Buyer });

    public static void SC_ShopPurchaseLimitCheck(SC_ShopPurchaseLimitCheck reply)
    {
        PacketLock<CS_ShopPurchaseLimitCheck>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // With a price of 100 and 60 in cash the popup opens; with 100 in cash the order goes
            // out at once and asks for no account cash. A product without a row matches no pattern
            // and is ordered directly as well.
            if (ShopProductDataTable.instance.GetData(reply.shopProductIndex)?.PriceInfo is { PriceType: E_PRICE_TYPE.CASH } price
                && UserDataStorage.AccountInfo.Value.SelectedCharacterCash < price.Price)
            {
                UIManager.instance.Open<UI_Purchase_Popup>().UpdateView(reply.shopProductIndex, 1, description: null);
            }
            else
            {
                Send_CS_ShopBuyProduct(reply.shopProductIndex, 1, Buyer, 0);
            }
            return;
        }

        GameServerHandler.LogOnFail(reply, reply.result);
        // A refused check ends the attempt, so the quest is restored here. After an accepted one,
        // the reply to the order does it.
        Shop.RestoreQuest();
    }

    public static void Recv_SC_ShopPurchaseLimitList(SC_ShopPurchaseLimitList notice)
    {
        foreach (var limit in notice.purchaseLimits)
            Shop.SetPurchaseLimitInfo(limit);
        // Each notice stores its limits, but listeners hear of it only when count is 0, which
        // spares them a refresh for the other notices.
        if (notice.count == 0)
            ShopManager.OnPurchaseInfoChanged.DoEach();
    }

    public static void SC_ShopPriceIncrementInfo(SC_ShopPriceIncrementInfo notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            Shop.UpdatePriceInformations(notice.shopPriceIncrementInfoNum, notice.shopPriceIncrementInfo);
    }

    public static void SC_MileageInit(SC_MileageInit notice)
    {
        var mileage = UserDataStorage.MileageInfo.Value;
        // Emptied first, so tracks the notice doesn't name do not survive. Finished tracks are
        // written next and running ones last; an index found in both lists ends with its progress
        // value.
        mileage.Clear();
        foreach (var index in notice.doneIndex)
            mileage.UpdateMileage(index, MileageInformation.ProgressDone);
        UpdateMileages(notice.progress);
    }

    public static void SC_MileageProgress(SC_MileageProgress notice) => UpdateMileages(notice.progress);

    public static void SC_MileageDone(SC_MileageDone notice) => UserDataStorage.MileageInfo.Value.UpdateMileage(notice.doneIndex, MileageInformation.ProgressDone);

    private static void UpdateMileages(MileageProgress[] tracks)
    {
        foreach (var track in tracks)
            UserDataStorage.MileageInfo.Value.UpdateMileage(track.progressIndex, track.progressValue);
    }

    /// <summary>
    /// Runs only for a purchase by the selected character. The inventory is updated first, so the
    /// steps after it can already find the new items.
    /// </summary>
    private static void BookPurchase(SC_ShopBuyProduct reply)
    {
        var product = reply.shopProductIndex;
        // May be null. The purchase is then booked without a box or an announcement.
        var row = ShopDisplayDataTable.instance.GetData(product);
        // Only the shop's window has a stage for it.
        var opensBox = row is { HasOpenAnimation: true } && PacketFlow.TryGetScreen<UI_Shop>(out var shop) && shop.IsLive;
        // Raised before the inventory changes, so whoever reacts to that change already sees the
        // box as running.
        if (opensBox)
            BoxOpenDirector.IsRunning = true;

        UserDataStorage.ItemInventoryInfo.Value.OnSA_ShopBuy(reply);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        // The box takes the place of the announcement, so just one of them follows a purchase.
        if (row is not null && !opensBox)
            AnnouncePurchase(reply, row);
        // Buying from the town shop asks the server for its list again, under the category now
        // chosen.
        if (Shop.IsCurTownProductData(product))
            PacketFlow.CS_TownShopProductList(Shop.m_TownShopCategoryIndex, showlock: true);
        OnItemPurchaseCompleted.DoEach(reply);
        Shop.GoOnWith(product);
        SpecialPackageManager.instance.OnBought(product);
        UserDataStorage.ConditionalPackageInfo.Value.OnBuyProduct(product);
        UserDataStorage.ConditionalPackageInfo.NotifyValueChange(ParameterType.None);
    }

    private static void AnnouncePurchase(SC_ShopBuyProduct reply, ShopDisplayData row)
    {
        var isMailed = reply.eResult == E_RESULT.SUCCESSED_REWARD_TO_MAIL;
        UI_BMessageLine.Show(isMailed ? TextEnum.MESSAGE_PacketFlow_Shop_04.Text() : TextEnum.MESSAGE_PacketFlow_Shop_02.Text(row.Name));
        // Mailed rewards pass through here too. The offer to equip appears only if the reward
        // yields at least one item.
        var items = BoxOpenDirector.CreateClientItems(reply.resultReward.rewardInvenItemArr.Select(static stack => stack.invenItem));
        if (items.Count > 0)
            EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, [.. items]);
    }

    /// <summary>
    /// Uses the ordered index for prices and bags; only the price step case reads the product from
    /// the reply.
    /// </summary>
    private static void ShowRefusal(SC_ShopBuyProduct reply, uint ordered)
    {
        switch (reply.eResult)
        {
            case E_RESULT.FAILED_NOT_ENOUGH_CASH:
                Shop.ShowInsufficientCashPopup(ordered);
                break;
            case E_RESULT.FAILED_NOT_ENOUGH_COIN:
                Shop.ShowBuyCoin();
                break;
            case E_RESULT.FAILED_NOT_ENOUGH_GUILD_MARK:
                ShopManager.ShowNotice(TextEnum.MESSAGE_ShopManager_17);
                break;
            // If the product has no row the guard fails, ExpansionFor has no entry for this result
            // either, and the default case logs it.
            case E_RESULT.FAILED_NOT_ENOUGH_MATERIAL when ShopProductDataTable.instance.GetData(ordered) is { PriceInfo: var price }:
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), ShopManager.WithNouns(TextEnum.MESSAGE_ShopManager_07.Text(NameOf(price))));
                break;
            case E_RESULT.FAILED_SHOP_INCREMENT_WRONG_PURCHASE_COUNT_INFO or E_RESULT.FAILED_SHOP_INCREMENT_PASS_RESET_TIME:
                // Orders send the purchase count that the shop manager holds, so the server's
                // count is handed to it before the player is told.
                Shop.UpdatePurchaseCountForIncrement(reply.shopProductIndex, reply.priceIncrementProductPurchaseCountResult);
                ShopManager.ShowNotice(TextEnum.MESSAGE_ShopManager_11);
                break;
            // Reached only by results not caught above. A null from ExpansionFor means that more
            // bag space is no remedy, and the default case takes over.
            case var result when ExpansionFor(result, ordered) is { } expansion:
                Shop.ShowBuyPopup(expansion, isShowShortage: true);
                break;
            default:
                GameServerHandler.LogOnFail(reply, reply.eResult);
                break;
        }
    }

    /// <summary>
    /// ITEM_COIN stands for many different items, so the name comes from the item whose index is
    /// the price's subtype. Other price types have one name each.
    /// </summary>
    private static string NameOf(PriceInformation price) => price.PriceType == E_PRICE_TYPE.ITEM_COIN
        ? ItemDataTable.instance.GetItemFromPool(price.PriceSubType).ItemName
        : UtilCode.GetName(price.PriceType);

    /// <summary>
    /// A full item bag is narrowed down by the product: a moonstone leads to BuyExpandMoonstone. If
    /// BagFor finds no item or another bag, the equipment expansion is offered.
    /// </summary>
    private static ShopItemKey? ExpansionFor(E_RESULT result, uint ordered) => result switch
    {
        E_RESULT.FAILED_NOT_ENOUGH_ITEM_INVEN_SLOT => BagFor(ordered) switch
        {
            InventoryOfCharacter.Bag.Moonstone => ShopItemKey.BuyExpandMoonstone,
            InventoryOfCharacter.Bag.soulitem => ShopItemKey.BuyExpandSoulInventory,
            _ => ShopItemKey.BuyExpandEquip,
        },
        E_RESULT.FAILED_NOT_ENOUGH_RUNE_INVEN_SLOT => ShopItemKey.BuyExpandRune,
        E_RESULT.FAILED_NOT_ENOUGH_COSTUME_INVEN_SLOT => ShopItemKey.BuyExpandCostume,
        E_RESULT.FAILED_NOT_ENOUGH_PET_INVEN_SLOT => ShopItemKey.BuyExpandPet,
        _ => null,
    };

    /// <summary>Where the product goes: moonstones and soul items have bags of their own, but no result that names these.</summary>
    private static InventoryOfCharacter.Bag? BagFor(uint product) =>
        ShopProductDataTable.instance.GetData(product) is { RewardInfo: var reward }
        && UI_RewardPopupUtility.Expand(reward).Find(static entry => entry.invenItemClient is not null)?.invenItemClient is { } item
            ? InventoryOfCharacter.BagOf(item.itemData.Type)
            : null;
}
