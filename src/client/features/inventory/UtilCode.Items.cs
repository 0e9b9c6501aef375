// Whether an item is too good to give away without asking, and how good it is for the selected character.
public static partial class UtilCode
{
    public static bool IsItemToAskForSale(ItemDataBlock.Handle itemData) => itemData.IsNotNull
        && (itemData.Tier >= ClientSetting("ItemTierToAskForSale") || itemData.grade >= ClientSetting("ItemGradeToAskForSale"));

    /// <param name="msgEnum">Becomes the warning, if there is to be one.</param>
    public static bool IsItemToAskForSale(ItemDataBlock.Handle itemData, uint attributeOptionIndex, ref TextEnum msgEnum)
    {
        if (itemData.IsNotNull && AttributeOptionDataTable.instance.GetData((int)attributeOptionIndex)?.AttributeLevel >= ClientSetting("AttributeCheckLevel"))
            msgEnum = TextEnum.UI_DELETE_WARNING_MSG_ATTRIBUTE;
        else if (IsItemToAskForSale(itemData))
            msgEnum = TextEnum.UI_DELETE_WARNING_MSG;
        else
            return false;
        return true;
    }

    public static void CheckItemTierAndGrade(bool bAsk, Action? funcOk, bool isPet = false) =>
        CheckItemTierAndGrade(bAsk, isPet ? TextEnum.UI__PET_SELL_ALERT : TextEnum.UI_DELETE_WARNING_MSG, funcOk);

    /// <summary>Runs the action at once, or when the player has agreed to the warning.</summary>
    public static void CheckItemTierAndGrade(bool bAsk, TextEnum msgEnum, Action? funcOk)
    {
        if (bAsk && funcOk is not null)
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, msgEnum).OnOK = funcOk;
        else
            funcOk?.Invoke();
    }

    /// <summary>What wearing the item would add to total attack or defence, whichever it is made for; 0 for what is worn or cannot be.</summary>
    public static int CalculateStatDelta(InvenItemClient? item)
    {
        if (item is null || CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character || character.Equipments.IsEquipped(item))
            return 0;

        var (worn, subType, status) = (character.Equipments, item.itemData.SubType, new StatusCollection());
        if (item.itemData.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP)
            character.CalcStatusWearing(worn.SoulItem, (int)ItemDataTable.SubTypeToSoulItemSlotIndex(subType), item, status);
        else if (item.itemData.Type == E_ITEM_TYPE.EQUIP && EquipDirectlyManager.FindSlotToWear(item, status) is var slot and not E_CHARACTER_EQUIP_SLOT.MAX)
            character.CalcStatusWearing(worn.Items, (int)slot, item, status);
        else
            return 0;

        var attack = status.GetTotalAttack(character.GetCurrentSkillLevelDatas()) - character.TotalAttack;
        var defence = status.GetTotalDefence() - character.TotalDefence;
        return (item.sort_type, subType) switch
        {
            (ItemPartTypes.WEAPON or ItemPartTypes.SOUL_WEAPON, _) or (_, E_ITEM_SUB_TYPE.EQUIP_ACC_NECK or E_ITEM_SUB_TYPE.EQUIP_ACC_BRACELET) => attack,
            (ItemPartTypes.ARMOR or ItemPartTypes.SOUL_ARMOR, _) or (_, E_ITEM_SUB_TYPE.EQUIP_ACC_RING or E_ITEM_SUB_TYPE.EQUIP_ACC_EARRING) => defence,
            _ => Math.Max(attack, defence),
        };
    }

    /// <summary>The player has what its next enchant level takes.</summary>
    public static bool CanGrowSoulItem(InvenItemClient? item)
    {
        if (item is not { isLock: false, itemData.Type: E_ITEM_TYPE.SOUL_ITEM_EQUIP }
            || SoulItemEnchantDataTable.instance.GetData(item.itemData.SubType, item.itemData.Index, item.enchant_level + 1) is not { IsNotNull: true } next)
            return false;

        var held = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(next.MaterialItemIndex)
            + UserDataStorage.ExchangeSealItemInfo.Value.GetItemCount((uint)next.MaterialItemIndex);
        return held >= next.MaterialItemCount && UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN) >= next.GoldCost;
    }

    /// <summary>A limit that is not set is never reached.</summary>
    private static int ClientSetting(string key) => ClientConfigDataTable.instance.Get(key)?.IntValue ?? int.MaxValue;
}
