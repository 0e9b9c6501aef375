/*
 * Decides from an item's type and subtype which list it belongs to, which slots take it, which
 * content unlocks them and how high its level can go. These are fixed mappings that change no
 * state; only a pet's highest level comes from a data table. GetSortType also feeds the attack and
 * defence tests, so moving a subtype into or out of the WEAPON list can change its score. The slot
 * mappings answer with null or MAX for a subtype that has no slot, and callers have to test for
 * that before they use the result.
 */
using static E_ITEM_SUB_TYPE;
using EquipSlot = E_CHARACTER_EQUIP_SLOT;

// Where an item is listed and worn, and how far it grows.
public sealed partial class ItemDataTable
{
    /// <summary>
    /// A soul stone stops here whatever its over-level, since CalcMaxLevel does not use that value
    /// for it.
    /// </summary>
    public const int SoulStoneMaxLevel = 10;

    /// <summary>
    /// EQUIP_WEAPON and EQUIP_ETHOS_WEAPON compete for the one WEAPON slot, while earrings and
    /// bracelets have two slots each and a ring has one. A new equipment subtype needs an entry
    /// here, or SubTypeToCharacterEquipSlots returns null for it.
    /// </summary>
    private static readonly Dictionary<E_ITEM_SUB_TYPE, EquipSlot[]> SubTypeToCharacterEquipSlotsDictionary = new()
    {
        [EQUIP_WEAPON] = [EquipSlot.WEAPON],
        [EQUIP_ETHOS_WEAPON] = [EquipSlot.WEAPON],
        [EQUIP_TOP] = [EquipSlot.TOP],
        [EQUIP_BOTTOMS] = [EquipSlot.BOTTOMS],
        [EQUIP_GLOVES] = [EquipSlot.GLOVES],
        [EQUIP_SHOES] = [EquipSlot.SHOES],
        [EQUIP_ACC_NECK] = [EquipSlot.ACC_NECK],
        [EQUIP_ACC_RING] = [EquipSlot.ACC_RING],
        [EQUIP_ACC_EARRING] = [EquipSlot.ACC_EARRING, EquipSlot.ACC_EARRING2],
        [EQUIP_ACC_BRACELET] = [EquipSlot.ACC_BRACELET, EquipSlot.ACC_BRACELET2],
        [EQUIP_HEAD] = [EquipSlot.HEAD],
        [EQUIP_WING] = [EquipSlot.WING],
        [EQUIP_SUBWEAPON] = [EquipSlot.SUBWEAPON],
    };

    /// <summary>
    /// The first matching arm wins, so narrow arms stand above broad ones. Type MATERIAL with
    /// subtype ESSENCE_ARMOR gives ARMOR, because that arm ignores the type and comes before the
    /// one for MATERIAL. MOONSTONE_MATERIAL and the face, wing and weapon costumes need their
    /// places for the same reason. EQUIP_WEAPON counts as a weapon only with type EQUIP, whereas
    /// EQUIP_SUBWEAPON and EQUIP_ETHOS_WEAPON do so with any type.
    /// </summary>
    public static ItemPartTypes GetSortType(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType) => (type, subType) switch
    {
        (E_ITEM_TYPE.EQUIP, EQUIP_WEAPON) => ItemPartTypes.WEAPON,
        (_, EQUIP_SUBWEAPON or EQUIP_ETHOS_WEAPON or ESSENCE_WEAPON or ESSENCE_ETHOS_WEAPON or ESSENCE_SUBWEAPON) => ItemPartTypes.WEAPON,
        (E_ITEM_TYPE.EQUIP, EQUIP_TOP or EQUIP_BOTTOMS or EQUIP_GLOVES or EQUIP_SHOES or EQUIP_HEAD) or (_, ESSENCE_ARMOR) => ItemPartTypes.ARMOR,
        (E_ITEM_TYPE.EQUIP, EQUIP_ACC_NECK or EQUIP_ACC_RING or EQUIP_ACC_EARRING or EQUIP_ACC_BRACELET) or (_, ESSENCE_ACCESSORY) => ItemPartTypes.ACCESSORY,
        (E_ITEM_TYPE.EQUIP, EQUIP_WING) or (_, ESSENCE_WING) => ItemPartTypes.WING,
        (E_ITEM_TYPE.MOONSTONE, _) => ItemPartTypes.MOONSTONE,
        (E_ITEM_TYPE.MATERIAL or E_ITEM_TYPE.PARTICLE, MOONSTONE_MATERIAL) => ItemPartTypes.MOONSTONE_MATERIAL,
        (E_ITEM_TYPE.MATERIAL or E_ITEM_TYPE.USE or E_ITEM_TYPE.PARTICLE or E_ITEM_TYPE.CRAFT_DESIGN, _) => ItemPartTypes.MATERIAL,
        (E_ITEM_TYPE.RUNE, _) => ItemPartTypes.RUNE,
        (E_ITEM_TYPE.PET, _) => ItemPartTypes.PET,
        (E_ITEM_TYPE.PET_EQUIP or E_ITEM_TYPE.PET_ESSENCE, _) => ItemPartTypes.PET_EQUIPMENT,
        (E_ITEM_TYPE.PET_MATERIAL or E_ITEM_TYPE.PET_SOULSTONE or E_ITEM_TYPE.PET_USE or E_ITEM_TYPE.PET_PARTICLE, _) => ItemPartTypes.PET_MATERIAL,
        (E_ITEM_TYPE.COSTUME, COSTUME_FACE) => ItemPartTypes.FACE,
        (E_ITEM_TYPE.COSTUME, COSTUME_WING) => ItemPartTypes.COSTUME_WING,
        (E_ITEM_TYPE.COSTUME, COSTUME_WEAPON) => ItemPartTypes.COSTUME_WEAPON,
        (E_ITEM_TYPE.COSTUME or E_ITEM_TYPE.COSTUME_ESSENCE, _) => ItemPartTypes.COSTUME,
        (E_ITEM_TYPE.SOULSTONE, _) => ItemPartTypes.SOULSTONE,
        (E_ITEM_TYPE.SOUL_ITEM_EQUIP, SOUL_EQUIP_WEAPON) => ItemPartTypes.SOUL_WEAPON,
        (E_ITEM_TYPE.SOUL_ITEM_EQUIP, SOUL_EQUIP_TOP) => ItemPartTypes.SOUL_ARMOR,
        _ => ItemPartTypes.None,
    };

