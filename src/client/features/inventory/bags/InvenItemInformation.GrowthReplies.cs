/*
 * Carries the server's replies on growing, crafting and buying items over into the inventory
 * store. A growth handler finds the item by its serial, writes the new values, sets or removes the
 * spent materials, and clears the growth data kept for that screen. Replies bring results, not
 * differences, so nothing is worked out here. Replace and OnSC_SoulStoneUpgrade swap one item for
 * another, and must note the old one's slot or socket before it goes. Wing growth, random options
 * and replacement also recalculate the status of a player who wears the item.
 */
using Engine;

// What growing, crafting and trading do to the store. A step for an item that the player does not hold is skipped.
public sealed partial class InvenItemInformation
{
    /// <summary>
    /// Null while no player object stands in the scene; the store is updated all the same, and only
    /// the steps for worn items are left out.
    /// </summary>
    private static CharacterObjectData? PlayerData => CharacterManager.instance.Player is var player && player.Exists() ? player.CharacterData : null;

    public void OnSC_ItemGrowLv(SC_ItemGrowLv reply)
    {
        SetLevel(reply.itemSerialMain, reply.lv, reply.exp);
        RemoveItems(reply.itemSerialMaterialArr);
        UserDataStorage.ItemGrowInfo_LevelUp.Value.Clear();
    }

    public void OnSC_ItemGrowUpgrade(SC_ItemGrowUpgrade reply)
    {
        // An upgrade may leave part of the consumed stack, so the count comes from the reply;
        // composing uses up its second item.
        Replace(reply.targetItem, reply.consumedItem, reply.stackAfterConsume, reply.newItem);
        UserDataStorage.ItemGrowInfo_Upgrade.Value.Clear();
    }

    public void OnSC_ItemGrowCompose(SC_ItemGrowCompose reply)
    {
        Replace(reply.itemSerialMain, reply.itemSerialSub, materialLeft: 0, reply.newItem);
        UserDataStorage.ItemGrowInfo_Compose.Value.Clear();
    }

    public void OnSC_ItemGrowOverLv(SC_ItemGrowOverLv reply)
    {
        // With no such item the assignment is skipped as a whole, as in the other handlers that
        // write through a lookup.
        GetInvenItemClient(reply.itemSerialMain)?.over_level = reply.itemOverLv;
        RemoveItems(reply.itemSerialMaterialArr);
        UserDataStorage.ItemGrowInfo_OverLevel.Value.Clear();
    }

    public void OnSC_ItemMagicEnchant(SC_ItemMagicEnchant reply)
    {
        // The reply gives what is left, not what was spent: a stack of 10 that gave 3 arrives as
        // 7.
        UpdateInvenItemStackCount(reply.magicDustSerial, reply.remainDust);
        UpdateInvenItemStackCount(reply.scrollSerial, reply.remainScroll);
        // The level is kept in a byte, so it has to lie between 0 and 255.
        GetInvenItemClient(reply.itemSerial)?.enchant_level = (byte)reply.magicEnchantLv;
        UserDataStorage.ItemGrowInfo_Strong.Value.Clear();
    }

    public void OnSC_ItemSuccession(SC_ItemSuccession reply)
    {
        // Both levels come from the reply, so what the giving item keeps is the server's decision.
        GetInvenItemClient(reply.afterItemSerial)?.enchant_level = (byte)reply.afterItemMagicEnchantLevel;
        GetInvenItemClient(reply.beforeItemSerial)?.enchant_level = (byte)reply.beforeItemMagicEnchantLevel;
        UserDataStorage.ItemGrowInfo_Succession.Value.Clear();
    }

    public void OnSC_ItemAttributeSuccession(SC_ItemAttributeSuccession reply)
    {
        SetAttribute(reply.afterItemSerial, reply.afterItemAttributeOptionIndex, reply.afterItemAttributeExp);
        SetAttribute(reply.beforeItemSerial, reply.beforeItemAttributeOptionIndex, reply.beforeItemAttributeExp);
        UpdateInvenItemStackCount(reply.itemMaterial.itemSerial, reply.itemMaterial.remainStackCount);
        UserDataStorage.ItemGrowInfo_Succession.Value.Clear();
    }

