/*
 * Decides whether an item is listed under a given filter; SortForce calls IsFilterPassed while it
 * walks the bag. The item has to pass the growth's own visibility test, the costume series, the
 * grade cap, the sub-tab and last the tab itself in IsOnTab. Growth gathers what the tab rules
 * need from the character screen: the kind of growth and the item chosen for it. It is built anew
 * at each call of IsFilterPassed, so the answer follows the screen's present state.
 */
using Engine;
using static E_ITEM_SUB_TYPE;
using ItemType = E_ITEM_TYPE;

// Which items a tab lists. While an item is being grown, the essences and stones that can feed it are listed beside the gear.
public sealed partial class InvenItemInformation
{
    /// <summary>
    /// While upgrading or composing, grade 6 is still listed and grade 7 is not.
    /// </summary>
    private const int HighestGrade = 7;

    /// <summary>
    /// The tests are joined with &amp;&amp; and stop at the first failure. A FilterSubTabIndex of 0
    /// or less switches the sub-tab test off; with 2, the item's filterIndex must be 2.
    /// </summary>
    public bool IsFilterPassed(Filter filter, InvenItemClient item)
    {
        var growth = new Growth(filter.ItemGrowType);
        return IsFilterPassed_ByGrowType(growth.Type, item) && IsInSeries(filter, item)
            && (item.grade < HighestGrade || growth.Type is not (ItemGrowTypes.ItemUpgrade or ItemGrowTypes.ItemCompose))
            && (filter.FilterSubTabIndex <= 0 || filter.FilterSubTabIndex == item.itemData.filterIndex)
            && IsOnTab(filter, growth, item);
    }

    /// <summary>
    /// A growth type without info gives null, which is not false, so it hides nothing.
    /// </summary>
    public bool IsFilterPassed_ByGrowType(ItemGrowTypes growType, InvenItemClient item) => UserDataStorage.GetItemGrowInfo(growType)?.IsVisible_In_Inventory(item) != false;

    /// <summary>
    /// Off the costume series tab, or with no series above 0 chosen, the item passes without a wiki
    /// lookup.
    /// </summary>
    private static bool IsInSeries(Filter filter, InvenItemClient item) => filter is not { ItemPartType: ItemPartTypes.CostumeSeries, CostumeSeriesIndex: > 0 }
        || WikiDataTable.instance.GetCostueSeriesIndexByWikiIndex(item.itemData.refWikiGroupItemIndex) == filter.CostumeSeriesIndex;

    private static bool IsOnTab(Filter filter, Growth growth, InvenItemClient item)
    {
        // COSTUME_ESSENCE names both a type and a sub-type; the bare name in the patterns below is
        // the sub-type, through the using static.
        var (type, subType) = (item.itemData.Type, item.itemData.SubType);
        // Subweapons and ethos weapons are taken by sub-type alone. On the weapon tab, a Main
        // whose EssenceOverLvCntLimit is 0 shuts out over-level essences; without a Main the value
        // is null, which is not 0, and TakesOverLevel decides. The costume tab works by exclusion,
        // so it relies on BagShownBy having picked the costume bag. A tab without an arm, such as
        // None, lists what passed the earlier tests.
        return filter.ItemPartType switch
        {
            ItemPartTypes.WEAPON => (type, subType) switch
            {
                (ItemType.EQUIP, EQUIP_WEAPON) or (_, EQUIP_SUBWEAPON or EQUIP_ETHOS_WEAPON) => true,
                (ItemType.ESSENCE, ESSENCE_WEAPON or ESSENCE_SUBWEAPON or ESSENCE_ETHOS_WEAPON) => growth.TakesEssences,
                (ItemType.ESSENCE_OVERLV, ESSENCE_OVERLV_WEAPON) => growth.Main?.itemData.EssenceOverLvCntLimit != 0 && growth.TakesOverLevel(item),
                _ => growth.TakesStones && type == ItemType.MATERIAL && subType.IsAttributeStoneWeapon(),
            },
            ItemPartTypes.ARMOR => (type, subType) switch
            {
                (ItemType.ESSENCE, ESSENCE_ARMOR) => growth.TakesEssences,
                (ItemType.ESSENCE_OVERLV, ESSENCE_OVERLV_ARMOR) => growth.TakesOverLevel(item),
                _ => type == ItemType.EQUIP && subType.IsArmor(),
            },
            ItemPartTypes.ACCESSORY => (type, subType) switch
            {
                (ItemType.ESSENCE, ESSENCE_ACCESSORY) => growth.TakesEssences,
                (ItemType.ESSENCE_OVERLV, ESSENCE_OVERLV_ACCESSORY) => growth.TakesOverLevel(item),
                (ItemType.MATERIAL, _) => growth.TakesStones && subType.IsAttributeStoneAccessory(),
                _ => type == ItemType.EQUIP && subType.IsAccessory(),
            },
            ItemPartTypes.MATERIAL => type is ItemType.MATERIAL or ItemType.USE or ItemType.PARTICLE or ItemType.CRAFT_DESIGN
                && !item.itemData.IsAttribuateStone && (filter.MaterialSubType == NONE || filter.MaterialSubType == subType),
            ItemPartTypes.SOULSTONE => IsOnSoulStoneTab(growth, item),
            ItemPartTypes.WING => (type, subType) is (ItemType.EQUIP, EQUIP_WING) || growth.IsOpen && (type, subType) is (ItemType.ESSENCE, ESSENCE_WING),
            ItemPartTypes.COSTUME => (type, subType) is not ((ItemType.COSTUME, COSTUME_WEAPON or COSTUME_WING) or (ItemType.COSTUME_ESSENCE, not COSTUME_ESSENCE)),
            ItemPartTypes.FACE => (type, subType) is (ItemType.COSTUME, COSTUME_FACE),
            ItemPartTypes.CostumeSeries => (type, subType) is not (ItemType.COSTUME, COSTUME_WEAPON or COSTUME_WING),
            ItemPartTypes.COSTUME_WING => (type, subType) is (ItemType.COSTUME_ESSENCE, COSTUME_ESSENCE) or (ItemType.COSTUME, COSTUME_WING),
            ItemPartTypes.COSTUME_WEAPON => (type, subType) is (ItemType.COSTUME_ESSENCE, COSTUME_ESSENCE) or (ItemType.COSTUME, COSTUME_WEAPON),
            ItemPartTypes.RUNE => type == ItemType.RUNE,
            ItemPartTypes.PET => type == ItemType.PET,
            ItemPartTypes.PET_EQUIPMENT => type.IsPetEquipmentType(),
            ItemPartTypes.PET_MATERIAL => type.IsPetMaterialType(),
            ItemPartTypes.SOUL_WEAPON => type == ItemType.SOUL_ITEM_EQUIP && subType.IsSoulWeapon(),
            ItemPartTypes.SOUL_ARMOR => type == ItemType.SOUL_ITEM_EQUIP && subType.IsSoulArmor(),
            ItemPartTypes.SOUL_MATERIAL => type.IsSoulItemMaterialType(),
            ItemPartTypes.MOONSTONE => type == ItemType.MOONSTONE,
            ItemPartTypes.MOONSTONE_MATERIAL => MoonstoneManager.IsKindOfMoonstoneMaterialItem(item),
            _ => true,
        };
    }

