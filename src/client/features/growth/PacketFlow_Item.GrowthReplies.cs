/*
 * Brings the client into line with the server's answers to item growth requests. Each handler
 * first releases the lock of its request and stops on a refusal. The usual path then sets the
 * remaining balances, lets the store apply the change and raises the event of the operation. That
 * order matters, since listeners who read the account or the store must find the new state there.
 * Upgrade and decomposition put these steps into delegates for BookThenShow, because a pet effect
 * may go with them.
 */
using Engine;
using static CurrencyType;

// The replies of item growth. The store clears the operation's model before the listeners hear of the result.
public static partial class PacketFlow_Item
{
    private const string PetLevelUpEffect = "FX_Pet_levelup_01", PetReleaseEffect = "FX_Pet_release_01";

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public static void SC_ItemLevelup(SC_ItemGrowLv reply)
    {
        if (!Accepted<CS_ItemGrowLv>(reply, reply.eResult))
            return;

        // The reply carries the balance that is left, not the price: with 500 gold and a price of
        // 120 it brings 380, and that is what is set.
        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_ItemGrowLv(reply);
        Announce(OnItemLevelup, reply.itemSerialMain);
    }

    public static void SC_ItemUpgrade(SC_ItemGrowUpgrade reply)
    {
        if (!Accepted<CS_ItemGrowUpgrade>(reply, reply.result))
            return;

        // IsPet is evaluated as an argument, before Book can run, so it still looks up the target
        // in the store as it was before the upgrade.
        BookThenShow(IsPet(reply.targetItem) ? PetLevelUpEffect : null, true, Book, () => AnnounceNewItem(OnItemUpgrade, reply.newItem));

        void Book()
        {
            Account.SetCurrencies((Gold, reply.remainCoin));
            Store.OnSC_ItemGrowUpgrade(reply);
        }
    }

    public static void SC_ItemCompose(SC_ItemGrowCompose reply)
    {
        if (!Accepted<CS_ItemGrowCompose>(reply, reply.eResult))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_ItemGrowCompose(reply);
        AnnounceNewItem(OnItemCompose, reply.newItem);
    }

    public static void SC_ItemOverLevel(SC_ItemGrowOverLv reply)
    {
        if (!Accepted<CS_ItemGrowOverLv>(reply, reply.eResult))
        {
            // The bag ignores clicks while an over-level runs. After a refusal nothing else in
            // this method would give it back to the player, so the flag is cleared before leaving.
            UI_DevelopmentWindow.IgnoresBag = false;
            return;
        }

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_ItemGrowOverLv(reply);
        Announce(OnItemOverLevel, reply.itemSerialMain);
    }

    public static void SC_ItemMagicEnchant(SC_ItemMagicEnchant reply)
    {
        if (!AcceptedSilently<CS_ItemMagicEnchant>(reply.result))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_ItemMagicEnchant(reply);
        Announce(OnItemMagicEnchant, reply.itemSerial);
    }

    public static void SC_ItemSuccession(SC_ItemSuccession reply)
    {
        if (!AcceptedSilently<CS_ItemSuccession>(reply.result))
            return;

        // The price of a succession is not fixed to gold: the reply names the price type, which is
        // converted to the currency whose remaining amount is set.
        Account.SetCurrencies((UtilCode.ConvertToCurrencyType((E_PRICE_TYPE)reply.requiredPriceType), reply.requiredPriceRemain));
        Store.OnSC_ItemSuccession(reply);
        NotifyStore();

        // The glow goes with the enchantment.
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.UpdateEquipEffect(E_CHARACTER_EQUIP_SLOT.WEAPON);
        Announce(OnItemSuccession, reply.afterItemSerial);
    }

