using Engine;

// An item that the server reports goes into its bag, and everybody who cares hears of it.
public sealed partial class InventoryOfCharacter
{
    private bool IsSelected => character_number == UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    public InvenItemClient? AddOrUpdate(InvenItem record, bool isInit) => AddOrUpdate(InvenItemClient.Create(record), isInit);

    /// <summary>Returns the held object, which stays the same for an item that was there before. A count of 0 removes the item.</summary>
    /// <param name="isInit">The whole inventory is being sent, so nothing is new to the player.</param>
    public InvenItemClient? AddOrUpdate(InvenItemClient? item, bool isInit)
    {
        if (item is null)
            return null;

        if (isInit && m_itemsBeforeClear.Remove(item.serial, out var former) && former.index == item.index)
        {
            former.SetField(item.ToInvenItem());
            item = former;
        }

        var bag = this[BagOf(item.itemData.Type)];
        if (bag[item.serial] is not { } held)
            return bag.Add(item) ? Welcome(item, isInit) : item;

        var gained = item.stack_count - held.stack_count;
        held.SetField(item);
        if (!isInit && IsSelected)
            PacketFlow_Item.OnPlayerItemAdd.DoEach(held.serial, gained);
        AnnounceUsable(held);

        // The bag is to be sorted anew, and an item without a count goes.
        UpdateItemStackCount(held.serial, (ushort)held.stack_count);
        if (gained > 0 && MoonstoneManager.IsKindOfMoonstoneMaterialItem(held))
            IndicatorManager.MoonstoneIndicatorInformation.AddNewItem(held);
        return held;
    }

    /// <summary>A set's bonus counts the pieces that the character has ever owned.</summary>
    public void RegistNewSetItem(uint itemIndex)
    {
        var (sets, item) = (ItemSetDataTable.instance, ItemDataTable.instance.GetItemFromPool(itemIndex));
        if (item.IsNull || sets.GetSetItem(item.refSetItemIndex) is not { } set || sets.GetSetGroupData_ByItemSetIndex(set.Index) is not { } group)
            return;
        if (CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(character_number) is not { } character
            || character.ItemSetInfo.UsedItemIndices.Contains(itemIndex) || !UtilCode.IsContainCharIndexInLineUp(character.ID, group.CharacterIndex))
            return;

        character.ItemSetInfo.UsedItemIndices.Add(itemIndex);
        IndicatorManager.ItemSetIndicatorInformation.CheckItemSetData(set);
    }

    private InvenItemClient Welcome(InvenItemClient item, bool isInit)
    {
        if (CharacterManager.instance is var characters && characters.Exists() && characters.GetSelectedCharacterObjectData() is { } character
            && SceneManager.instance.CurrentScene?.SceneID != SystemDefine.SCENE_ID_CreateCharacter && !TryWearAgain(character, item) && !isInit && IsSelected)
            PacketFlow_Item.OnPlayerItemAdd.DoEach(item.serial, item.stack_count);
        AnnounceUsable(item);

        // Also from the whole inventory: the news of a piece may have been lost with the connection.
        RegistNewSetItem(item.index);
        if (!isInit)
        {
            MarkNew(item);
            TutorialManager.instance.NewItemAddedToInventory(item);
        }
        IndicatorManager.EquipIndicatorInformation.AddItem(item);
        return item;
    }

    /// <summary>After a reconnect, worn items may have changed.</summary>
    private static bool TryWearAgain(CharacterObjectData character, InvenItemClient item)
    {
        if (!character.Equipments.Items.TryGetEquippedSlot(item, out var slot))
            return false;

        character.Equipments.Items.Equip(slot, item);
        if (CharacterManager.instance.Player is var player && player.Exists())
        {
            player.Controllers.BController.UpdateData(forceUpdateCooltime: false);
            player.CharacterData.CalcStatusCurrent();
        }
        return true;
    }

    /// <summary>Potions that pay for something are gone, but nobody has drunk them.</summary>
    private void AnnounceUsable(InvenItemClient item)
    {
        if (item.itemData.Type != E_ITEM_TYPE.USE || !IsSelected)
            return;

        UserDataStorage.OnItemCountSell.RaiseEach(item.serial, item.stack_count);
        UserDataStorage.OnFieldItemChanged.RaiseEach(item.serial, item.stack_count);
    }

    private static void MarkNew(InvenItemClient item)
    {
        var (type, subType) = (item.itemData.Type, item.itemData.SubType);
        if (type == E_ITEM_TYPE.RUNE || subType == E_ITEM_SUB_TYPE.RUNE_UPGRADE_STONE)
            IndicatorManager.RuneIndicatorInformation.AddNewItem(item);
        else if (type == E_ITEM_TYPE.MATERIAL && subType == E_ITEM_SUB_TYPE.REQUIRED_SCROLL)
            IndicatorManager.ArtifactIndicatorInformation.AddNewItem(item);
        else if (type.IsBelongsToPetInventory())
            IndicatorManager.PetIndicatorInformation.AddItem(item);
        else if (type == E_ITEM_TYPE.MOONSTONE || MoonstoneManager.IsKindOfMoonstoneMaterialItem(item))
            IndicatorManager.MoonstoneIndicatorInformation.AddNewItem(item);
        else if (BagOf(type) == Bag.soulitem)
            IndicatorManager.SoulItemIndicatorInformation.AddNewItem(item);
        else
            IndicatorManager.EquipIndicatorInformation.AddNewItem(item);
    }
}