    /// <summary>
    /// Weapon essences pass too, since GetSortType puts them under WEAPON; the three subtypes named
    /// here pass whatever the type.
    /// </summary>
    public static bool IsEquipmentUsingAttackScore(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType) =>
        GetSortType(type, subType) == ItemPartTypes.WEAPON || subType is EQUIP_ACC_NECK or EQUIP_WING or EQUIP_ACC_BRACELET;

    public static bool IsEquipmentUsingAttackScore(InvenItemClient? item) => item is not null && IsEquipmentUsingAttackScore(item.itemData.Type, item.itemData.SubType);

    /// <summary>
    /// This is not the opposite of the attack test: EQUIP_TOP, for one, gets false from both.
    /// </summary>
    public static bool IsEquipmentUsingDefenceScore(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType) =>
        GetSortType(type, subType) != ItemPartTypes.WEAPON && subType is EQUIP_ACC_RING or EQUIP_ACC_EARRING;

    public static bool IsOverLevelExtend(E_ITEM_SUB_TYPE subType) =>
        subType is EQUIP_WEAPON or EQUIP_ACC_NECK or EQUIP_ACC_RING or EQUIP_ACC_EARRING or EQUIP_ACC_BRACELET;

    /// <summary>In the order in which they fill; null for what is no equipment.</summary>
    public static IReadOnlyList<EquipSlot>? SubTypeToCharacterEquipSlots(E_ITEM_SUB_TYPE itemSubType) =>
        SubTypeToCharacterEquipSlotsDictionary.GetValueOrDefault(itemSubType);

    /// <summary>The content that unlocks a slot; none for a slot that is always open.</summary>
    public static E_CONTENT_TYPE GetContentLimitTypeOfCharacterEquipSlot(EquipSlot slot) => slot switch
    {
        EquipSlot.WING => E_CONTENT_TYPE.WING_SLOTLIMIT,
        EquipSlot.SUBWEAPON => E_CONTENT_TYPE.SUBWEAPON,
        EquipSlot.ACC_EARRING => E_CONTENT_TYPE.ACC_EARRING,
        EquipSlot.ACC_BRACELET => E_CONTENT_TYPE.ACC_BRACELET,
        EquipSlot.ACC_EARRING2 => E_CONTENT_TYPE.ACC_EARRING2,
        EquipSlot.ACC_BRACELET2 => E_CONTENT_TYPE.ACC_BRACELET2,
        _ => E_CONTENT_TYPE.NONE,
    };

