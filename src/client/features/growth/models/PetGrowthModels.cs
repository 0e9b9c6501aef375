/*
 * Holds the growth rules for pets and for what they wear. The pet model works apart from the item
 * level curves: it compares levels with the pet table, and FoodOf supplies the list of items that
 * a pet eats, which both the inventory filter and CheckLevelUpItem use. The filter follows
 * ItemPartType, so a screen has to set the tab before it asks. The two equipment models inherit
 * their curves, costs and packets, and ask PetManager whether a piece is worn.
 */
using static E_ITEM_SUB_TYPE;

/// <summary>Which pets can be levelled and what they eat. It costs nothing.</summary>
public sealed class ItemGrowInfo_PetLevelup : ItemGrowInfo_Base
{
    /// <summary>The tab that the pet screen shows.</summary>
    public ItemPartTypes ItemPartType { get; set; }

    public override long CalcMaterialsValue_Cost() => 0;

    public bool CanBeMaterial(InvenItemClient? item) => item?.itemData is { Type: E_ITEM_TYPE.PET_MATERIAL, SubType: USE_PET_EXPUP };

    public bool CanBeMain(InvenItemClient? item) => item?.itemData.Type == E_ITEM_TYPE.PET;

    /// <summary>
    /// Null fails the pattern, which is why the arms of IsVisible_In_Inventory can use item! after
    /// this check.
    /// </summary>
    public bool BaseCheck(InvenItemClient? item) => item is { nEpochTimeExpire: < 1, EquippedSoulStoneCount: 0 };

    public bool IsMaxLevel(InvenItemClient? item) => item is not null && item.level >= PetDataTable.instance.GetMaxLevel(item.grade);

    public bool CanLevelUpPet(InvenItemClient? item) => BaseCheck(item) && CanBeMain(item) && !IsMaxLevel(item);

    /// <summary>
    /// A null food list passes the "!= false" test, so without a main pet all pet food is shown.
    /// For a pet that eats 11 and 12, item 13 is hidden.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => BaseCheck(item) && ItemPartType switch
    {
        ItemPartTypes.PET_MATERIAL => CanBeMaterial(item) && FoodOf(MainItem)?.Contains(item!.itemData.Index) != false,
        ItemPartTypes.PET_EQUIPMENT => item!.itemData.Type.IsPetEquipmentType(),
        ItemPartTypes.PET => CanLevelUpPet(item),
        _ => false,
    };

    /// <param name="fixItem">Becomes what the player holds of the pet's food, when the material is none of it.</param>
    public bool CheckLevelUpItem(InvenItemClient targetPet, InvenItemClient materialItem, ref InvenItemClient? fixItem)
    {
        // A pet without a food list is refused here, and fixItem keeps what the caller put in.
        if (FoodOf(targetPet) is not { } food)
            return false;
        if (food.Contains(materialItem.itemData.Index))
            return true;

        var held = Store.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items;
        // The order of the food list decides, not that of the bag: with food 12, 11 and a bag
        // holding 11, 12, the result is 12. It becomes null when the player holds none.
        fixItem = food.SelectMany(index => held.Where(item => item.index == index)).FirstOrDefault();
        return false;
    }

    private static List<int>? FoodOf(InvenItemClient? pet) => pet is null ? null : PetDataTable.instance.GetInfoData(pet.itemData.Index)?.ItemIndexList;
}

/// <summary>The level-up of what pets wear, which takes pieces and essences of its own kind only.</summary>
public sealed class ItemGrowInfo_PetEquipLevelup : ItemGrowInfo_ItemCurve
{
    private E_ITEM_SUB_TYPE MainEssence => MainItem is null ? NONE : GrowthRules.PetEssenceOf(MainItem.itemData.SubType);

    public override bool CanBeMain(InvenItemClient item) => item.itemData.Type == E_ITEM_TYPE.PET_EQUIP;

    public override bool CanBeEssence(InvenItemClient item) => MainEssence != NONE && item.itemData.Type == E_ITEM_TYPE.PET_ESSENCE && item.itemData.SubType == MainEssence;

    /// <summary>
    /// A piece matches when its sub type leads to the same essence as the main item's. The test for
    /// NONE keeps two items without an essence from counting as a match.
    /// </summary>
    public bool CanBeMaterial(InvenItemClient item) => CanBeEssence(item) || (MainEssence != NONE && GrowthRules.PetEssenceOf(item.itemData.SubType) == MainEssence);

    public bool CanLevelUp(InvenItemClient? item) => item is not null && CanBeMain(item) && !ItemDataTable.CheckItemMaxLevel(item);

    /// <summary>
    /// The base has already ruled out null, expired items and materials that give no experience;
    /// this narrows the rest to the main item's kind.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => base.IsVisible_In_Inventory(item) && (MainItem is null || CanBeMaterial(item!));

    /// <summary>
    /// The inherited filter calls this, so pieces that pets wear are not offered as materials.
    /// </summary>
    public override bool IsEquipped(InvenItemClient item) => PetManager.instance.IsEquippedItem(item);

    /// <summary>
    /// Without a main item there is nothing to send, so callers have to expect null.
    /// </summary>
    public override CS_ItemGrowLv? CreatePacket() => MainItem is null ? null : base.CreatePacket();
}

/// <summary>The upgrade of what pets wear.</summary>
public sealed class ItemGrowInfo_PetEquipUpgrade : ItemGrowInfo_Upgrade
{
    public override bool IsEquipped(InvenItemClient item) => PetManager.instance.IsEquippedItem(item);
}
