/*
 * Sorts item types and sub types into groups and maps them to the slot, bag, essence, material or
 * growth row that the rest of the client looks up. The mappings build on the group tests, so
 * widening a group such as IsWeapon also changes the materials chosen. Many tests are ranges over
 * enum values and hold only while the members of a group stay next to each other. Kinds without a
 * match give NONE, MAX or a default in some mappings and an exception in others, so check which
 * before calling one with an arbitrary item.
 */
using static E_ITEM_SUB_TYPE;

namespace Brask;

// The groups that kinds of items form, and the slot, bag, essence or row of costs that belongs to each.
public static partial class Extension
{
    /// <summary>
    /// How many consecutive sub types, one per size, each attribute has among the stones. StoneSize
    /// depends on it.
    /// </summary>
    private const int AttributeStoneSizes = 3;

    /// <summary>In the order of the switches in "ItemPolishActiveType".</summary>
    private static readonly E_ITEM_SUB_TYPE[] PolishableSubTypes =
    [
        EQUIP_WEAPON, EQUIP_TOP, EQUIP_BOTTOMS, EQUIP_GLOVES, EQUIP_SHOES, EQUIP_HEAD, EQUIP_ACC_NECK, EQUIP_ACC_RING, EQUIP_SUBWEAPON,
        EQUIP_ACC_EARRING, EQUIP_ACC_BRACELET,
    ];

    /// <summary>
    /// Ethos weapons count here, so they share the polish and attribute materials of ordinary
    /// weapons. Soul weapons do not; they have their own test.
    /// </summary>
    public static bool IsWeapon(this E_ITEM_SUB_TYPE subType) => subType is EQUIP_WEAPON or EQUIP_SUBWEAPON or EQUIP_ETHOS_WEAPON;
    public static bool IsArmor(this E_ITEM_SUB_TYPE subType) => subType is EQUIP_TOP or EQUIP_BOTTOMS or EQUIP_GLOVES or EQUIP_SHOES or EQUIP_HEAD;
    public static bool IsAccessory(this E_ITEM_SUB_TYPE subType) => subType is EQUIP_ACC_NECK or EQUIP_ACC_RING or EQUIP_ACC_EARRING or EQUIP_ACC_BRACELET;
    public static bool IsWing(this E_ITEM_SUB_TYPE subType) => subType == EQUIP_WING;

    /// <summary>Wing and weapon costumes do not count.</summary>
    public static bool IsCostume(this E_ITEM_SUB_TYPE subType) => subType is (>= COSTUME_TOP and <= COSTUME_SHOES) or COSTUME_HEAD or COSTUME_FACE;
    public static bool IsMaterial(this E_ITEM_SUB_TYPE subType) => subType == FEATHER_MATERIAL;
    public static bool IsSoulWeapon(this E_ITEM_SUB_TYPE subType) => subType == SOUL_EQUIP_WEAPON;
    public static bool IsSoulArmor(this E_ITEM_SUB_TYPE subType) => subType == SOUL_EQUIP_TOP;
    public static bool IsForGuildMaster(this E_ITEM_SUB_TYPE subType) => subType is USE_ITEM_GUILD_NAME_CHANGE or USE_GUILD_HALL_SUMMON_BOSS;
    public static bool IsOverLevelExtend(this E_ITEM_SUB_TYPE subType) => ItemDataTable.IsOverLevelExtend(subType);

    /// <summary>
    /// Covers every value from the small beast stone to the large dragon stone. A value inserted
    /// between them would count as a weapon stone too.
    /// </summary>
    public static bool IsAttributeStoneWeapon(this E_ITEM_SUB_TYPE subType) => subType is >= ATTRIBUTE_STONE_WEAPON_BEAST_S and <= ATTRIBUTE_STONE_WEAPON_DRAGON_L;

    public static bool IsAttributeStoneAccessory(this E_ITEM_SUB_TYPE subType) => subType is >= ATTRIBUTE_STONE_ACCESSORY_BEAST_S and <= ATTRIBUTE_STONE_ACCESSORY_DRAGON_L;

    /// <summary>
    /// Reads the switches from the common settings. If the entry is missing the array is empty, and
    /// nothing can be polished.
    /// </summary>
    public static bool IsActivePolish(this E_ITEM_SUB_TYPE subType) => subType.IsActivePolish(CommonConfigDataTable.instance.GetItemFromPool("ItemPolishActiveType")?.IntArrayValue ?? []);
    /// <summary>
    /// The position in PolishableSubTypes picks the switch: EQUIP_TOP is at 1, so [1, 0] allows
    /// weapons but not tops. A sub type outside the list has position -1, and that, like a switch
    /// missing from a short array, reads as 0 and gives false.
    /// </summary>
    public static bool IsActivePolish(this E_ITEM_SUB_TYPE subType, int[] switches) => switches.ElementAtOrDefault(PolishableSubTypes.IndexOf(subType)) == 1;