    public void OnSC_ItemAttributeGrowLv(SC_ItemAttributeGrowLv reply)
    {
        // Any other result leaves the item, its materials and the growth data as they were.
        if (reply.eResult != E_RESULT.SUCCESSED)
            return;

        SetAttribute(reply.itemSerialMain, (uint)reply.attributeOptionIndex, reply.attributeExp);
        UserDataStorage.ItemGrowInfo_Attribute.Value.Clear();
        foreach (var material in reply.itemMaterialArr)
            AnnounceAndSetStack(material.itemSerial, material.remainStackCount);
    }

    public void OnSC_ItemGrowDecomposition(SC_ItemDecomposition reply)
    {
        foreach (var item in reply.itemSerialVec)
            UpdateInvenItemStackCount(item.itemSerial, item.remainItemCount);
        UserDataStorage.ItemGrowInfo_Decomposition.Value.Clear();
    }

    public void OnSC_ItemGrowPolishLevelup(SC_ItemPolishGrowLv reply)
    {
        if (GetInvenItemClient(reply.itemSerialMain) is { } item)
            (item.Polishing.Level, item.Polishing.Exp) = (reply.lv, reply.exp);
        // Two kinds of material: a stack, which gets its remaining count, and single items, which
        // go whole.
        UpdateInvenItemStackCount(reply.stackItemMaterial, reply.remainStackItemMaterialCount);
        RemoveItems(reply.itemSerialMaterialArr);
        UserDataStorage.ItemGrowInfo_Polishing.Value.Clear();
    }

    public void OnSC_ItemGrowPolishOptionChange(SC_ItemPolishOptionChange reply) => UpdateInvenItemStackCount(reply.stackItemMaterial, reply.stackItemMaterialCount);

    public void OnSC_ItemGrowWingLvelUp(SC_ItemWingGrowLv reply)
    {
        SetLevel(reply.itemSerialMain, reply.lv, reply.exp);
        if (GetInvenItemClient(reply.itemSerialMain) is { } wing)
            UtilCode.ArrayCopyAndClearRest(reply.itemLvOptionArr, wing.level_OpenOptions);
        RemoveItems(reply.itemSerialMaterialArr);
        // Follows the new level and options, because the status is worked out from the item as it
        // then stands.
        RecalculateIfWorn(reply.itemSerialMain);
        UserDataStorage.ItemGrowInfo_LevelUp.Value.Clear();
    }

    public void OnSC_ItemRandomOptionChange(SC_ChangeRandomOption reply)
    {
        UpdateInvenItem(reply.itemMain);
        // Has to come after the update, or the status would still count the old options.
        RecalculateIfWorn(reply.itemSerialMain);
        UpdateInvenItemStackCount(reply.itemSerialMaterial, reply.remainMaterialStackCount);
    }

    public void OnSC_ItemRandomOptionChangeRollback(SC_ChangeRandomOptionRollback reply)
    {
        // Brings the item back as a full record. The reply has no material count, so the stack is
        // left alone.
        UpdateInvenItem(reply.itemMain);
        RecalculateIfWorn(reply.itemSerialMain);
    }

    public void OnSC_ItemOptionTransfer(SC_ItemOptionTransfer reply)
    {
        // Both items arrive as full records, so the material is written back like the main item.
        UpdateInvenItem(reply.itemMain);
        UpdateInvenItem(reply.itemMaterial);
    }

    public void OnSC_PetGrowLevelUp(SC_PetGrowLv reply)
    {
        SetLevel(reply.itemSerialMain, reply.lv, reply.exp);
        foreach (var material in reply.itemMaterialArr)
            UpdateInvenItemStackCount(material.itemSerial, material.remainStackCount);
    }

    public void OnSC_ItemSoulStoneAttach(SC_ItemSoulStoneAttach reply)
    {
        var item = GetInvenItemClient(reply.mainItemSe);
        // Frees the stones held so far, so that one missing from the reply does not stay tied to
        // the item.
        item?.ClearSoulStones();
        item?.SetSoulStones(reply.soulStoneSocketArr);
    }