    /// <summary>
    /// Soul stones are held back in one case: decomposition with no item chosen, for stones that
    /// have an owner. Carve dust appears for crafting before an item is chosen. Essences must match
    /// Main: with a SOULSTONE_WING, the wing essence passes and the offence and defence ones do
    /// not. With no growth under way Main is null and all three pass.
    /// </summary>
    private static bool IsOnSoulStoneTab(Growth growth, InvenItemClient item) => item.itemData.Type switch
    {
        ItemType.SOULSTONE => growth.IsOpen || growth.Type != ItemGrowTypes.ItemDecomposition || item.SoulStoneOwner is null,
        ItemType.MATERIAL => !growth.IsOpen && growth.Type == ItemGrowTypes.SoulStone_Craft && item.itemData.SubType == SOULSTONE_CARVE_DUST,
        ItemType.ESSENCE => growth.IsOpen && (item.itemData.SubType, growth.Main?.itemData.SubType)
            is (ESSENCE_SOULSTONE_OFFENCE, null or SOULSTONE_OFFENCE) or (ESSENCE_SOULSTONE_DEFENCE, null or SOULSTONE_DEFENCE)
            or (ESSENCE_SOULSTONE_WING, null or SOULSTONE_WING),
        _ => false,
    };

    /// <summary>The growth that is under way on the character screen, if any.</summary>
    private readonly record struct Growth(ItemGrowTypes Type)
    {
        /// <summary>The item that is being grown, once the player has chosen it.</summary>
        public InvenItemClient? Main { get; } =
            Type != ItemGrowTypes.None && PacketFlow.TryGetScreen<UI_CharacterInfo>(out var screen) && screen.ItemDev.Exists() ? screen.LevelUpMainItem() : null;

        /// <summary>The player is not about to choose the item to grow, so materials may be listed.</summary>
        public bool IsOpen => Type == ItemGrowTypes.None || Main is not null;
        /// <summary>
        /// Polishing lists essences even before its item is chosen.
        /// </summary>
        public bool TakesEssences => IsOpen || Type == ItemGrowTypes.itemPolishing;
        /// <summary>
        /// Goes by the type of growth alone, so attribute stones are listed whether or not Main is
        /// set.
        /// </summary>
        public bool TakesStones => Type == ItemGrowTypes.ItemAttribute;

        /// <summary>
        /// IsOpen with a null Main means that no growth is under way, and then the essence passes.
        /// With a Main the over-level indices must be equal: 3 takes 3, not 4.
        /// </summary>
        public bool TakesOverLevel(InvenItemClient essence) => IsOpen && (Main is null || Main.itemData.ItemOverLevelIndex == essence.itemData.ItemOverLevelIndex);
    }
}