    /// <summary>
    /// PET_MATERIAL is named apart from the range, so values between it and PET_SOULSTONE do not
    /// count.
    /// </summary>
    public static bool IsPetMaterialType(this E_ITEM_TYPE type) => type is E_ITEM_TYPE.PET_MATERIAL or (>= E_ITEM_TYPE.PET_SOULSTONE and <= E_ITEM_TYPE.PET_PARTICLE);
    public static bool IsPetEquipmentType(this E_ITEM_TYPE type) => type is E_ITEM_TYPE.PET_EQUIP or E_ITEM_TYPE.PET_ESSENCE;
    /// <summary>
    /// Wider than the two tests above, since it takes the whole range from PET_MATERIAL to
    /// PET_ESSENCE. It decides what goes into the pet bag.
    /// </summary>
    public static bool IsBelongsToPetInventory(this E_ITEM_TYPE type) => type is >= E_ITEM_TYPE.PET_MATERIAL and <= E_ITEM_TYPE.PET_ESSENCE;
    public static bool IsSoulItemMaterialType(this E_ITEM_TYPE type) => type is E_ITEM_TYPE.SOUL_ITEM_MATERIAL or E_ITEM_TYPE.SOUL_ITEM_USE;

    public static bool IsRune(this E_ITEM_SUB_TYPE subType) => subType is >= RUNE_OF_ATTACK and <= RUNE_OF_DEFENCE;
    /// <summary>
    /// An attack, buff or defence slot takes only its own kind of rune; a shared slot takes
    /// whatever IsRune accepts.
    /// </summary>
    public static bool IsEquipable(this RuneSlotType slot, E_ITEM_SUB_TYPE subType) => (slot, subType)
        is (RuneSlotType.ATTACK, RUNE_OF_ATTACK) or (RuneSlotType.BUFF, RUNE_OF_BUFF) or (RuneSlotType.DEFENCE, RUNE_OF_DEFENCE)
        or (RuneSlotType.SHARED, >= RUNE_OF_ATTACK and <= RUNE_OF_DEFENCE);

    /// <summary>Tells who is too young for a piece from which level on he can wear it.</summary>
    public static void ShowLimitLevel(this ItemDataBlock.Handle item) => UI_BMessageBox.Show($"Lv{item.limitLv}{TextEnum.UI_RuneMessageBox_15000195.Text()}");

    /// <summary>
    /// MAX is the end marker and not a slot, so it is excluded.
    /// </summary>
    public static bool IsValid(this E_PET_EQUIP_SLOT slot) => slot is >= E_PET_EQUIP_SLOT.WEAPON and < E_PET_EQUIP_SLOT.MAX;

    /// <summary>Runes and costumes have bags of their own, which only <see cref="InventoryOfCharacter.BagOf"/> tells.</summary>
    public static InventoryOfCharacter.Bag GetBagTypeFromItemType(this E_ITEM_TYPE type) => type switch
    {
        _ when type.IsBelongsToPetInventory() => InventoryOfCharacter.Bag.pet,
        E_ITEM_TYPE.MOONSTONE => InventoryOfCharacter.Bag.Moonstone,
        >= E_ITEM_TYPE.SOUL_ITEM_MATERIAL and <= E_ITEM_TYPE.SOUL_ITEM_USE => InventoryOfCharacter.Bag.soulitem,
        _ => InventoryOfCharacter.Bag.item,
    };

    /// <summary>The costume slot that covers an equipment slot; MAX for none.</summary>
    public static E_CHARACTER_COSTUME_SLOT ToEquipCostumeSlotType(this E_CHARACTER_EQUIP_SLOT slot) => slot switch
    {
        >= E_CHARACTER_EQUIP_SLOT.WEAPON and <= E_CHARACTER_EQUIP_SLOT.HEAD => (E_CHARACTER_COSTUME_SLOT)slot,
        E_CHARACTER_EQUIP_SLOT.WING => E_CHARACTER_COSTUME_SLOT.WING,
        _ => E_CHARACTER_COSTUME_SLOT.MAX,
    };

    /// <summary>
    /// Throws where the table answers MAX, unlike the overload for equipment slots, which returns
    /// MAX. Call it only for sub types known to have a costume slot.
    /// </summary>
    public static E_CHARACTER_COSTUME_SLOT ToEquipCostumeSlotType(this E_ITEM_SUB_TYPE subType) =>
        ItemDataTable.SubTypeToCostumeSlotIndex(subType) is not E_CHARACTER_COSTUME_SLOT.MAX and var slot
            ? slot
            : throw new NotImplementedException($"{subType} has no costume slot.");