    public void OnSC_ItemSoulStoneDetach(SC_ItemSoulStoneDetach reply) => GetInvenItemClient(reply.mainItemSe)?.SetSoulStones(reply.soulStoneSocketArr);

    public void OnSC_SoulStoneGrowLv(SC_SoulStoneGrowLv reply)
    {
        SetLevel(reply.soulStoneSerialMain, reply.lv, reply.exp);
        RemoveItems(reply.soulStoneSerialMaterialArr);
        UserDataStorage.ItemGrowInfo_SoulStoneLevelup.Value.Clear();
    }

    /// <summary>The better stone has the serial of the old one, and takes its socket.</summary>
    public void OnSC_SoulStoneUpgrade(SC_SoulStoneUpgrade reply)
    {
        // Asked while the old stone is still in the store. For a loose stone the owner is null,
        // and the socket steps below are skipped.
        var owner = GetInvenItemClient(reply.soulStoneMain)?.SoulStoneOwner;
        var socket = owner?.soul_stones.IndexOf(reply.soulStoneMain) ?? -1;
        // Emptied before the removal, so that the socket does not point to a stone that is gone.
        owner?.SetSoulStone(socket, InvenItemClient.Invalid_Serial);
        // Has to come before the update: the new stone has the same serial, and would be the one
        // removed afterwards.
        RemoveItems(reply.soulStoneMain);
        UpdateInvenItem(reply.newSoulStone);
        // The same serial now finds the new stone; if none arrived, the socket stays empty.
        if (GetInvenItemClient(reply.soulStoneMain) is { } stone)
            owner?.SetSoulStone(socket, stone.serial);
        RemoveItems(reply.materialArr);
        UserDataStorage.ItemGrowInfo_SoulStoneUpgrade.Value.Clear();
    }

    public void OnSC_SoulStoneCarve(SC_SoulStoneCarve reply)
    {
        UpdateInvenItem(reply.newSoulStone);
        // Dust is a stack with a rest to keep; any other material is used up, hence 0.
        UpdateInvenItemStackCount(reply.materialSn, reply.isDustMaterial ? reply.materialRemainStackCount : 0);
        UserDataStorage.ItemGrowInfo_SoulStoneCraft.Value.Clear();
    }

    public void SC_SoulStoneCarveRollback(SC_SoulStoneCarveRollback reply)
    {
        // Only a reply that reports a rollback brings a stone to store.
        if (reply.isRollback == 0)
            return;
        UpdateInvenItem(reply.newSoulStone);
        UserDataStorage.ItemGrowInfo_SoulStoneCraft.Value.Clear();
    }

    public void OnSC_SoulItemEnchant(SC_SoulItemEnchant reply)
    {
        // A failure costs the item only if the server says so; otherwise it stays and takes the
        // level from the reply.
        if (!reply.isSuccessEnchant && reply.isDeleteTargetItem)
        {
            if (GetPlayerInventory().Remove(reply.itemSerial))
                SortForce(initComparer: false);
            // Raised even if the bag did not hold the item, and before the material counts below
            // are set.
            OnSoulItemDestory.DoEach();
        }
        // Finds nothing for an item just destroyed, so the level is skipped and only the materials
        // change.
        GetInvenItemClient(reply.itemSerial)?.enchant_level = (byte)reply.newEnchantLevel;
        UpdateInvenItemStackCount(reply.materialItemSerial, reply.materialItemRemainCount);
        UpdateInvenItemStackCount(reply.scrollItemSerial, reply.scrollItemRemainCount);
        UserDataStorage.ItemGrowInfo_SoulItemStrong.Value.Clear();
    }

    public void OnSC_ItemEthosAttachment(SC_ItemEthosAttachment notice)
    {
        // The notice names its character, so the bag is looked up by charNo and passed over when
        // there is none.
        foreach (var attachment in notice.ethosAttachmentArr)
            GetInventory(notice.charNo)?.SetEthosWeaponAttachment(attachment);
    }

    public void OnSC_ItemEthosAttach(SC_ItemEthosAttach reply) => GetPlayerInventory().SetEthosWeaponAttachment(reply.ethosAttachment);

    public void OnSC_ItemEthosDetach(SC_ItemEthosDetach reply) => GetPlayerInventory().SetEthosWeaponAttachment(reply.ethosAttachment);