    /// <summary>
    /// An earring or a bracelet gives NONE here, because its two slots are unlocked by different
    /// content; for those, ask GetContentLimitTypeOfCharacterEquipSlot with the slot itself.
    /// </summary>
    public static E_CONTENT_TYPE SubTypeToContentType(E_ITEM_SUB_TYPE subType) => subType switch
    {
        EQUIP_WING => E_CONTENT_TYPE.WING_SLOTLIMIT,
        EQUIP_SUBWEAPON => E_CONTENT_TYPE.SUBWEAPON,
        SOUL_EQUIP_WEAPON => E_CONTENT_TYPE.SOUL_ITEM_WEAPON,
        SOUL_EQUIP_TOP => E_CONTENT_TYPE.SOUL_ITEM_TOP,
        _ => E_CONTENT_TYPE.NONE,
    };

    public static E_CHARACTER_COSTUME_SLOT SubTypeToCostumeSlotIndex(E_ITEM_SUB_TYPE subType) => subType switch
    {
        COSTUME_WEAPON => E_CHARACTER_COSTUME_SLOT.WEAPON,
        COSTUME_TOP => E_CHARACTER_COSTUME_SLOT.TOP,
        COSTUME_BOTTOMS => E_CHARACTER_COSTUME_SLOT.BOTTOMS,
        COSTUME_GLOVES => E_CHARACTER_COSTUME_SLOT.GLOVES,
        COSTUME_SHOES => E_CHARACTER_COSTUME_SLOT.SHOES,
        COSTUME_HEAD => E_CHARACTER_COSTUME_SLOT.HEAD,
        COSTUME_FACE => E_CHARACTER_COSTUME_SLOT.FACE,
        COSTUME_WING => E_CHARACTER_COSTUME_SLOT.WING,
        _ => E_CHARACTER_COSTUME_SLOT.MAX,
    };

    public static E_CHARACTER_PET_SLOT SubTypeToPetSlotIndex(E_ITEM_SUB_TYPE subType) => subType == PET ? E_CHARACTER_PET_SLOT.PET_01 : E_CHARACTER_PET_SLOT.MAX;

    public static E_CHARACTER_SOUL_ITEM_SLOT SubTypeToSoulItemSlotIndex(E_ITEM_SUB_TYPE subType) => subType switch
    {
        SOUL_EQUIP_WEAPON => E_CHARACTER_SOUL_ITEM_SLOT.WEAPON,
        SOUL_EQUIP_TOP => E_CHARACTER_SOUL_ITEM_SLOT.TOP,
        _ => E_CHARACTER_SOUL_ITEM_SLOT.MAX,
    };

    /// <summary>
    /// The subtraction turns EQUIP_PET_WEAPON into slot 0 and the next subtype into slot 1, so the
    /// pet equipment subtypes must follow one another in the same order as the members of
    /// E_PET_EQUIP_SLOT.
    /// </summary>
    public static E_PET_EQUIP_SLOT SubTypeToPetEquipSlotIndex(E_ITEM_SUB_TYPE subType) =>
        subType is >= EQUIP_PET_WEAPON and <= EQUIP_PET_HEAD ? (E_PET_EQUIP_SLOT)(subType - EQUIP_PET_WEAPON) : E_PET_EQUIP_SLOT.MAX;

    /// <summary>0 for what does not grow. The first five over-levels give four levels each, later ones one.</summary>
    public static int CalcMaxLevel(InvenItemClient item) =>
        item.itemData.Type == E_ITEM_TYPE.PET ? PetDataTable.instance.GetMaxLevel(item.grade) : CalcMaxLevel(item.itemData.Type, item.itemData.SubType, item.over_level);

    /// <summary>The same for what is no pet.</summary>
    public static int CalcMaxLevel(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType, int overLevel) => (type, subType) switch
    {
        (E_ITEM_TYPE.EQUIP, _) or (E_ITEM_TYPE.COSTUME, not COSTUME_FACE) =>
            ItemOptionData.EquipmentMaxLevel + 3 * Math.Min(overLevel, 5) + overLevel,
        (E_ITEM_TYPE.PET_EQUIP, _) => ItemOptionData.EquipmentMaxLevel,
        (E_ITEM_TYPE.SOULSTONE, _) => SoulStoneMaxLevel,
        _ => 0,
    };

    /// <summary>
    /// The match is exact, so a level above the highest gives false. Equipment at over-level 3 has
    /// its highest at EquipmentMaxLevel + 3 * 3 + 3, which is 12 more, and at over-level 7 at 3 * 5
    /// + 7, which is 22 more. The highest level of what does not grow is 0, so a moonstone still at
    /// its starting level of 0 gives true, while another such item at its starting level of 1 gives
    /// false.
    /// </summary>
    public static bool CheckItemMaxLevel(InvenItemClient? item) => item is not null && CalcMaxLevel(item) == item.level;
}