    /// <summary>
    /// For equipment only. The ethos weapon has an essence of its own, while main and sub weapons
    /// share one; a ring falls through to ESSENCE_ACCESSORY. Costumes, runes and essences
    /// themselves throw.
    /// </summary>
    public static E_ITEM_SUB_TYPE ToEssenceSubType(this E_ITEM_SUB_TYPE subType) => subType switch
    {
        EQUIP_ETHOS_WEAPON => ESSENCE_ETHOS_WEAPON,
        EQUIP_WEAPON or EQUIP_SUBWEAPON => ESSENCE_WEAPON,
        EQUIP_WING => ESSENCE_WING,
        _ when subType.IsArmor() => ESSENCE_ARMOR,
        _ when subType.IsAccessory() => ESSENCE_ACCESSORY,
        _ => throw new NotImplementedException($"{subType} has no essence."),
    };

    /// <summary>
    /// Takes both equipment and its essences. Wings, and the essences of wings and ethos weapons,
    /// have no row here and give NONE.
    /// </summary>
    public static E_ITEM_POLISH_MATERIAL_TYPE ToItemPolishMaterialType(this E_ITEM_SUB_TYPE subType) => subType switch
    {
        _ when subType.IsWeapon() => E_ITEM_POLISH_MATERIAL_TYPE.WEAPON,
        _ when subType.IsArmor() => E_ITEM_POLISH_MATERIAL_TYPE.ARMOR,
        _ when subType.IsAccessory() => E_ITEM_POLISH_MATERIAL_TYPE.ACC,
        ESSENCE_WEAPON => E_ITEM_POLISH_MATERIAL_TYPE.ESSENCE_WEAPON,
        ESSENCE_ARMOR => E_ITEM_POLISH_MATERIAL_TYPE.ESSENCE_ARMOR,
        ESSENCE_ACCESSORY => E_ITEM_POLISH_MATERIAL_TYPE.ESSENCE_ACC,
        _ => E_ITEM_POLISH_MATERIAL_TYPE.NONE,
    };

    /// <summary>
    /// For stones the size is added to the small row, so the rows for small, medium and large must
    /// stay consecutive in the material enum. Armor has no row and gives NONE.
    /// </summary>
    public static E_ITEM_ATTRIBUTE_MATERIAL_TYPE ToItemAttributeMaterialType(this E_ITEM_SUB_TYPE subType) => subType switch
    {
        _ when subType.IsWeapon() => E_ITEM_ATTRIBUTE_MATERIAL_TYPE.WEAPON,
        _ when subType.IsAccessory() => E_ITEM_ATTRIBUTE_MATERIAL_TYPE.ACCESSORY,
        _ when subType.IsAttributeStoneWeapon() => E_ITEM_ATTRIBUTE_MATERIAL_TYPE.ATTRIBUTE_STONE_WEAPON_S + subType.StoneSize(),
        _ when subType.IsAttributeStoneAccessory() => E_ITEM_ATTRIBUTE_MATERIAL_TYPE.ATTRIBUTE_STONE_ACCESSORY_S + subType.StoneSize(),
        _ => E_ITEM_ATTRIBUTE_MATERIAL_TYPE.NONE,
    };

    /// <summary>
    /// Main weapons, armor, necklaces and rings take the default. So does any sub type that is no
    /// equipment at all, so the result does not prove that an item can grow.
    /// </summary>
    public static E_ITEM_GROW_TYPE GetGrowTypeFromSubType(this E_ITEM_SUB_TYPE subType) => subType switch
    {
        EQUIP_WING => E_ITEM_GROW_TYPE.LEVUP_WING,
        EQUIP_SUBWEAPON => E_ITEM_GROW_TYPE.NEXT_SUBWEAPON,
        EQUIP_ETHOS_WEAPON => E_ITEM_GROW_TYPE.LEVUP_ETHOS_WEAPON,
        EQUIP_ACC_EARRING => E_ITEM_GROW_TYPE.NEXT_ACC_EARRING,
        EQUIP_ACC_BRACELET => E_ITEM_GROW_TYPE.NEXT_ACC_BRACELET,
        _ => E_ITEM_GROW_TYPE.LEVUP_EQUIP,
    };

    /// <summary>
    /// Only ethos weapons have their own row for levels beyond the limit; every other sub type
    /// shares OVERLV.
    /// </summary>
    public static E_ITEM_GROW_TYPE GetOverTypeFromSubType(this E_ITEM_SUB_TYPE subType) =>
        subType == EQUIP_ETHOS_WEAPON ? E_ITEM_GROW_TYPE.OVERLV_ETHOS_WEAPON : E_ITEM_GROW_TYPE.OVERLV;

    /// <summary>0 for a small attribute stone, 2 for a large one.</summary>
    private static int StoneSize(this E_ITEM_SUB_TYPE stone) => (stone - ATTRIBUTE_STONE_WEAPON_BEAST_S) % AttributeStoneSizes;
}