    public void OnSC_CraftItem(SC_CraftItem reply)
    {
        // A failed craft changes neither currencies nor materials.
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        // Sets each balance to the amount in the reply rather than subtracting a price.
        UserDataStorage.AccountInfo.Value.SetCurrencies(
            (CurrencyType.Gold, reply.remainCoin), (CurrencyType.UserCashPaid, reply.remainUserCash), (CurrencyType.UserCashFree, reply.remainUserCashBonus),
            (CurrencyType.CharacterCash, reply.remainCharCash), (CurrencyType.ArenaCoin, reply.remainArenaCoin), (CurrencyType.Emerald, reply.remainEmerald),
            (CurrencyType.GuildMark, reply.remainGuildMark), (CurrencyType.Opal, reply.remainOpal), (CurrencyType.Sapphire, reply.remainSapphire));
        foreach (var material in reply.itemResults)
            AnnounceAndSetStack(material.itemSerial, material.remainCount);
    }

    public void OnSA_ShopBuy(SC_ShopBuyProduct reply)
    {
        UserDataStorage.AccountInfo.Value.SetCurrencies(reply.resultReward);
        // This is the stack that paid for the purchase; the goods come as records in the next
        // step.
        UpdateInvenItemStackCount(reply.stackItemSerial, reply.stackAfterNum);
        UpdateInvenItem(reply.resultReward.rewardInvenItemArr);
        ShopManager.instance.SetPurchaseLimitInfo(reply.purchaseLimit);
        ShopManager.instance.UpdatePurchaseCountForIncrement(reply.shopProductIndex, reply.priceIncrementProductPurchaseCountResult);
        // Sorted once at the end, when the payment and all the goods are in.
        Sort();
    }

    private static void RecalculateIfWorn(int serial)
    {
        // An item lying in the bag does not count towards the status, so nothing is recalculated
        // for it.
        if (PlayerData is { } player && player.Equipments.Items.IsEquipped(serial))
            player.CalcStatusCurrent();
    }

    private void SetLevel(int serial, int level, long exp)
    {
        if (GetInvenItemClient(serial) is { } item)
            (item.level, item.exp) = (level, exp);
    }

    /// <summary>
    /// Sets option and experience together, since after a succession the experience belongs to the
    /// new option.
    /// </summary>
    private void SetAttribute(int serial, uint optionIndex, long exp)
    {
        var item = GetInvenItemClient(serial);
        item?.SetAttributeIndex(optionIndex);
        item?.AttributeExp = exp;
    }

    /// <summary>The old item's soul stones come free, and the new item is worn in its place.</summary>
    private void Replace(int oldSerial, int materialSerial, int materialLeft, InvenItem newItem)
    {
        // MAX stands for not worn. It also remains when there is no player, because the lookup
        // below is then skipped.
        var (old, slot) = (GetInvenItemClient(oldSerial), E_CHARACTER_EQUIP_SLOT.MAX);
        // Asked before the removal, while the old item can still be found in its slot.
        PlayerData?.Equipments.Items.TryGetEquippedSlot(old, out slot);
        // Has to come before RemoveItems, because a bag's Remove takes the stones in an item's
        // sockets with it.
        old?.ClearSoulStones();
        RemoveItems(oldSerial);
        UpdateInvenItemStackCount(materialSerial, materialLeft);
        UpdateInvenItem(newItem);
        if (PlayerData is not { } player)
            return;

        // Looked up anew, because the reply holds a record and the slot needs the store's own
        // item.
        var item = GetInvenItemClient(newItem.itemSerial);
        if (slot != E_CHARACTER_EQUIP_SLOT.MAX)
            player.Equipments.Items.Equip(slot, item);
        // Asks the whole of Equipments, not Items alone, so an item worn elsewhere goes on to the
        // steps below too.
        if (!player.Equipments.IsEquipped(item))
            return;

        // The pet that walks along has a new coat, too.
        CharacterManager.instance.UpdateCharacterParts(CharacterManager.instance.Player!, isPreview: false);
        // Comes after Equip, so that the status counts the new item.
        player.CalcStatusCurrent();
    }
}