    public static void SC_ItemAttributeSuccession(SC_ItemAttributeSuccession reply)
    {
        if (!Accepted<CS_ItemAttributeSuccession>(reply, reply.result))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin), (CharacterCash, reply.remainCharCash), (UserCashPaid, reply.remainUserCash), (UserCashFree, reply.remainUserCashBonus));
        Store.OnSC_ItemAttributeSuccession(reply);
        NotifyStore();
        Announce(OnItemSuccession, reply.afterItemSerial);
    }

    public static void SC_ItemOptionTransfer(SC_ItemOptionTransfer reply)
    {
        if (!Accepted<CS_ItemOptionTransfer>(reply, reply.eResult))
            return;

        Account.SetCurrencies((UserCashPaid, reply.remainUserCash), (UserCashFree, reply.remainUserCashBonus), (CharacterCash, reply.remainCharCash));
        Store.OnSC_ItemOptionTransfer(reply);
        NotifyStore();
        OnItemOptionTransfer.DoEach(reply.itemSerialMain);
    }

    public static void SC_ItemDecomposition(SC_ItemDecomposition reply)
    {
        if (!Accepted<CS_ItemDecomposition>(reply, reply.result))
        {
            // Listeners hear of a refusal too, with its result, so whoever waits for the outcome
            // is not left waiting.
            OnItemDecomposition.DoEach(reply.result);
            return;
        }

        // The first entry stands for the whole batch, and a null or empty list counts as no pets.
        // This and OnPetBreak come before Book, while the pets can still be looked up in the
        // store.
        var releasesPets = reply.itemSerialVec is [var first, ..] && IsPet(first.itemSerial);
        if (releasesPets)
            OnPetBreak.DoEach(reply.itemSerialVec);
        // A single pet passes the effect; a decomposition sent from a list has set
        // ItemDecompositionAll and passes null.
        BookThenShow(releasesPets && !ItemDecompositionAll ? PetReleaseEffect : null, false, Book, Show);

        void Book()
        {
            Store.OnSC_ItemGrowDecomposition(reply);
            PacketFlow.UpdateRewardInvenResult(reply.rewards);
        }

        void Show()
        {
            UI_RewardItem_Popup.DisplayReward(reply.rewards, 0, null);
            OnItemDecomposition.DoEach(reply.result);
        }
    }

    public static void SC_ItemPolishLevelup(SC_ItemPolishGrowLv reply)
    {
        if (!Accepted<CS_ItemPolishGrowLv>(reply, reply.eResult))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_ItemGrowPolishLevelup(reply);
        Announce(OnItemPolishLevelup, reply.itemSerialMain);
    }

    public static void SC_ItemPolishOptionOpen(SC_ItemPolishOptionOpen reply)
    {
        // The condition also does work: once the reply is accepted, SetPolishOption writes the
        // option. A refusal, a missing item or a socket out of range ends here, and in each case
        // the lock is already released.
        if (!Accepted<CS_ItemPolishOptionOpen>(reply, reply.eResult) || SetPolishOption(reply.itemSerial, reply.optionIndex, reply.polishOption) is not { } item)
            return;

        (item.Polishing.Exp, item.Polishing.Level) = (reply.exp, reply.lv);
        NotifyStore();
        OnItemPolishOptionOpen.DoEach(reply.optionIndex);
        UIManager.instance.New<UI_PolishingActivePopup>().UpdateView(item, reply.optionIndex);
        UI_EquipDevelopment_Base.ShowGain(item);
    }

    public static void SC_ItemPolishOptionChange(SC_ItemPolishOptionChange reply)
    {
        if (!Accepted<CS_ItemPolishOptionChange>(reply, reply.eResult))
            return;

        Store.OnSC_ItemGrowPolishOptionChange(reply);
        NotifyStore();
        // An open popup takes the offered option through the event. Without one the question is
        // queued as a window, and the delegate keeps the reply until it is opened.
        if (PacketFlow.TryGetScreen<UI_PolishingOptionChange_Popup>(out _))
            OnItemPolishOptionChange.Do(reply.itemSerial, reply.optionIndex, reply.polishOption);
        else
            GameApp.instance.OpeningQueue.AddWindow(() => AskAgain(reply));
    }

    /// <summary>The player has left the game before he took or refused the option.</summary>
    private static UI_PolishingOptionChange_Popup? AskAgain(SC_ItemPolishOptionChange offer)
    {
        // Checked when the window is due and not when the reply came, as the item may have gone in
        // the meantime.
        if (Store.GetInvenItemClient(offer.itemSerial) is not { } item)
            return null;

        var popup = UIManager.instance.New<UI_PolishingOptionChange_Popup>();
        popup.UpdateView(item);
        OnItemPolishOptionChange.Do(offer.itemSerial, offer.optionIndex, offer.polishOption);
        return popup;
    }

    public static void SC_ItemPolishOptionChangeCommit(SC_ItemPolishOptionChangeCommit reply)
    {
        if (!Accepted<CS_ItemPolishOptionChangeCommit>(reply, reply.eResult))
            return;

        // The option from the reply is written whether the player took or refused the change, so
        // the server decides what the socket holds. A missing item is passed over, and the event
        // is still raised.
        SetPolishOption(reply.itemSerial, reply.optionIndex, reply.polishOption);
        NotifyStore();
        OnItemPolishOptionChangeCommit.DoEach(reply.itemSerial);
    }

    public static void SC_ItemSoulStoneAttach(SC_ItemSoulStoneAttach reply)
    {
        if (!AcceptedSilently<CS_ItemSoulStoneAttach>(reply.result))
            return;

        Store.OnSC_ItemSoulStoneAttach(reply);
        NotifyStore();
        OnSoulStoneEquip.DoEach(reply.mainItemSe);
    }

    public static void SC_ItemSoulStoneDetach(SC_ItemSoulStoneDetach reply)
    {
        if (!AcceptedSilently<CS_ItemSoulStoneDetach>(reply.result))
        {
            // The lock is already released here. Lack of gold is the one refusal with an answer of
            // its own, the offer to buy coins; others end silently.
            if (reply.result == E_RESULT.FAILED_NOT_ENOUGH_COIN)
                ShopManager.instance.ShowBuyCoin();
            return;
        }

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_ItemSoulStoneDetach(reply);
        NotifyStore();
        OnSoulStoneEquip.DoEach(reply.mainItemSe);
    }

    public static void SC_SoulStoneGrowLv(SC_SoulStoneGrowLv reply)
    {
        if (!AcceptedSilently<CS_SoulStoneGrowLv>(reply.eResult))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_SoulStoneGrowLv(reply);
        NotifyStore();
        Announce(OnSoulStoneLevelUp, reply.soulStoneSerialMain);
    }

    public static void SC_SoulStoneUpgrade(SC_SoulStoneUpgrade reply)
    {
        if (!AcceptedSilently<CS_SoulStoneUpgrade>(reply.eResult))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_SoulStoneUpgrade(reply);
        NotifyStore();
        Announce(OnSoulStoneUpgrade, reply.soulStoneMain);
    }

    public static void SC_SoulStoneCarve(SC_SoulStoneCarve reply)
    {
        if (!AcceptedSilently<CS_SoulStoneCarve>(reply.eResult))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_SoulStoneCarve(reply);
        NotifyStore();
        Announce(OnSoulStoneCraft, reply.soulStoneMain);
    }

    public static void SC_SoulStoneCarveRollback(SC_SoulStoneCarveRollback reply)
    {
        if (!AcceptedSilently<CS_SoulStoneCarveRollback>(reply.eResult))
            return;

        Store.SC_SoulStoneCarveRollback(reply);
        NotifyStore();
        Announce(OnSoulStoneCarveRollback, reply.soulStoneMain);
    }

    public static void SC_ItemAttributeGrowLv(SC_ItemAttributeGrowLv reply)
    {
        if (!Accepted<CS_ItemAttributeGrowLv>(reply, reply.eResult))
            return;

        Account.SetCurrencies((Gold, reply.remainCoin));
        Store.OnSC_ItemAttributeGrowLv(reply);
        NotifyStore();
        OnItemAttributeLevelup.DoEach(reply.itemSerialMain);
    }

    public static void SC_ItemChangeRandomOption(SC_ChangeRandomOption reply)
    {
        if (!Accepted<CS_ChangeRandomOption>(reply, reply.eResult))
            return;

        // The request can spend cash on locked options, so the cash balances come back along with
        // the gold.
        Account.SetCurrencies((Gold, reply.remainCoin), (CharacterCash, reply.remainCharCash), (UserCashPaid, reply.remainUserCash), (UserCashFree, reply.remainUserCashBonus));
        Store.OnSC_ItemRandomOptionChange(reply);
        OnItemRandomOptionChange.DoEach();
        EquipDirectlyManager.instance.ValidateCandidates();
        UIManager.instance.GetOrNew<UI_OptionChange_Popup>().Init(reply.itemSerialMain);
    }

    public static void SC_ItemChangeRandomOptionRollback(SC_ChangeRandomOptionRollback reply)
    {
        // The type of the reply is the key of the lock here, because the request method locks
        // under it. With the type of the request, the lock would remain.
        if (!Accepted<SC_ChangeRandomOptionRollback>(reply, reply.eResult))
            return;

        Store.OnSC_ItemRandomOptionChangeRollback(reply);
        OnItemRandomOptionChange.DoEach();
        EquipDirectlyManager.instance.ValidateCandidates();
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }

    /// <summary>Releases the request's lock, and tells the player of a refusal.</summary>
    private static bool Accepted<TRequest>(Packet reply, E_RESULT result) where TRequest : Packet
    {
        // Released before the result is looked at, so that a refusal does not block the next
        // request. The type argument has to be the one the request was locked under, since each
        // type has its own lock.
        PacketLock<TRequest>.Unlock();
        return Succeeded(reply, result);
    }

    /// <summary>
    /// For handlers that keep a refusal to themselves or answer it on their own: the result is only
    /// compared, and Succeeded is not called.
    /// </summary>
    private static bool AcceptedSilently<TRequest>(E_RESULT result) where TRequest : Packet
    {
        PacketLock<TRequest>.Unlock();
        return result == E_RESULT.SUCCESSED;
    }

    /// <summary>
    /// An unknown serial gives null, which is unequal to PET, so the answer is false. It reads the
    /// present state of the store, so ask before the item is dropped from it.
    /// </summary>
    private static bool IsPet(int serial) => Store.GetInvenItemClient(serial)?.itemData.Type == E_ITEM_TYPE.PET;

    private static void Announce(XAction<int> growth, int serial)
    {
        // Listeners run first, and the candidates are validated afterwards. The store is not
        // notified here; handlers that need it call NotifyStore beforehand.
        growth.DoEach(serial);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    /// <summary>A new weapon may bring other attacks.</summary>
    private static void AnnounceNewItem(XAction<int, int> growth, InvenItem item)
    {
        // The store is notified and the controller data renewed before the growth event, so that
        // its listeners find the new item and its attacks in place.
        NotifyStore();
        CharacterManager.instance.UpdateControllerData(Account.SelectedCharacterNumber, forceUpdateCooltime: false);
        growth.DoEach(item.itemSerial, 0);
        EquipDirectlyManager.instance.ValidateCandidates();
    }

    /// <summary>Null when there is no such item or socket.</summary>
    private static InvenItemClient? SetPolishOption(int serial, byte socket, uint option)
    {
        // The socket is a byte and cannot be negative, so the upper bound is enough: with 3
        // options, socket 2 passes and 3 gives null.
        if (Store.GetInvenItemClient(serial) is not { } item || socket >= item.Polishing.OptionIndices.Length)
            return null;

        item.Polishing.OptionIndices[socket] = option;
        // Has to follow the write, so that the new option is among the indices it validates.
        item.Polishing.ValidateOptionIndices();
        return item;
    }
}
